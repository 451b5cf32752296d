import type { SidSetting } from '@/core/sidRequest';
import type { Waiver } from '../schoolForm/waiver';

export interface RegistrationQuestion {
  id: string;
  questionsTitle: string;
  /** 0: free text. Any other value: one of the options. */
  type: number;
  /** The choices, separated by "@". If there are none, the answer is free text. */
  options?: string | null;
}

/** The content of a sign-up form. The waiver and the instructions are markup. */
export interface SignUpVm {
  waiver?: Waiver & { show: boolean };
  instructions?: string | null;
  /** Only sent for sessions. For teams, the instructions are hidden if there is no waiver. */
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

/** The member's entries. Some requests have other names for these fields. */
export interface SignUpInputs {
  acceptTerms: boolean;
  /** In the order of the questions, like `registrationAnswers`. */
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
