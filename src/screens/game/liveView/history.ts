import type { LiveActivityRecord, LiveHistory } from './records';

export const HISTORY_PAGE = 20;

export const keyOf = ({ action, updateOn, data }: LiveActivityRecord) => `${updateOn} ${action} ${data}`;

/** Adds the records of `second` that `first` doesn't have. */
function mergeRecords(first?: LiveActivityRecord[] | null, second?: LiveActivityRecord[] | null): LiveActivityRecord[] {
  const known = new Set(first?.map(keyOf));
  return [...(first ?? []), ...(second ?? []).filter(record => !known.has(keyOf(record)))];
}

/**
 * Puts a reloaded first page above the pages that were loaded before. Drops those if records are missing between them,
 * or if the history has started again.
 */
export function withFirstPage(page: LiveHistory, shown?: LiveHistory): LiveHistory {
  const historyList = mergeRecords(page.historyList, shown?.historyList);
  const follows = historyList.length < (page.historyList?.length ?? 0) + (shown?.historyList?.length ?? 0);
  return follows && historyList.length <= page.historyCount ? { ...page, historyList } : page;
}

export const withNextPage = (page: LiveHistory, shown: LiveHistory): LiveHistory => ({
  ...shown,
  historyList: mergeRecords(shown.historyList, page.historyList),
  historyCount: page.historyCount,
});
