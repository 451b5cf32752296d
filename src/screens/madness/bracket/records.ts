import type { BracketGame, PlayoffBracket } from '../../shared/bracket/records';

/** Whether a pick was right. Empty while nobody knows. */
export type PredictionClass = 'correct' | 'incorrect' | 'eliminated' | '';

/** A game of the playoff, with the member's picks. */
export interface PickedGame extends BracketGame {
  memberHasPredicted?: boolean;
  memberPredictWinnerId?: string;
  /** The teams that play in this game according to the member's earlier picks. */
  memberPredictTeam1Id?: string;
  memberPredictTeam1Name?: string;
  memberPredictTeam1Seed?: string | number;
  memberPredictTeam1Icon?: string;
  memberPredictTeam2Id?: string;
  memberPredictTeam2Name?: string;
  memberPredictTeam2Seed?: string | number;
  memberPredictTeam2Icon?: string;
  /** Only for the final. */
  memberPredictTeam1Result?: number | string | null;
  memberPredictTeam2Result?: number | string | null;
  memberPredictTeam1Score?: number | string | null;
  memberPredictTeam2Score?: number | string | null;
  selfPrediction1Class?: PredictionClass;
  selfPrediction2Class?: PredictionClass;
  isPreGamePrediction1Eliminated?: boolean;
  isPreGamePrediction2Eliminated?: boolean;
  /** This game is the final. Members pick its score. */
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

/** Whether this is the member's own bracket, and its picks can be changed. */
export const isPredicting = ({ isViewOthers, isEnableEditPredictions }: MadnessBracket) =>
  !isViewOthers && isEnableEditPredictions;

const gamesIn = (rounds: MadnessBracket['winnerRoundGameList']) =>
  rounds?.flatMap(({ gameList }) => gameList ?? []) ?? [];
const allGames = ({ winnerRoundGameList, loserRoundGameList, thirdRoundGame }: MadnessBracket) => [
  ...gamesIn(winnerRoundGameList),
  ...gamesIn(loserRoundGameList),
  ...(thirdRoundGame?.gameList ?? []),
];

/** Whether earlier games decide who plays in a game. In the loser bracket, this is true for all games. */
export const dependsOnEarlierGames = (vm: MadnessBracket, { gameLevel, id }: PickedGame) =>
  gameLevel > 1 || gamesIn(vm.loserRoundGameList).some(game => game.id === id);

/** Finds the same game in a newer version of the bracket. */
export const findSameGame = (vm: MadnessBracket, game: PickedGame | null) =>
  allGames(vm).find(({ id }) => id === game?.id) ?? null;
