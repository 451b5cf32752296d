import { endpoint, post } from '@/core/api/endpoint';
import { query, type SliceState } from '@/core/store/slice';

export interface RecipientMember {
  id: string;
  firstName: string;
  lastName: string;
  email: string;
}

/** The members behind a group of recipients, as far as they are loaded. */
export interface RecipientMemberPage {
  memberList: RecipientMember[] | null;
  /** The last page that came, counted from 1. */
  pageIndex: number;
  total: number;
}

export interface MemberPagesState extends SliceState<any> {
  members: RecipientMemberPage | null;
}

/** Whose members are wanted. */
export interface MemberQuestion {
  idOrSql: string;
  type: number;
  networkId: string;
  messageHistoryId?: string;
  firstName: string;
  lastName: string;
}

const PAGE_SIZE = 20;

/** Loads the members of a group page by page; the first page of another question takes the place of what was there. */
export const memberPages = <State extends MemberPagesState>(path: string) =>
  query(
    endpoint((question: MemberQuestion, pageIndex: number) =>
      post<RecipientMemberPage>(path, { ...question, pageIndex, pageSize: PAGE_SIZE }),
    ),
    {
      args: (question, pageIndex) => ({ question, pageIndex }),
      started: (state: State, { pageIndex }) => (pageIndex === 1 ? { ...state, members: null } : state),
      done: (state: State, { data, start }) => {
        const earlier = start.pageIndex === 1 ? [] : (state.members?.memberList ?? []);
        const page = data.memberList ?? [];
        // Whoever has slipped onto this page, since others came before them, is there already.
        const memberList = [...earlier, ...page.filter(({ id }) => earlier.every(one => one.id !== id))];
        const total = page.length ? data.total : memberList.length;
        return { ...state, members: { ...data, memberList, total } };
      },
    },
  );
