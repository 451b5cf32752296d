import { canPullPages } from '@/platform/pointer';
import { isRefusal } from '../api/ApiError';
import type { PageStore } from './pageStore';
import { type EndAction, nextNumber, recordKey, type StartAction } from './slice';

/** For this time after a request, in milliseconds, the page counts as up to date. */
const FRESH_TIME = 2000;
const STALE = 0;
/** How long a slow phone needs to render a page that the user returns to. */
export const PAINT_TIME = 100;
/** After this time, a load that is still running may never get a reply. */
const REPLY_TIMEOUT = 30_000;
const pages = new Set<AutoRefetch>();

const isRecent = (time: number, length = FRESH_TIME) => Date.now() - time < length;

/**
 * Decides when an open page loads.
 *
 * 1. A page loads its open tab when it opens, and again when the user returns to it. It doesn't load again if it has
 *    only just sent the request and nothing has been saved since.
 * 2. While the user has unsaved entries, the page doesn't load again, because that could overwrite them. Exceptions are
 *    a refused tap, a tab that opens for the first time, and pull-to-refresh.
 * 3. If the user changes something while a background load runs, the reply is out of date: it is dropped, and the page
 *    loads again.
 *
 * Runs and changes are numbered by the same counter, so a run doesn't include changes with a higher number.
 */
export class AutoRefetch {
  isVisible?: boolean;
  /** When each tab was last requested, or `STALE`. A page without tabs has a single one, named ''. */
  private readonly requestedAt = new Map<string, number>();
  /** The record keys of the loads that are running. */
  private readonly loading = new Set<string>();
  /** The number of the newest change on this page: something was entered, appended or saved. */
  private lastChange = 0;
  /** The number of the newest unsaved entry, or 0. */
  private lastUnsaved = 0;
  private isAfterFailure = false;
  private refusedAt = 0;

  constructor(private readonly pageStore: PageStore) {}

  private get openTab(): string {
    return this.pageStore.listener?.openTab ?? '';
  }

  /** Loads the open tab, unless it is up to date or the page has unsaved entries. The first load is visible. */
  loadIfStale(): void {
    const { openTab, pageStore } = this;
    const { listener } = pageStore;
    if (!listener?.load || listener.hasAccess?.() === false) return;
    const requestedAt = this.requestedAt.get(openTab);
    const isFirstLoad = requestedAt === undefined;
    if (!isFirstLoad && (this.lastUnsaved || this.isUpToDate(requestedAt))) return;
    this.requestedAt.set(openTab, Date.now());
    if (isFirstLoad) listener.load();
    else pageStore.refetch(listener.load);
  }

  /**
   * The user has opened a tab. It loads if it has never loaded or is marked as stale, for example because something was
   * saved or a load has failed. If the user can't pull the tab down to reload it, the tab also loads if its last
   * request is no longer recent. With a mouse, nobody can pull a tab down, and `canPullTab` is false for tabs that can
   * never be pulled.
   */
  loadOpenedTab(canPullTab = true): void {
    const wasRequested = (this.requestedAt.get(this.openTab) ?? STALE) !== STALE;
    if (!wasRequested || !canPullTab || !canPullPages) this.loadIfStale();
  }

  private isUpToDate(requestedAt: number): boolean {
    return (
      requestedAt !== STALE && (this.loading.size > 0 || isRecent(requestedAt, this.pageStore.listener?.staleTime))
    );
  }

  readonly loadIfVisible = (): void => {
    if (this.isVisible) this.loadIfStale();
  };

  /** Lets the phone render the existing content before the page loads. */
  readonly loadAfterPaint = (): void => void requestAnimationFrame(() => setTimeout(this.loadIfVisible, PAINT_TIME));

  /** The page is covered, or on top again. The first call only says that the page has opened. */
  setVisible(isVisible: boolean): void {
    const hasOpened = this.isVisible !== undefined;
    this.isVisible = isVisible;
    if (hasOpened) this.loadAfterPaint();
  }

  /**
   * The user comes back to the app, so everything is stale, even if it is still loading. But the page doesn't load
   * again if the user was away for a moment only, or if the open tab was requested a moment ago.
   */
  handleResume(backgroundedAt: number): void {
    if (!isRecent(Math.max(backgroundedAt, this.requestedAt.get(this.openTab) ?? STALE))) this.invalidateAll();
    this.loadIfVisible();
  }

  /** The user has entered something that is not saved yet. */
  readonly markDirty = (): void => {
    this.markChanged();
    this.lastUnsaved = this.lastChange;
  };

  /** The user has changed what the page shows: background loads that are running now are out of date. */
  markChanged(): void {
    this.lastChange = nextNumber();
  }

  /**
   * The server has saved a change. `run` is the number of the run that sent it, and `sentFrom` the tab that was open
   * then. Entries with a higher number are not saved yet. All other tabs have to load again.
   */
  markSaved(run = nextNumber(), sentFrom = this.openTab): void {
    if (this.lastUnsaved < run) this.lastUnsaved = 0;
    this.markChanged();
    invalidatePages(this, sentFrom);
    if (sentFrom !== this.openTab) this.loadIfVisible();
  }

  /** A change has failed. The page loads what the server has now, unless it is loading already. */
  handleFailedChange(): void {
    if (this.loading.size) return;
    this.isAfterFailure = true;
    this.loadIfVisible();
    this.isAfterFailure = false;
  }

  /**
   * The page itself has refused a tap. Its data may be out of date, so the page loads again. Further quick taps don't
   * restart this load, because then its reply would be dropped each time.
   */
  handleRefusedTap(): void {
    const { listener } = this.pageStore;
    if (!listener?.load || (this.loading.size && isRecent(this.refusedAt, REPLY_TIMEOUT))) return;
    this.refusedAt = Date.now();
    this.pageStore.refetch(listener.load);
  }

  /** An operation of the page starts. */
  handleStart(start: StartAction): void {
    start.isAfterFailure = this.isAfterFailure;
    start.openTab = this.openTab;
    if (start.isQuery) this.loading.add(recordKey(start));
  }

  /** Whether the user has changed something since this background load was sent. */
  isOutdated({ isBackground, runNumber }: StartAction): boolean {
    return !!isBackground && runNumber < this.lastChange;
  }

  /** Loads again what an outdated reply was about. */
  repeat(start: StartAction): void {
    this.handleNotLoaded(start);
    this.loadIfVisible();
  }

  /** An operation of the page has ended, and its reply counts. */
  handleEnd({ start, error }: EndAction): void {
    if (start.isQuery && error) this.handleNotLoaded(start, isRefusal(error));
    else if (start.isQuery) this.handleLoaded(start);
    // Without a reply, the change may have been saved all the same. If the server refused it, the page was out of date.
    else if (error) invalidatePages(this);
    else this.markSaved(start.runNumber, start.openTab);
  }

  private handleLoaded(start: StartAction): void {
    this.loading.delete(recordKey(start));
    if (start.appends) this.markChanged();
    // The reply may have opened another tab than the requested one.
    if (!this.requestedAt.has(this.openTab)) this.requestedAt.set(this.openTab, Date.now());
  }

  private handleNotLoaded(start: StartAction, isRefused = false): void {
    this.loading.delete(recordKey(start));
    // The user may have lost a right. The other tabs are then out of date, too.
    if (isRefused) this.invalidateAll();
    else this.invalidateTab(start.target, start.openTab);
  }

  /** Marks a tab as stale, or `openTab` if no tab has this name. After a `reset` there is nothing to mark. */
  invalidateTab(name = '', openTab = this.openTab): void {
    const tab = this.requestedAt.has(name) ? name : openTab;
    if (this.requestedAt.has(tab)) this.requestedAt.set(tab, STALE);
  }

  /** Marks all tabs as stale, except for one that is known to be up to date. */
  invalidateAll(exceptTab?: string): void {
    for (const tab of this.requestedAt.keys()) if (tab !== exceptTab) this.requestedAt.set(tab, STALE);
  }

  /** The page is about something else now: the next load is like the first one. */
  reset(): void {
    this.requestedAt.clear();
  }

  subscribe(): () => void {
    pages.add(this);
    return () => {
      this.isVisible = undefined;
      pages.delete(this);
    };
  }
}

/** Loads the visible pages again if they are stale, for instance when the connection is back. */
export function refetchStalePages(): void {
  for (const page of pages) page.loadIfVisible();
}

/**
 * Something has been saved, so all pages are stale, except for the tab from which page `by` has sent the change.
 * Covered pages load when the user returns to them. If page `by` has closed or is covered, the visible pages load at
 * once.
 */
export function invalidatePages(by?: AutoRefetch, tab?: string): void {
  for (const page of pages) page.invalidateAll(page === by ? tab : undefined);
  if (!by?.isVisible) refetchStalePages();
}

/** The user returns from a payment, from a form on the web, or after the app was in the background. */
export function refetchOnResume(backgroundedAt: number): void {
  for (const page of pages) page.handleResume(backgroundedAt);
}
