import type { Visit } from './visit';

/** How long what was asked for counts as just asked. */
const JUST_NOW = 2000;
const OLD = 0;
/** How long a slow phone draws a page that is seen again. */
export const DRAWING = 100;
const pages = new Set<Freshness>();

export interface Known {
  changes: number;
  /** The tab in sight. */
  tab: string;
}

const isJustNow = (time: number, length = JUST_NOW) => Date.now() - time < length;

/**
 * Keeps an open page up to date, whoever has changed what it shows: it loads again whenever it is seen, unless it was
 * asked for just now and nothing has been saved since.
 */
export class Freshness {
  /** When each tab that is shown was asked for, or OLD; a page without tabs is one itself. */
  private readonly askedAt = new Map<string, number>();
  isInSight?: boolean;
  /**
   * Counts what the visitor has entered or added to the page, and what the page has saved: a reply that was asked for
   * before knows nothing of it.
   */
  changes = 0;
  /** The count at the newest entry that is not saved yet: the page is left alone. */
  private enteredAt = 0;

  constructor(private readonly visit: Visit) {}

  private get tab(): string {
    return this.visit.listener?.openTab ?? '';
  }

  /** What an operation that starts now knows of the page. */
  get known(): Known {
    return { changes: this.changes, tab: this.tab };
  }

  /** Loads what is in sight, unless it is up to date. */
  bring(): void {
    const { tab, visit } = this;
    const { listener } = visit;
    if (!listener?.load || listener.isAdmitted?.() === false) return;
    const askedAt = this.askedAt.get(tab);
    const isUpToDate = !!askedAt && (visit.isReading || isJustNow(askedAt, listener.keepsFor));
    if (isUpToDate || (askedAt !== undefined && this.enteredAt)) return;
    this.askedAt.set(tab, Date.now());
    if (askedAt === undefined) listener.load();
    else visit.renew(listener.load);
  }

  /** Tells whether the page is in sight, at first when it has just opened and loaded. */
  see(isInSight: boolean): void {
    const hasOpened = this.isInSight !== undefined;
    this.isInSight = isInSight;
    if (hasOpened) this.renewOnceDrawn();
  }

  /** What is shown already is drawn first. */
  readonly renewOnceDrawn = (): void => void requestAnimationFrame(() => setTimeout(this.renew, DRAWING));

  readonly renew = (): void => {
    if (this.isInSight) this.bring();
  };

  /** All that was loaded is old, but for a tab that is known to be up to date. */
  growOld(knownTab?: string): void {
    for (const tab of this.askedAt.keys()) if (tab !== knownTab) this.askedAt.set(tab, OLD);
  }

  /** What is still under way may tell of a time before the app was left, unless it was gone for a moment only. */
  comeBack(leftAt: number): void {
    if (!isJustNow(Math.max(leftAt, this.askedAt.get(this.tab) ?? OLD))) this.growOld();
    this.renew();
  }

  /** The page is about something else now: all that it shows is yet to load. */
  forget(): void {
    this.askedAt.clear();
  }

  /** What was asked for before knows nothing of what the visitor has just done: it is asked for again. */
  noteChange(): void {
    this.changes++;
  }

  readonly noteEntry = (): void => {
    this.enteredAt = ++this.changes;
  };

  /** What was loaded of one tab is old; without such a tab it is that in sight. What was forgotten stays so. */
  markOld(about = ''): void {
    if (this.askedAt.size) this.askedAt.set(this.askedAt.has(about) ? about : this.tab, OLD);
  }

  hasRead(adds = false): void {
    if (adds) this.noteChange();
    // The reply may have opened another tab than was asked for.
    if (!this.askedAt.has(this.tab)) this.askedAt.set(this.tab, Date.now());
  }

  /** What has been entered since the save was sent is not part of it, and a tab opened since knows nothing of it. */
  hasSaved({ changes, tab } = this.known): void {
    if (this.enteredAt <= changes) this.enteredAt = 0;
    this.noteChange();
    announceChange(this, tab);
    if (tab !== this.tab) this.renew();
  }

  follow(): () => void {
    pages.add(this);
    return () => {
      this.isInSight = undefined;
      pages.delete(this);
    };
  }
}

/** Loads again what is in sight and old, such as after a time without a connection. */
export function renewPages(): void {
  for (const page of pages) page.renew();
}

/**
 * Something has been saved. The page that did it knows, and those that it covers are seen later; a page that is seen by
 * then, as the other one has closed, asks at once.
 */
export function announceChange(by?: Freshness, tab?: string): void {
  for (const page of pages) page.growOld(page === by ? tab : undefined);
  if (!by?.isInSight) renewPages();
}

/** The visitor comes back from somewhere else: a payment, a form on the web, or half an hour in a pocket. */
export function announceReturn(leftAt: number): void {
  for (const page of pages) page.comeBack(leftAt);
}
