import type { SidSetting } from '@/core/sidRequest';
import type { Waiver } from '../schoolForm/waiver';

export interface RegistrationQuestion {
  id: string;
  questionsTitle: string;
  /** 0: free text; any other: one of the options. */
  type: number;
  /** The choices, parted by "@". Without any the answer is free text too. */
  options?: string | null;
}

/** What is asked of whoever creates a team, joins one or takes part in a session. Texts of the school's own are markup. */
export interface SignUpVm {
  waiver?: Waiver & { show: boolean };
  instructions?: string | null;
  /** Said by sessions alone: the instructions for players belong to their waiver. */
  hideInstructions?: boolean;
  showDigitalSignature?: boolean;
  waiverQuestions?: string[] | null;
  showEmail?: boolean;
  sid: SidSetting & { extraInfo?: string };
  additionalInfo: { show: boolean; label?: string; text?: string };
  gameReminder: { allowGameReminder: boolean; memberRemindDays: number };
  phone: {
    show: boolean;
    value?: string;
    carrierId: number;
    carrierList?: { id: string | number; name: string }[] | null;
    allowSmsMessage: boolean;
  };
  enableCustomRegistrationQuestions?: boolean;
  registrationQuestions?: RegistrationQuestion[] | null;
}

/** What the member has entered, whatever the requests call it. */
export interface SignUpInputs {
  acceptTerms: boolean;
  /** By the question's place, like the registration's. */
  waiverAnswers: string[];
  /** A PNG picture in base64 text without a prefix. */
  signature: string | null;
  email: string;
  sid: string;
  additionInfo: string;
  /** "0" to "98", or nothing. */
  jerseyNumber: string;
  allowGameReminder: boolean;
  remindDays: number;
  phone: string;
  carrierId: number;
  allowSmsMessage: boolean;
  registrationAnswers: string[];
}

export const inputsOf = ({ sid, additionalInfo, gameReminder, phone }: SignUpVm): SignUpInputs => ({
  acceptTerms: false,
  waiverAnswers: [],
  signature: null,
  email: '',
  sid: sid.text ?? '',
  additionInfo: additionalInfo.text ?? '',
  jerseyNumber: '',
  allowGameReminder: gameReminder.allowGameReminder,
  remindDays: gameReminder.memberRemindDays,
  phone: phone.value ?? '',
  carrierId: phone.carrierId,
  allowSmsMessage: phone.allowSmsMessage,
  registrationAnswers: [],
});

export const registrationQuestionsOf = (vm: SignUpVm) =>
  (vm.enableCustomRegistrationQuestions && vm.registrationQuestions) || [];
