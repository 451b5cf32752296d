import type { MemberStanding } from './records';

/** The shares of wins, ties and losses, from 0 to 1. */
export function sharesOf({ numOfWins, numOfTies, numOfLosses }: MemberStanding) {
  const total = numOfWins + numOfTies + numOfLosses;
  const share = (count: number) => (total ? count / total : 0);
  return { wins: share(numOfWins), ties: share(numOfTies), losses: share(numOfLosses) };
}
