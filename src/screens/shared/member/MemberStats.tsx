import type { ReactNode } from 'react';
import { t } from '@/i18n';
import { BarChart } from '@/ui/components/charts/BarChart';
import { DonutChart } from '@/ui/components/charts/DonutChart';
import { gameShares, performances } from './figures';
import { MemberRecord } from './MemberRecord';
import { Performance } from './Performance';
import { type MemberStatsVm, NO_GAMES } from './records';
import { StatsCard, type StatsTexts } from './StatsCard';
import { Trophies } from './Trophies';

interface MemberStatsProps {
  stats: MemberStatsVm;
  texts: StatsTexts;
  /** Shown between the two charts. */
  ad?: ReactNode;
}

/** A member's statistics: record, trophies, performance, and how their sports compare. */
export function MemberStats({ stats, texts, ad }: MemberStatsProps) {
  const standing = stats.memberStanding ?? NO_GAMES;
  const sports = stats.memberSportStandingList ?? [];
  return (
    <>
      <StatsCard title={t(`${texts}.record`)}>
        <MemberRecord standing={standing} texts={texts} />
      </StatsCard>
      <Trophies trophies={stats.memberTrophyList ?? []} texts={texts} />
      <Performance standing={standing} texts={texts} />
      {sports.length > 0 && (
        <StatsCard>
          <DonutChart title={t(`${texts}.gamesPlayed`)} slices={gameShares(sports)} />
        </StatsCard>
      )}
      {ad}
      {sports.length > 0 && (
        <StatsCard>
          <BarChart title={t(`${texts}.gamePerformance`)} bars={performances(sports)} />
        </StatsCard>
      )}
    </>
  );
}
