import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Icon, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { clockText } from '../edit/periods';
import type { AttendanceRow, GameStatsVm } from './records';

const TEXTS = 'screens.game.views.stats';

/** All players with their answers. After the game: who came, and the most valuable player. */
export function AttendanceList({ viewModel }: { viewModel: GameStatsVm }) {
  const { isCompleteGame, isVotingTime, enableMemberPlayedTime } = viewModel;
  const statusOf = ({ markedPlay, attendanceStatusName }: AttendanceRow) => {
    if (!isCompleteGame) return attendanceStatusName;
    return markedPlay && <Icon name="checkmark" xs style={{ color: AppColors.brand.success }} />;
  };
  const merit = ({ voteCount, isMvp }: AttendanceRow) => {
    if (isVotingTime) return voteCount;
    return isMvp && <Icon name="medal" xs label={t(`${TEXTS}.MVP`)} style={{ color: AppColors.brand.warning }} />;
  };
  const playedTime = (time: string) => (enableMemberPlayedTime ? time : undefined);
  const teams = [
    [viewModel.team1Name, viewModel.team1MemberAttendanceList],
    [viewModel.team2Name, viewModel.team2MemberAttendanceList],
  ] as const;
  return (
    <View style={{ backgroundColor: '#fff' }}>
      {teams.map(([team, members], index) => (
        <View key={index}>
          <Text strong style={styles.team}>
            {team}
          </Text>
          <Row
            isHeading
            name={t(`${TEXTS}.Player`)}
            status={t(isCompleteGame ? `${TEXTS}.Attended` : `${TEXTS}.Status`)}
            time={playedTime(t(`${TEXTS}.PlayedTime`))}
            merit={t(`${TEXTS}.MVP`)}
          />
          {(members ?? []).map(member => (
            <Row
              key={member.memberId}
              name={member.memberName}
              status={statusOf(member)}
              time={playedTime(clockText(member.playedSec))}
              merit={merit(member)}
            />
          ))}
        </View>
      ))}
    </View>
  );
}

interface RowProps {
  isHeading?: boolean;
  name: string;
  status: ReactNode;
  /** Undefined if the game doesn't record playing times. */
  time?: string;
  merit: ReactNode;
}

const Row = ({ isHeading = false, name, status, time, merit }: RowProps) => {
  const cell = (content: ReactNode) =>
    typeof content === 'string' || typeof content === 'number' ? (
      <Text xs strong={isHeading} center numberOfLines={1}>
        {content}
      </Text>
    ) : (
      content
    );
  return (
    <View style={styles.row}>
      <Text xs={isHeading} strong={isHeading} numberOfLines={1} style={{ flex: 2 }}>
        {name}
      </Text>
      <View style={styles.cell}>{cell(status)}</View>
      {time !== undefined && <View style={styles.cell}>{cell(time)}</View>}
      <View style={styles.merit}>{cell(merit)}</View>
    </View>
  );
};

const styles = StyleSheet.create({
  team: { paddingHorizontal: 12, paddingTop: 12, paddingBottom: 4 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 36,
    paddingHorizontal: 12,
    borderTopWidth: 1,
    borderTopColor: AppColors.background,
  },
  cell: { flex: 1.2, alignItems: 'center' },
  merit: { width: 64, alignItems: 'flex-end' },
});
