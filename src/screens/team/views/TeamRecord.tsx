import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { CircleProgress } from '@/ui/components/progress/CircleProgress';
import { Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { TeamStatsViewModel } from '../records';

const TEXTS = 'screens.team.views.stats';
const { webWin, webWinLight, webLoss, webLossLight, webTies, webTiesLight, webBlue, webBlueLight } = AppColors.brand;

type Standing = Pick<TeamStatsViewModel, 'totalWins' | 'totalLosses' | 'numOfTies' | 'winningPercentage'>;

/** The shares of wins, losses and ties, and the winning percentage as the league counts it. */
export function TeamRecord({ standing }: { standing: Standing }) {
  const { totalWins, totalLosses, numOfTies, winningPercentage = 0 } = standing;
  const total = totalWins + totalLosses + numOfTies;
  const rings = [
    { text: t(`${TEXTS}.Wins`), count: totalWins, color: webWin, back: webWinLight },
    { text: t(`${TEXTS}.Losses`), count: totalLosses, color: webLoss, back: webLossLight },
    { text: t(`${TEXTS}.Ties`), count: numOfTies, color: webTies, back: webTiesLight },
  ];
  return (
    <View style={styles.card}>
      <View style={styles.rings}>
        {rings.map(({ text, count, color, back }) => (
          <CircleProgress
            key={text}
            radius={45}
            title={String(count ?? 0)}
            subTitle={text}
            frontColor={color}
            backColor={back}
            percentage={total > 0 ? count / total : 0}
          />
        ))}
      </View>
      <View style={styles.line}>
        <Text xs>{`${t(`${TEXTS}.WPCT`)}:`}</Text>
        <View style={styles.bar}>
          <View style={{ flex: winningPercentage, backgroundColor: webBlue }} />
          <View style={{ flex: 1 - winningPercentage, backgroundColor: webBlueLight }} />
        </View>
        <Text xs style={{ color: webBlue }}>{`${(winningPercentage * 100).toFixed(2)}%`}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: 14, gap: 14, backgroundColor: '#fff' },
  rings: { flexDirection: 'row', justifyContent: 'space-around' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  bar: { flex: 1, flexDirection: 'row', height: 12, borderRadius: 6, overflow: 'hidden' },
});
