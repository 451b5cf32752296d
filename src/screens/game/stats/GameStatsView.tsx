import { type ReactNode, useMemo } from 'react';
import { View } from 'react-native';
import { t } from '@/i18n';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import type { StickySection } from '@/ui/components/tabs/sections';
import { useSections } from '@/ui/components/tabs/useSections';
import { AttendanceList } from './AttendanceList';
import { PeriodsTable } from './PeriodsTable';
import { PlayerStats } from './PlayerStats';
import type { GameStatsVm } from './records';
import { TeamComparison } from './TeamComparison';

const TEXTS = 'screens.game.views.stats';

interface GameStatsViewProps {
  viewModel: GameStatsVm;
  onSectionLayoutUpdated?: (sections: StickySection[]) => void;
}

/** The game's statistics: periods, attendance, the teams' standings, and each player's figures. */
export function GameStatsView({ viewModel, onSectionLayoutUpdated }: GameStatsViewProps) {
  const { team1Name, team2Name, team1PlayerStatsList, team2PlayerStatsList } = viewModel;
  const sections = useMemo(
    () => [
      { key: 'attendance', title: t(`${TEXTS}.TeamAttendance`) },
      { key: 'average', title: t(`${TEXTS}.AverageStats`) },
      { key: 'team1', title: team1Name },
      { key: 'team2', title: team2Name },
    ],
    [team1Name, team2Name],
  );
  const { listProps, headerRef } = useSections(sections, onSectionLayoutUpdated);
  const contents: Record<string, ReactNode> = {
    attendance: <AttendanceList viewModel={viewModel} />,
    average: <TeamComparison viewModel={viewModel} />,
    team1: <PlayerStats stats={team1PlayerStatsList?.gameStats} />,
    team2: <PlayerStats stats={team2PlayerStatsList?.gameStats} />,
  };
  return (
    <View {...listProps}>
      {!!viewModel.gameperiodDetailList?.length && <PeriodsTable viewModel={viewModel} />}
      {sections.map(({ key, title }) => (
        <View key={key} ref={headerRef(key)} collapsable={false}>
          <ListHeader text={title} />
          {contents[key]}
        </View>
      ))}
    </View>
  );
}

/** The pinned header of a section. */
GameStatsView.renderSection = ({ data }: StickySection) => <ListHeader text={data.title} />;
