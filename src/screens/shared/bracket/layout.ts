import { AppSizes } from '@/ui/styles';
import { usePageWidth } from '@/ui/styles/pageWidth';
import { type BracketGame, hasLoserBracket, type PlayoffBracket } from './records';

export interface BracketLayout {
  /** The height that is reserved for one game. */
  height: number;
  gap: number;
}

export const PAGE_TOP = 20;
/** If only one game leads to a game of the next round, the next one is this much lower. */
export const STEP = 20;
export const PLAYOFF_LAYOUT: BracketLayout = { height: 96, gap: 20 };

/** These widths follow the window. But in landscape, a phone shows brackets as wide as in portrait. */
export function useBracketWidths() {
  const page = Math.min(usePageWidth(), AppSizes.screen.width);
  return {
    page,
    /** At least 200, because a narrower box would cut the teams' names after the first letter. */
    game: Math.max(page - 120, 200),
    /** On a small phone the columns beside the teams' names are narrower, so that the names get more room. */
    isSmall: page < 360,
  };
}

type Place = Pick<BracketGame, 'gameLevel' | 'gameSeqNum' | 'vStyle'>;
type Size = Pick<PlayoffBracket, 'playoffsType' | 'numOfLevels'>;

const isOdd = (value: number) => value % 2 === 1;

export const isLastLevel = (bracket: Size, { gameLevel }: Place) =>
  gameLevel >= bracket.numOfLevels + (hasLoserBracket(bracket) ? 1 : 0);

/**
 * The direction of the line to the next round: down or up towards the game's neighbour, or a step down if no other game
 * leads to the next one. Undefined if there is no line.
 */
export function lineFrom(bracket: Size, game: Place, isLoser: boolean): 'down' | 'up' | 'step' | undefined {
  const { gameLevel, gameSeqNum, vStyle } = game;
  if (isLoser && gameLevel >= bracket.numOfLevels + 2) return;
  if (isLoser && isOdd(gameLevel)) return 'step';
  if (!isLoser && (isLastLevel(bracket, game) || vStyle === 'FF')) return;
  return isOdd(gameSeqNum) ? 'down' : 'up';
}

export const hasLineTo = ({ gameLevel, vStyle }: Place, isLoser: boolean) =>
  gameLevel > 1 || (!isLoser && vStyle === 'MF');

/** The top of a game of the next round. These games are partly visible at the right, where their lines end. */
export function nextRoundTop({ height, gap }: BracketLayout, game: Place, isLoser: boolean) {
  const room = height + gap;
  const before = game.gameSeqNum - 1;
  return PAGE_TOP + (isLoser && !isOdd(game.gameLevel) ? STEP + before * room : before * 2 * room + room / 2);
}
