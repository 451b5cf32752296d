import type { ChartValue } from '@/ui/components/charts/DonutChart';
import type { MemberSportStanding } from './records';

/** "Fall, 2019" gives "'19"; a season without a comma has no label. */
export function yearLabel(seasonName?: string | null): string {
  const year = seasonName?.split(',')[1]?.trim();
  return year ? `'${year.slice(2, 4)}` : '';
}

export const gameShares = (sports: MemberSportStanding[]): ChartValue[] =>
  sports.map(({ sportName, gamePercentage }) => ({ name: sportName ?? '', value: Math.round(gamePercentage) }));

export const performances = (sports: MemberSportStanding[]): ChartValue[] =>
  sports.map(({ sportName, performanceMeter }) => ({
    name: `${(sportName ?? '').slice(0, 6)}..`,
    value: Math.round(performanceMeter),
  }));
