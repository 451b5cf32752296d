import type { CustomQuestion } from '@/ui/components/inputs/CustomQuestions';
import type { AddMemberTexts, StatusOption } from '../schoolForm/records';

/** The tables of the pages on which the staff search members. */
export type SearchTexts = AddMemberTexts | 'screens.network.searchCheckIn';

/** What members are searched by, as the server numbers it. */
export const SearchBy = { Name: 0, StudentId: 1, Email: 2 } as const;

export interface SearchCriteria {
  searchBy: number;
  firstName: string;
  lastName: string;
  /** -1 any, 0 men, 1 women. */
  gender: number;
  email: string;
  sid: string;
}

export const NO_CRITERIA: SearchCriteria = {
  searchBy: SearchBy.StudentId,
  firstName: '',
  lastName: '',
  gender: -1,
  email: '',
  sid: '',
};

export interface SignedWaiver {
  signed: boolean;
  signedDate?: string | null;
  /** The school has a newer waiver. */
  show?: boolean;
  content?: string;
}

export interface MemberCandidate {
  memberId: string;
  firstName: string;
  lastName: string;
  photo?: string;
  waiver?: SignedWaiver | null;
  isAdded?: boolean;
  /** The member's student ID is not on the sheet that the school has uploaded. */
  showSid?: boolean;
  sidValue?: string;
  /** Told where members are added to a team. */
  memberTeams?: JoinedTeam[] | null;
}

export interface JoinedTeam {
  sportName: string;
  leagueName: string;
  divisionName?: string;
  teamName: string;
}

/** What the page needs to know of the school. */
export interface AddMemberVm {
  /** The school's own name for the student ID. */
  sidAlias: string;
  customQuestions?: CustomQuestion[] | null;
  removeNonBinaryOption?: boolean;
  /** The whole date of birth is asked; otherwise the year. */
  showMonthday?: boolean;
  hideStatusAndGradYear?: boolean;
  statusLabel?: string;
  statusList?: StatusOption[] | null;
}

/** How the server treats the waiver of a member whom the staff adds. */
export const WaiverOption = { Acceptable: 0, Required: 1, ManuallySigned: 2 } as const;

export interface MembersPage {
  pageIndex: number;
  totalCount: number;
  memberList: MemberCandidate[] | null;
  /** What the school's sign-in knows of the owner of a student ID. */
  studentInfoFromSso?: { firstName: string; lastName: string; studentEmail: string } | null;
}

/** The members that a search has found so far. */
export interface FoundMembers extends MembersPage {
  memberList: MemberCandidate[];
  /** What was asked: further pages ask the same, whatever stands in the fields by now. */
  criteria: SearchCriteria;
  /** Tells one search from the next. */
  searchNumber: number;
}
