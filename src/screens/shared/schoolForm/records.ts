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
  /** 0: nobody of this status graduates. */
  yearsUntilGrad: number;
}

/** A choice as the member's own pages list it: what is sent, and what is shown. */
export interface KeyedOption {
  key: string;
  value: string;
}

/** What a school keeps of its member, with the lists to choose from. */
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

/** What a school asks of whoever joins it. */
export interface SchoolFormVm {
  hideStatusAndGradYear?: boolean;
  statusLabel?: string;
  statusList?: StatusOption[] | null;
  customRegistrationInfo?: string;
  customizedQuestions?: CustomQuestion[] | null;
}

/** The tables of the pages on which the staff adds members, some of them new. */
export type AddMemberTexts =
  'screens.fitness.addParticipant' | 'screens.reservation.addParticipant' | 'screens.team.addPlayer';

/** The tables that hold the form's texts, one for each page with such a form. */
export type FormTexts = 'screens.registerDetail' | 'screens.network.joinNetwork' | AddMemberTexts;
