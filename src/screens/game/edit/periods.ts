import { isChinese, t } from '@/i18n';
import { isRunning, playedSeconds } from '@/offline/edits/clock';
import {
  type GameEditScoreVm,
  type GamePeriods,
  OVERTIME,
  type PeriodDetail,
  periodIndexOf,
  periodsOf,
} from '@/offline/gameRecord';

type PeriodTexts = 'screens.game.liveScoreSheet' | 'screens.game.editGameScore' | 'screens.game.liveView';

const SUFFIXES = ['th', 'st', 'nd', 'rd'];

/** "1st Half", "OT 2". */
export function periodLabel(period: PeriodDetail, gamePeriods: GamePeriods | null | undefined, texts: PeriodTexts) {
  const { periodNumber, periodType } = period;
  if (periodType === OVERTIME) return `${t(`${texts}.OT`)} ${periodNumber}`;
  const suffix = isChinese() ? '' : (SUFFIXES[periodNumber] ?? 'th');
  return `${t(`${texts}.sequencePrefix`)}${periodNumber}${suffix} ${gamePeriods?.periodName ?? ''}`;
}

/** The index of the current period: the one that the game names, or else the one last chosen on this device. */
export function currentPeriodIndex(game: GameEditScoreVm): number {
  const named = periodIndexOf(game, game.currentPeriodId);
  if (named >= 0) return named;
  const chosen = game._currentPeriodIndex ?? 0;
  return periodsOf(game)[chosen] ? chosen : 0;
}

/** The seconds that a clock shows: the time played in the period, or the time left if the clock counts down. */
export function clockSeconds(game: GameEditScoreVm, length?: number): number {
  const played = playedSeconds(game);
  if (length === undefined) return played;
  if (!game.periodTimeCountType) return Math.max(length - played, 0);
  // A phone that was asleep at the end of the period stops the clock too late.
  return isRunning(game.currentGameActions) ? played : Math.min(played, length);
}

const twoDigits = (value: number) => String(value).padStart(2, '0');
/** "01:02:05" */
export const clockText = (seconds: number): string =>
  seconds < 0
    ? ''
    : [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, Math.floor(seconds) % 60].map(twoDigits).join(':');
