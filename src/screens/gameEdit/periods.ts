import { t } from '@/i18n';
import type { GamePeriods, PeriodDetail } from '@/offline/gameRecord';

type PeriodTexts = 'screens.game.liveScoreSheet' | 'screens.game.editGameScore';

export const OVERTIME = 1;
const SUFFIXES = ['th', 'st', 'nd', 'rd'];

/** "1st Half", "OT 2". */
export function periodLabel(period: PeriodDetail, gamePeriods: GamePeriods | null | undefined, texts: PeriodTexts) {
  const { periodNumber, periodType } = period;
  if (periodType === OVERTIME) return `${t(`${texts}.OT`)} ${periodNumber}`;
  const suffix = SUFFIXES[periodNumber] ?? 'th';
  return `${t(`${texts}.sequencePrefix`)}${periodNumber}${suffix} ${gamePeriods?.periodName ?? ''}`;
}
