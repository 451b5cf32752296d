import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { CircleProgress } from '@/ui/components/progress/CircleProgress';
import { Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { MemberStanding } from './records';
import type { StatsTexts } from './StatsCard';
import { sharesOf } from './shares';

const { brand } = AppColors;
const percent = (share: number) => `${share * 100}%` as const;

interface MemberRecordProps {
  standing: MemberStanding;
  /** The key of the page's texts. */
  texts: StatsTexts | 'screens.me.default';
}

/** The share of games won, and three bars for wins, ties and losses. Each bar begins where the one above it ends. */
export function MemberRecord({ standing, texts }: MemberRecordProps) {
  const { winningPercentage, numOfWins, numOfTies, numOfLosses } = standing;
  const { wins, ties, losses } = sharesOf(standing);
  return (
    <View style={styles.row}>
      <CircleProgress
        radius={45}
        percentage={winningPercentage / 100}
        backColor={brand.webBlueLight}
        frontColor={brand.webBlue}
        title={`${winningPercentage ?? 0}%`}
        subTitle={t(`${texts}.WPCT`)}
        titleFontSize={16}
      />
      <View style={styles.bars}>
        <Bar
          text={`${numOfWins ?? 0} ${t(`${texts}.wins`)}`}
          color={brand.webWin}
          trackColor={brand.webWinLight}
          fill={{ left: 0, width: percent(wins) }}
        />
        <Bar
          text={`${numOfTies ?? 0} ${t(`${texts}.ties`)}`}
          color={brand.webTies}
          trackColor={brand.webTiesLight}
          fill={{ left: percent(wins), width: percent(ties) }}
        />
        <Bar
          text={`${numOfLosses ?? 0} ${t(`${texts}.losses`)}`}
          color={brand.webLoss}
          trackColor={brand.webLossLight}
          fill={{ right: 0, width: percent(losses) }}
        />
      </View>
    </View>
  );
}

const Bar = ({ text, color, trackColor, fill }: { text: string; color: string; trackColor: string; fill: object }) => (
  <View style={styles.bar}>
    <Text style={[styles.label, { color }]}>{text}</Text>
    <View style={[styles.track, { backgroundColor: trackColor }]}>
      <View style={[styles.fill, { backgroundColor: color }, fill]} />
    </View>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 14 },
  bars: { flex: 1, gap: 10 },
  bar: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  label: { width: 44, textAlign: 'right' },
  track: { flex: 1, height: 12, borderRadius: 6, overflow: 'hidden' },
  fill: { position: 'absolute', top: 0, bottom: 0, borderRadius: 6 },
});
