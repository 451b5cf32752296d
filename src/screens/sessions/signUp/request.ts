import { inputsOf, type SignUpInputs, type SignUpVm } from '../../shared/signUp/records';
import type { ClassSessionRegisterVm } from './actions';

/** The fee of the whole class, or of this one session. */
export const PaymentChoice = { Class: 'C', Session: 'E' } as const;

export interface SessionInputs extends SignUpInputs {
  paymentChoice: string;
}

/** The form in the shape that all forms to sign up with share. */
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

/** The participant as the server takes them, which spells some of the names its own way. */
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
