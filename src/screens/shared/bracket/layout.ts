import { AppSizes } from '@/ui/styles';
import { WIDEST_PAGE } from '@/ui/styles/pageWidth';
import { type BracketGame, hasLoserBracket, type PlayoffBracket } from './records';

/** The measures of a bracket. */
export interface BracketLayout {
  /** Of the room that one game takes. */
  height: number;
  gap: number;
}

export const PAGE_TOP = 20;
/** How far the line goes down to a game that a single one feeds. */
export const STEP = 20;
export const PAGE_WIDTH = Math.min(AppSizes.screen.width, WIDEST_PAGE);
/** On a narrower one the teams' names would be cut after a letter. */
export const GAME_WIDTH = Math.max(PAGE_WIDTH - 120, 200);
export const NEXT_LEFT = GAME_WIDTH + 30;
export const PLAYOFF_LAYOUT: BracketLayout = { height: 96, gap: 20 };

type Place = Pick<BracketGame, 'gameLevel' | 'gameSeqNum' | 'vStyle'>;
type Size = Pick<PlayoffBracket, 'playoffsType' | 'numOfLevels'>;

const isOdd = (value: number) => value % 2 === 1;

export const isLastLevel = (bracket: Size, { gameLevel }: Place) =>
  gameLevel >= bracket.numOfLevels + (hasLoserBracket(bracket) ? 1 : 0);

/** Where the line to the next round runs: down or up to the game's neighbour, or a step down to the one it feeds alone. */
export function lineFrom(bracket: Size, game: Place, isLoser: boolean): 'down' | 'up' | 'step' | undefined {
  const { gameLevel, gameSeqNum, vStyle } = game;
  if (isLoser && gameLevel >= bracket.numOfLevels + 2) return;
  if (isLoser && isOdd(gameLevel)) return 'step';
  if (!isLoser && (isLastLevel(bracket, game) || vStyle === 'FF')) return;
  return isOdd(gameSeqNum) ? 'down' : 'up';
}

export const hasLineTo = ({ gameLevel, vStyle }: Place, isLoser: boolean) =>
  gameLevel > 1 || (!isLoser && vStyle === 'MF');

/** The next round's games peek in at the right, each level with where its line arrives. */
export function nextRoundTop({ height, gap }: BracketLayout, game: Place, isLoser: boolean) {
  const room = height + gap;
  const before = game.gameSeqNum - 1;
  return PAGE_TOP + (isLoser && !isOdd(game.gameLevel) ? STEP + before * room : before * 2 * room + room / 2);
}
