type Kind =
  | 'conversation'
  | 'facility'
  | 'game'
  | 'league'
  | 'madness'
  | 'member'
  | 'membership'
  | 'message'
  | 'school'
  | 'session'
  | 'sportEvent'
  | 'team';

/** What pages show and operations change: one of its kind, as in `team:12`, or all of them, as in `team`. */
export type Thing = Kind | `${Kind}:${string | number}`;

export interface ShowingPage {
  shows?: () => Thing[];
  /** Other pages have changed what this one shows. */
  outdate?(): void;
}

const pages = new Set<ShowingPage>();

/** Lets a page hear of changes until the returned function is called. */
export function followChanges(page: ShowingPage): () => void {
  pages.add(page);
  return () => pages.delete(page);
}

const isSame = (one: Thing, other: Thing) =>
  one === other || one.startsWith(`${other}:`) || other.startsWith(`${one}:`);

/** Something has changed on the server: every page that shows it, but the one that knows, loads again when next seen. */
export function announceChanges(things: Thing[], by?: ShowingPage): void {
  for (const page of pages) {
    if (page !== by && page.shows?.().some(shown => things.some(thing => isSame(shown, thing)))) page.outdate?.();
  }
}
