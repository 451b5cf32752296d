import { endpoint, post } from '@/core/api/endpoint';
import { query, type SliceState } from '@/core/store/slice';

export interface RecipientMember {
  id: string;
  firstName: string;
  lastName: string;
  email: string;
}

/** The loaded members of a group of recipients. */
export interface RecipientMemberPage {
  memberList: RecipientMember[] | null;
  /** The last loaded page, counted from 1. */
  pageIndex: number;
  total: number;
}

export interface MemberPagesState extends SliceState<any> {
  members: RecipientMemberPage | null;
}

/** Selects the members to load: those of one group, filtered by their names. */
export interface MemberFilter {
  idOrSql: string;
  type: number;
  networkId: string;
  messageHistoryId?: string;
  firstName: string;
  lastName: string;
}

const PAGE_SIZE = 20;

/** Loads the members of a group page by page. The first page replaces all members that were loaded before. */
export const memberPages = <State extends MemberPagesState>(path: string) =>
  query(
    endpoint((filter: MemberFilter, pageIndex: number) =>
      post<RecipientMemberPage>(path, { ...filter, pageIndex, pageSize: PAGE_SIZE }),
    ),
    {
      args: (filter, pageIndex) => ({ filter, pageIndex }),
      started: (state: State, { pageIndex }) => (pageIndex === 1 ? { ...state, members: null } : state),
      done: (state: State, { data, start }) => {
        const earlier = start.pageIndex === 1 ? [] : (state.members?.memberList ?? []);
        const page = data.memberList ?? [];
        // If members have joined the group since, this page may repeat members of the previous one.
        const memberList = [...earlier, ...page.filter(({ id }) => earlier.every(one => one.id !== id))];
        const total = page.length ? data.total : memberList.length;
        return { ...state, members: { ...data, memberList, total } };
      },
    },
  );
