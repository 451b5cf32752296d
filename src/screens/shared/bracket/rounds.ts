/** Which bracket is shown, and the last shown round of each bracket. */
export interface ShownRounds {
  showWinnerBracket: boolean;
  currentWinnerRoundIndex: number;
  currentLoserRoundIndex: number;
}

export const FIRST_ROUNDS: ShownRounds = {
  showWinnerBracket: true,
  currentWinnerRoundIndex: 0,
  currentLoserRoundIndex: 0,
};

/** The pages that show brackets. Each name is also the key of the page's slice and of its texts. */
export type BracketPageName = 'screens.playoff.bracket' | 'screens.madness.bracket';

export const shownIndex = ({ showWinnerBracket, currentWinnerRoundIndex, currentLoserRoundIndex }: ShownRounds) =>
  showWinnerBracket ? currentWinnerRoundIndex : currentLoserRoundIndex;

export const changeBracket = (page: BracketPageName, data: boolean) => ({ type: `${page}.changeBracket`, data });
/** Shows another round of the bracket that is shown now. */
export const changeRound = (page: BracketPageName, { showWinnerBracket }: ShownRounds, data: number) => ({
  type: `${page}.${showWinnerBracket ? 'changeWinnerBracketRound' : 'changeLoserBracketRound'}`,
  data,
});

export const roundHandlers = <State extends ShownRounds>(
  page: BracketPageName,
): Record<string, (state: State, action: { data: any }) => State> => ({
  [`${page}.changeBracket`]: (state, { data }) => ({ ...state, showWinnerBracket: data }),
  [`${page}.changeWinnerBracketRound`]: (state, { data }) => ({ ...state, currentWinnerRoundIndex: data }),
  [`${page}.changeLoserBracketRound`]: (state, { data }) => ({ ...state, currentLoserRoundIndex: data }),
});
