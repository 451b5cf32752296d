import type { BracketGame, PlayoffBracket } from '../../shared/bracket/records';

/** What the server thinks of a pick; empty while nobody knows. */
export type PredictionClass = 'correct' | 'incorrect' | 'eliminated' | '';

/** A game of the playoff with what the member has foretold of it. */
export interface PickedGame extends BracketGame {
  memberHasPredicted?: boolean;
  memberPredictWinnerId?: string;
  /** Whom the member's earlier picks send into the game's two places. */
  memberPredictTeam1Id?: string;
  memberPredictTeam1Name?: string;
  memberPredictTeam1Seed?: string | number;
  memberPredictTeam1Icon?: string;
  memberPredictTeam2Id?: string;
  memberPredictTeam2Name?: string;
  memberPredictTeam2Seed?: string | number;
  memberPredictTeam2Icon?: string;
  /** Of the final alone. */
  memberPredictTeam1Result?: number | string | null;
  memberPredictTeam2Result?: number | string | null;
  memberPredictTeam1Score?: number | string | null;
  memberPredictTeam2Score?: number | string | null;
  selfPrediction1Class?: PredictionClass;
  selfPrediction2Class?: PredictionClass;
  isPreGamePrediction1Eliminated?: boolean;
  isPreGamePrediction2Eliminated?: boolean;
  /** The final, whose pick is its score. */
  isLastMatchup?: boolean;
}

/** A member's bracket in a challenge. */
export interface MadnessBracket extends PlayoffBracket<PickedGame> {
  isEnableEditPredictions: boolean;
  isViewOthers: boolean;
  isSchoolAdmin: boolean;
  knockoutTeamIdList: string[] | null;
  memberBracketName: string;
  showedMemberId: string;
  firstGameStartTime: string;
  timeLeftMilliSeconds: number;
}

export interface MadnessBracketView {
  madnessBracketVm?: MadnessBracket | null;
}

/** The member's own bracket, while picks count. */
export const isPredicting = ({ isViewOthers, isEnableEditPredictions }: MadnessBracket) =>
  !isViewOthers && isEnableEditPredictions;

const gamesIn = (rounds: MadnessBracket['winnerRoundGameList']) =>
  rounds?.flatMap(({ gameList }) => gameList ?? []) ?? [];
const allGames = ({ winnerRoundGameList, loserRoundGameList, thirdRoundGame }: MadnessBracket) => [
  ...gamesIn(winnerRoundGameList),
  ...gamesIn(loserRoundGameList),
  ...(thirdRoundGame?.gameList ?? []),
];

/** Before the games start the server may keep the others' picks to itself. */
export const isHidden = (vm: MadnessBracket) =>
  vm.isViewOthers && vm.isEnableEditPredictions && !allGames(vm).some(game => game.memberHasPredicted);

/** Whether a game's teams come from earlier games; the loser bracket has no others. */
export const isFed = (vm: MadnessBracket, { gameLevel, id }: PickedGame) =>
  gameLevel > 1 || gamesIn(vm.loserRoundGameList).some(game => game.id === id);

/** A game as a newer bracket has it. */
export const sameGame = (vm: MadnessBracket, game: PickedGame | null) =>
  allGames(vm).find(({ id }) => id === game?.id) ?? null;
