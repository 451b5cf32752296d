import type { ChartValue } from '@/ui/components/charts/DonutChart';
import type { MemberSportStanding } from './records';

/** Returns "'19" for "Fall, 2019", and an empty text for a season without a comma. */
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
