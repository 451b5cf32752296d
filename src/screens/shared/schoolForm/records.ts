import type { CustomQuestion } from '@/ui/components/inputs/CustomQuestions';

export interface TextQuestion {
  id: string;
  question: string;
  answer?: string;
}

export interface DropdownQuestion {
  id: string;
  question: string;
  options: string[] | null;
  selectedValue?: string;
}

export interface StatusOption {
  displayName: string;
  /** 0: people with this status don't graduate. */
  yearsUntilGrad: number;
}

/** A choice on the member's own pages. `key` is sent, `value` is shown. */
export interface KeyedOption {
  key: string;
  value: string;
}

/** The school's data about a member, with the lists to choose from. */
export interface MemberFormVm {
  hideStatusAndGradYear?: boolean;
  statusTitle?: string;
  status?: string;
  statusList?: KeyedOption[] | null;
  gradYearList?: (string | number)[] | null;
  enableAffiliation?: boolean;
  affiliationId?: string;
  affiliationList?: KeyedOption[] | null;
  textQuestions?: TextQuestion[] | null;
  dropdownQuestions?: DropdownQuestion[] | null;
}

/** The school's questions for new members. */
export interface SchoolFormVm {
  hideStatusAndGradYear?: boolean;
  statusLabel?: string;
  statusList?: StatusOption[] | null;
  customRegistrationInfo?: string;
  customizedQuestions?: CustomQuestion[] | null;
}

/** The keys of the texts, one for each page on which the staff add members. */
export type AddMemberTexts =
  'screens.fitness.addParticipant' | 'screens.reservation.addParticipant' | 'screens.team.addPlayer';

/** The keys of the texts, one for each page with a form for new members. */
export type FormTexts = 'screens.registerDetail' | 'screens.network.joinNetwork' | AddMemberTexts;
