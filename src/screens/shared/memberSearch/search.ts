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

/** What the slice of a page that searches members keeps. */
export interface MemberSearchState {
  /** Nothing before a search, and after one that was left. */
  found: FoundMembers | null;
}

/**
 * The search as an operation: a first page takes the place of what was found before, any other is added to it. The
 * target is the session or the team that members are searched for.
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
        // The search may have been left meanwhile.
        if (found?.criteria !== criteria) return state;
        const others = found!.memberList.filter(one => memberList.every(({ memberId }) => memberId !== one.memberId));
        if (isBackground) return { ...state, found: { ...found, memberList: [...memberList, ...others] } };
        return { ...state, found: { ...found, ...page, memberList: [...others, ...memberList] } };
      },
    },
  );

/** A further page that fails says so under the list. */
export const searchHandler: ActionHandler = {
  error: ({ error, pageIndex }) => {
    if (pageIndex === 1) displayError(error);
  },
};

/** The plain action that leaves what was found. */
export const showWelcomeScreen = (prefix: string) => ({ type: `${prefix}.showWelcomeScreen` });
export const memberSearchHandlers = (prefix: string) => ({
  [`${prefix}.showWelcomeScreen`]: (state: any) => ({ ...state, found: null }),
});

/**
 * What the operation shares that creates the account of whom a search did not find; its last argument is the number of
 * that search. By the time of the answer the staff may be at the next person's form.
 */
export const forNewMember = {
  target: (...args: unknown[]) => String(args.at(-1)),
  done: <State extends MemberSearchState>(state: State, { start }: EndAction): State =>
    String(state.found?.searchNumber) === start.target ? { ...state, found: null } : state,
};

/**
 * Creates the account, and adds its owner to the target: whoever has been added although the answer was lost is found by
 * the search there.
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

/** What is missing to search by. */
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
