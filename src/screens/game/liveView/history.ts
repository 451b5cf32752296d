import type { LiveActivityRecord, LiveHistory } from './records';

export const HISTORY_PAGE = 20;

export const keyOf = ({ action, updateOn, data }: LiveActivityRecord) => `${updateOn} ${action} ${data}`;

/** The second list goes on where the first one ends; what is in both stands once. */
function join(first?: LiveActivityRecord[] | null, second?: LiveActivityRecord[] | null): LiveActivityRecord[] {
  const known = new Set(first?.map(keyOf));
  return [...(first ?? []), ...(second ?? []).filter(record => !known.has(keyOf(record)))];
}

/** A reload brings the first page. Whoever has read on keeps the pages after it, as long as they still follow. */
export function withFirstPage(page: LiveHistory, shown?: LiveHistory): LiveHistory {
  const historyList = join(page.historyList, shown?.historyList);
  const follows = historyList.length < (page.historyList?.length ?? 0) + (shown?.historyList?.length ?? 0);
  return follows && historyList.length <= page.historyCount ? { ...page, historyList } : page;
}

export const withNextPage = (page: LiveHistory, shown: LiveHistory): LiveHistory => ({
  ...shown,
  historyList: join(shown.historyList, page.historyList),
  historyCount: page.historyCount,
});
