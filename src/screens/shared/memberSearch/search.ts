import type { OnFailure, OnSuccess } from '@/core/api/ApiService';
import { type Call, endpoint, post } from '@/core/api/endpoint';
import { sendOnce } from '@/core/api/sendOnce';
import { displayError } from '@/core/screens/errors';
import { type ActionHandler, type EndAction, query, type ServiceCall } from '@/core/store/slice';
import { t } from '@/i18n';
import type { newMemberRequest } from './newMember';
import {
  type FoundMembers,
  type MemberCandidate,
  type MembersPage,
  NO_CRITERIA,
  SearchBy,
  type SearchCriteria,
  type SearchTexts,
} from './records';

const PAGE_SIZE = 10;

/** The part of the page's state that belongs to the search. */
export interface MemberSearchState {
  /** Null before the first search, and after the user has left a search. */
  found: FoundMembers | null;
}

/**
 * The operation that searches for members. The first page replaces the members found before, any other page is added to
 * them. A background load keeps the members of the other pages. `Target` is the session or the team to which the staff
 * add members.
 */
export const memberSearch = <Target extends object>(pathOf: (target: Target) => string) =>
  query(
    endpoint((target: Target, criteria: SearchCriteria, pageIndex: number) =>
      post<MembersPage>(pathOf(target), { ...target, ...criteria, pageIndex, pageSize: PAGE_SIZE }),
    ),
    {
      args: (_target, criteria, pageIndex) => ({ criteria, pageIndex }),
      done: (state: any, { data, start: { criteria, pageIndex, runNumber, isBackground } }) => {
        const memberList = data.memberList ?? [];
        const page = { ...data, memberList, pageIndex, criteria };
        if (pageIndex === 1 && !isBackground) return { ...state, found: { ...page, searchNumber: runNumber } };
        const found: FoundMembers | null = state.found;
        // The user may have left the search before the reply arrived.
        if (found?.criteria !== criteria) return state;
        // A member with two student IDs has two rows, and they can be on different pages. But if the first page loads
        // again in the background, it can bring a corrected ID, which replaces the old one.
        const isLoadedAgain = ({ memberId, sidValue }: MemberCandidate, index: number) =>
          memberList.some(
            loaded =>
              loaded.memberId === memberId && (loaded.sidValue === sidValue || (isBackground && index < PAGE_SIZE)),
          );
        const others = found!.memberList.filter((one, index) => !isLoadedAgain(one, index));
        if (isBackground) return { ...state, found: { ...found, memberList: [...memberList, ...others] } };
        return { ...state, found: { ...found, ...page, memberList: [...others, ...memberList] } };
      },
    },
  );

/** If the next page has failed, the list itself shows that. */
export const searchHandler: ActionHandler = {
  error: ({ error, pageIndex }) => {
    if (pageIndex === 1) displayError(error);
  },
};

/** Leaves the search, and removes the members found. */
export const showWelcomeScreen = (prefix: string) => ({ type: `${prefix}.showWelcomeScreen` });
export const memberSearchHandlers = (prefix: string) => ({
  [`${prefix}.showWelcomeScreen`]: (state: any) => ({ ...state, found: null }),
});

/**
 * Options for the operations that create an account for somebody whom a search hasn't found. The last argument of such
 * an operation is the number of that search. If the staff have started another search before the reply arrives, the
 * new search stays open.
 */
export const newMemberOptions = {
  target: (...args: unknown[]) => String(args.at(-1)),
  done: <State extends MemberSearchState>(state: State, { start }: EndAction): State =>
    String(state.found?.searchNumber) === start.target ? { ...state, found: null } : state,
};

/**
 * Creates an account, and adds its owner to the target. If the reply to an earlier try was lost, first searches for the
 * owner there, so that they aren't added twice.
 */
export function addNewMemberOnce<Target extends object>(
  search: ServiceCall<[Target, SearchCriteria, number], MembersPage>,
  target: Target,
  account: ReturnType<typeof newMemberRequest>,
  send: Call<object | null>,
  onSuccess: OnSuccess<object | null>,
  onFailure: OnFailure,
): void {
  const { firstName, lastName, email } = account;
  const isOwner = (one: MemberCandidate) =>
    one.isAdded && one.firstName === firstName.trim() && one.lastName === lastName.trim();
  const find: Call<object | null> = (onFound, onFailed) => {
    const criteria = { ...NO_CRITERIA, searchBy: SearchBy.Email, email };
    search(target, criteria, 1, ({ memberList }) => onFound(memberList?.some(isOwner) ? {} : null), onFailed);
  };
  sendOnce('new member', JSON.stringify([target, account]), send, find, onSuccess, onFailure);
}

/** Changes one of the members found. */
export const changeFound = <State extends MemberSearchState>(
  state: State,
  memberId: string,
  changes: Partial<MemberCandidate>,
): State => ({
  ...state,
  found: state.found && {
    ...state.found,
    memberList: state.found.memberList.map(one => (one.memberId === memberId ? { ...one, ...changes } : one)),
  },
});

const LEAST_CHARACTERS = 3;

/** Returns a message if the user hasn't entered enough for a search. */
export function searchProblem(criteria: SearchCriteria, texts: SearchTexts): string | undefined {
  const { searchBy, firstName, lastName, sid, email } = criteria;
  if (searchBy === SearchBy.Name) {
    const longest = Math.max(firstName.length, lastName.length);
    if (longest === 0) return t(`${texts}.enterFirstNameOrLastName`);
    if (longest < LEAST_CHARACTERS) return t(`${texts}.enterAtLeastThreeCharacters`);
  }
  if (searchBy === SearchBy.StudentId && !sid) return t(`${texts}.enterAStudentId`);
  if (searchBy === SearchBy.Email) {
    if (!email) return t(`${texts}.errorEnterEmailAddress`);
    if (!email.includes('@')) return t(`${texts}.errorEnterVaildEmailAddress`);
  }
}
