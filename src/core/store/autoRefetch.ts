import type { PageStore } from './pageStore';

/** How long what was asked for counts as just asked. */
const STALE_TIME = 2000;
const STALE = 0;
/** How long a slow phone draws a page that is seen again. */
export const PAINT_TIME = 100;
const pages = new Set<AutoRefetch>();

export interface Known {
  changes: number;
  /** The tab in sight. */
  tab: string;
}

const isJustNow = (time: number, length = STALE_TIME) => Date.now() - time < length;

/**
 * Keeps an open page up to date, whoever has changed what it shows: it loads again whenever it is seen, unless it was
 * asked for just now and nothing has been saved since.
 */
export class AutoRefetch {
  /** When each tab that is shown was asked for, or OLD; a page without tabs is one itself. */
  private readonly requestedAt = new Map<string, number>();
  isVisible?: boolean;
  /**
   * Counts what the visitor has entered or added to the page, and what the page has saved: a reply that was asked for
   * before knows nothing of it.
   */
  changes = 0;
  /** The count at the newest entry that is not saved yet: the page is left alone. */
  private dirtyAt = 0;

  constructor(private readonly pageStore: PageStore) {}

  private get tab(): string {
    return this.pageStore.listener?.openTab ?? '';
  }

  /** What an operation that starts now knows of the page. */
  get known(): Known {
    return { changes: this.changes, tab: this.tab };
  }

  /** Loads what is in sight, unless it is up to date. */
  loadIfStale(): void {
    const { tab, pageStore } = this;
    const { listener } = pageStore;
    if (!listener?.load || listener.hasAccess?.() === false) return;
    const askedAt = this.requestedAt.get(tab);
    const isUpToDate = !!askedAt && (pageStore.isFetching || isJustNow(askedAt, listener.staleTime));
    if (isUpToDate || (askedAt !== undefined && this.dirtyAt)) return;
    this.requestedAt.set(tab, Date.now());
    if (askedAt === undefined) listener.load();
    else pageStore.refetch(listener.load);
  }

  /** Tells whether the page is in sight, at first when it has just opened and loaded. */
  setVisible(isVisible: boolean): void {
    const hasOpened = this.isVisible !== undefined;
    this.isVisible = isVisible;
    if (hasOpened) this.loadAfterPaint();
  }

  /** What is shown already is drawn first. */
  readonly loadAfterPaint = (): void => void requestAnimationFrame(() => setTimeout(this.loadIfVisible, PAINT_TIME));

  readonly loadIfVisible = (): void => {
    if (this.isVisible) this.loadIfStale();
  };

  /** All that was loaded is old, but for a tab that is known to be up to date. */
  invalidateAll(knownTab?: string): void {
    for (const tab of this.requestedAt.keys()) if (tab !== knownTab) this.requestedAt.set(tab, STALE);
  }

  /** What is still under way may tell of a time before the app was left, unless it was gone for a moment only. */
  handleResume(leftAt: number): void {
    if (!isJustNow(Math.max(leftAt, this.requestedAt.get(this.tab) ?? STALE))) this.invalidateAll();
    this.loadIfVisible();
  }

  /** The page is about something else now: all that it shows is yet to load. */
  reset(): void {
    this.requestedAt.clear();
  }

  /** What was asked for before knows nothing of what the visitor has just done: it is asked for again. */
  markChanged(): void {
    this.changes++;
  }

  readonly markDirty = (): void => {
    this.dirtyAt = ++this.changes;
  };

  /** What was loaded of one tab is old; without such a tab it is that in sight. What was forgotten stays so. */
  invalidateTab(about = ''): void {
    if (this.requestedAt.size) this.requestedAt.set(this.requestedAt.has(about) ? about : this.tab, STALE);
  }

  markLoaded(adds = false): void {
    if (adds) this.markChanged();
    // The reply may have opened another tab than was asked for.
    if (!this.requestedAt.has(this.tab)) this.requestedAt.set(this.tab, Date.now());
  }

  /** What has been entered since the save was sent is not part of it, and a tab opened since knows nothing of it. */
  markSaved({ changes, tab } = this.known): void {
    if (this.dirtyAt <= changes) this.dirtyAt = 0;
    this.markChanged();
    invalidatePages(this, tab);
    if (tab !== this.tab) this.loadIfVisible();
  }

  subscribe(): () => void {
    pages.add(this);
    return () => {
      this.isVisible = undefined;
      pages.delete(this);
    };
  }
}

/** Loads again what is in sight and old, such as after a time without a connection. */
export function refetchStalePages(): void {
  for (const page of pages) page.loadIfVisible();
}

/**
 * Something has been saved. The page that did it knows, and those that it covers are seen later; a page that is seen by
 * then, as the other one has closed, asks at once.
 */
export function invalidatePages(by?: AutoRefetch, tab?: string): void {
  for (const page of pages) page.invalidateAll(page === by ? tab : undefined);
  if (!by?.isVisible) refetchStalePages();
}

/** The visitor comes back from somewhere else: a payment, a form on the web, or half an hour in a pocket. */
export function refetchOnResume(leftAt: number): void {
  for (const page of pages) page.handleResume(leftAt);
}
