import { t } from '@/i18n';
import type { PickEmGame, Picks, ViewSportEventVm } from './records';

/** The API client changes the keys to camel case, although they are game IDs. In lower case they can be compared. */
export const lowerCaseKeys = (picks?: Picks | null): Picks =>
  Object.fromEntries(Object.entries(picks ?? {}).map(([key, value]) => [key.toLowerCase(), value]));

/** Leaves out a score if its field is empty. */
export const withoutEmptyScores = ({ homescorekey, awayscorekey, ...winners }: Picks): Picks => ({
  ...winners,
  ...(homescorekey && { homescorekey }),
  ...(awayscorekey && { awayscorekey }),
});

/** The games of the whole contest. */
export const gamesOf = ({ pickEmGameGroups }: ViewSportEventVm): PickEmGame[] =>
  (pickEmGameGroups ?? []).flatMap(group => group.gameList ?? []);

/** Keeps only the picks of games that are still open. Picks that weren't saved in time don't count. */
export function openPicks(picks: Picks, vm: ViewSportEventVm): Picks {
  const open = gamesOf(vm).filter(game => game.canPredict);
  const keys = open.map(({ id }) => String(id).toLowerCase());
  if (open.some(game => game.isTiebreaker)) keys.push('homescorekey', 'awayscorekey');
  return Object.fromEntries(Object.entries(picks).filter(([key]) => keys.includes(key)));
}

export const pickOf = (picks: Picks, { id }: PickEmGame) => picks[String(id).toLowerCase()] || undefined;

/** A pick as text: the team's name, "Tie", or dashes if there is no pick. */
export function pickText(picks: Picks, game: PickEmGame): string {
  const pick = pickOf(picks, game);
  if (!pick) return '---';
  return { home: game.home, away: game.away, tie: t('screens.league.sportEvent.Tie') }[pick] ?? '';
}

export const scoreText = ({ homescorekey, awayscorekey }: Picks) =>
  `${homescorekey || 'N/A'} - ${awayscorekey || 'N/A'}`;
