import { inputsOf, type SignUpInputs, type SignUpVm } from '../../shared/signUp/records';
import type { ClassSessionRegisterVm } from './actions';

/** The fee for the whole class, or only for this session. */
export const PaymentChoice = { Class: 'C', Session: 'E' } as const;

export interface SessionInputs extends SignUpInputs {
  paymentChoice: string;
}

/** Converts the form to the format that all sign-up forms share. */
export const signUpVmOf = ({
  waiver,
  waiverQuestions,
  sid,
  sessionReminder,
  hideInstructions = false,
  ...vm
}: ClassSessionRegisterVm): SignUpVm => ({
  ...vm,
  waiver,
  hideInstructions,
  waiverQuestions: (waiver?.show && waiverQuestions) || [],
  sid: { ...sid, extraInfo: sid.sidExtraInfo ?? undefined },
  gameReminder: {
    allowGameReminder: sessionReminder.allowReminder,
    memberRemindDays: sessionReminder.memberRemindDays,
  },
});

export const sessionInputs = (vm: SignUpVm): SessionInputs => ({ ...inputsOf(vm), paymentChoice: PaymentChoice.Class });

/** The request in the server's format. The spelling of some fields is the server's. */
export const joinSessionRequest = (
  eventId: string | number,
  inputs: SessionInputs,
  reCaptchaResponse: string | null,
) => ({
  eventId,
  acceptTerms: inputs.acceptTerms,
  waiverQuestionAnswerList: inputs.waiverAnswers,
  memberEmail: inputs.email,
  sid: inputs.sid,
  addtionInfo: inputs.additionInfo,
  phone: inputs.phone,
  carrierId: inputs.carrierId,
  allowSMSMessage: true,
  allowSessionReminder: inputs.allowGameReminder,
  remindDays: inputs.remindDays,
  paymentChoice: inputs.paymentChoice,
  createPaymentOrder: true,
  digitalSignatureBase64: inputs.signature,
  reCaptchaResponse,
  allowSmsMessage: inputs.allowSmsMessage,
});
export type JoinSessionVO = ReturnType<typeof joinSessionRequest>;
