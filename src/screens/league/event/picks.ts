import { t } from '@/i18n';
import type { PickEmGame, Picks, ViewSportEventVm } from './records';

/** Keys that are data come from the API client in camel case, as if they were names. */
export const lowerCaseKeys = (picks?: Picks | null): Picks =>
  Object.fromEntries(Object.entries(picks ?? {}).map(([key, value]) => [key.toLowerCase(), value]));

/** A score whose field is empty again was not entered. */
export const withoutEmptyScores = ({ homescorekey, awayscorekey, ...winners }: Picks): Picks => ({
  ...winners,
  ...(homescorekey && { homescorekey }),
  ...(awayscorekey && { awayscorekey }),
});

/** The games of the whole contest. */
export const gamesOf = ({ pickEmGameGroups }: ViewSportEventVm): PickEmGame[] =>
  (pickEmGameGroups ?? []).flatMap(group => group.gameList ?? []);

/** Without the picks of games that are closed by now: those that nobody saved in time don't count. */
export function openPicks(picks: Picks, vm: ViewSportEventVm): Picks {
  const open = gamesOf(vm).filter(game => game.canPredict);
  const keys = open.map(({ id }) => String(id).toLowerCase());
  if (open.some(game => game.isTiebreaker)) keys.push('homescorekey', 'awayscorekey');
  return Object.fromEntries(Object.entries(picks).filter(([key]) => keys.includes(key)));
}

export const pickOf = (picks: Picks, { id }: PickEmGame) => picks[String(id).toLowerCase()] || undefined;

/** What a pick reads like: a team's name, "Tie", or dashes for none. */
export function pickText(picks: Picks, game: PickEmGame): string {
  const pick = pickOf(picks, game);
  if (!pick) return '---';
  return { home: game.home, away: game.away, tie: t('screens.league.sportEvent.Tie') }[pick] ?? '';
}

export const scoreText = ({ homescorekey, awayscorekey }: Picks) =>
  `${homescorekey || 'N/A'} - ${awayscorekey || 'N/A'}`;
