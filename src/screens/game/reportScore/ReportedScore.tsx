import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { optionOf } from '@/offline/gameRecord';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { Text, ThemeVariables } from '@/ui/kit';
import { periodLabel } from '../edit/periods';
import type { ReportScoreVm } from './actions';
import { forfeitAnswer } from './report';

const TEXTS = 'screens.game.reportScore';

export function ReportedScore({ viewModel }: { viewModel: ReportScoreVm }) {
  const { winnerOptions, winner, winByForfeit, gamePeriods, team1Score, team2Score } = viewModel;
  return (
    <>
      <Row left={t(`${TEXTS}.winner`)} right={optionOf(winnerOptions, winner)?.text} />
      <Row left={t(`${TEXTS}.winByForfeit`)} right={t(`${TEXTS}.${forfeitAnswer(winByForfeit)}`)} />
      <ListHeader text={t(`${TEXTS}.periods`)} />
      {gamePeriods?.periodDetails?.map((period, index) => (
        <Row
          key={index}
          left={period.team1Score}
          middle={periodLabel(period, gamePeriods, 'screens.game.liveScoreSheet')}
          right={period.team2Score}
        />
      ))}
      <Row left={team1Score} middle={t(`${TEXTS}.final`)} right={team2Score} />
    </>
  );
}

interface RowProps {
  left?: number | string | null;
  middle?: string;
  right?: number | string | null;
}

const Row = ({ left, middle, right }: RowProps) => (
  <View style={styles.row}>
    <Text style={{ flex: 1 }}>{left}</Text>
    <Text muted>{middle}</Text>
    <Text rightAlign style={{ flex: 1 }}>
      {right}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 44,
    paddingHorizontal: 14,
    borderBottomWidth: 1,
    borderBottomColor: ThemeVariables.listBorderColor,
    backgroundColor: '#fff',
  },
});
