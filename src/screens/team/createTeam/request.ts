import type { CreateTeamNavParams } from '@/core/navigation/pageParams';
import { inputsOf, registrationQuestionsOf, type SignUpInputs } from '../../shared/signUp/records';
import type { DivisionOption } from '../DivisionRanking';
import type { CreateTeamVm, RankTeamColor } from './actions';

export interface CreateTeamInputs extends SignUpInputs {
  teamName: string;
  autoAcceptRequst: boolean;
  lookForPlayers: boolean;
  /** The color's hex code. */
  teamColor: string;
  /** The chosen divisions. The most wanted comes first. */
  divisions: DivisionOption[];
  /** All colors, the most wanted first, if the captain has ranked them. */
  colors?: RankTeamColor[];
}

export const createTeamInputs = (vm: CreateTeamVm): CreateTeamInputs => ({
  ...inputsOf(vm),
  teamName: vm.defaultTeamName ?? '',
  autoAcceptRequst: true,
  lookForPlayers: true,
  teamColor: '',
  divisions: [],
});

/** The captain's ranking, or else the league's newest list. */
export const rankedColors = (vm: CreateTeamVm, { colors }: CreateTeamInputs): RankTeamColor[] =>
  colors ?? vm.rankTeamColorList ?? [];

/** The request that creates the team. The server has its own names for some fields. */
export function createTeamRequest(vm: CreateTeamVm, inputs: CreateTeamInputs, params: CreateTeamNavParams) {
  const { waiverAnswers, signature, email, allowSmsMessage, registrationAnswers, divisions, colors, ...same } = inputs;
  return {
    ...same,
    leagueId: params.leagueId,
    divisionId: params.divisionId,
    quizResultId: params.quizResultId,
    isSkipQuiz: params.skipQuiz,
    isAsChair: false,
    teamEmail: email,
    teamLogo: '',
    allowSMSMessage: allowSmsMessage,
    digitalSignatureBase64: signature,
    waiverQuestionAnswerList: waiverAnswers,
    registrationAnswers: registrationQuestionsOf(vm).map(({ id }, index) => ({
      questionId: id,
      answer: registrationAnswers[index] ?? '',
    })),
    ...(vm.showDivisionPreference && { divisionPreference: divisions.map(({ id }) => id) }),
    ...(vm.showRankTeamColor && { teamColorRankList: rankedColors(vm, inputs).map(({ hexCode }) => hexCode) }),
    selectGroupId: '',
    select2ndGroupId: '',
  };
}

export type CreateTeamVO = ReturnType<typeof createTeamRequest>;
