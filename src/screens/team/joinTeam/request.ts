import type { JoinTeamNavParams } from '@/core/navigation/pageParams';
import { inputsOf, registrationQuestionsOf, type SignUpInputs } from '../../shared/signUp/records';
import type { JoinTeamVm } from './actions';

export interface JoinTeamInputs extends SignUpInputs {
  requestMessage: string;
}

export const joinTeamInputs = (vm: JoinTeamVm): JoinTeamInputs => ({ ...inputsOf(vm), requestMessage: '' });

/** The request that joins the team. The server has its own names for some fields. */
export function joinTeamRequest(vm: JoinTeamVm, inputs: JoinTeamInputs, params: JoinTeamNavParams, isNomad: boolean) {
  const { acceptTerms, waiverAnswers, signature, email, phone, remindDays, registrationAnswers, ...same } = inputs;
  const questions = vm.skipinput ? [] : registrationQuestionsOf(vm);
  return {
    ...same,
    teamId: params.teamId,
    quizResultId: params.quizResultId,
    isSkipQuiz: params.skipQuiz,
    isNomad,
    termsAccepted: acceptTerms,
    waiverQuestionAnswers: waiverAnswers,
    digitalSignatureBase64: signature,
    enteredEmail: email,
    cellPhone: phone,
    reminderDay: remindDays,
    registrationAnswers: questions.map((_question, index) => registrationAnswers[index] ?? ''),
    registrationQuestionIds: questions.map(({ id }) => id),
  };
}

export type JoinTeamVO = ReturnType<typeof joinTeamRequest>;
