import type { CustomQuestion } from '@/ui/components/inputs/CustomQuestions';
import type { AddMemberTexts, StatusOption } from '../schoolForm/records';

/** The keys of the texts, one for each page on which the staff search for members. */
export type SearchTexts = AddMemberTexts | 'screens.network.searchCheckIn';

/** The kinds of searches for members. The numbers are the server's. */
export const SearchBy = { Name: 0, StudentId: 1, Email: 2 } as const;

export interface SearchCriteria {
  searchBy: number;
  firstName: string;
  lastName: string;
  /** -1: any. 0: men. 1: women. */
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
  /** Only sent if members are added to a team. */
  memberTeams?: JoinedTeam[] | null;
}

export interface JoinedTeam {
  sportName: string;
  leagueName: string;
  divisionName?: string;
  teamName: string;
}

/** The school's settings for the page. */
export interface AddMemberVm {
  /** The school's own name for the student ID. */
  sidAlias: string;
  customQuestions?: CustomQuestion[] | null;
  removeNonBinaryOption?: boolean;
  /** Whether the form asks for the whole date of birth. Otherwise it only asks for the year. */
  showMonthday?: boolean;
  hideStatusAndGradYear?: boolean;
  statusLabel?: string;
  statusList?: StatusOption[] | null;
}

/** The staff's choices for the waiver of a member whom they add. */
export const WaiverOption = { Acceptable: 0, Required: 1, ManuallySigned: 2 } as const;

export interface MembersPage {
  pageIndex: number;
  totalCount: number;
  memberList: MemberCandidate[] | null;
  /** The data of the school's sign-in system about the person with the student ID. */
  studentInfoFromSso?: { firstName: string; lastName: string; studentEmail: string } | null;
}

/** The members that a search has found so far. */
export interface FoundMembers extends MembersPage {
  memberList: MemberCandidate[];
  /** The criteria of the last search. The next pages use them, even if the user has changed the fields since. */
  criteria: SearchCriteria;
  /** A different number for each search. */
  searchNumber: number;
}
