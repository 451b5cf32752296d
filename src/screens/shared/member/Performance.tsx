import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { H3, Text, ThemeVariables } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { NO_GAMES } from './records';
import { StatsCard, type StatsTexts } from './StatsCard';

interface PerformanceProps {
  standing: typeof NO_GAMES;
  texts: StatsTexts;
}

export const Performance = ({ standing, texts }: PerformanceProps) => (
  <StatsCard title={t(`${texts}.performance`)}>
    <View style={styles.row}>
      <Figure text={t(`${texts}.mostActive`)} value={standing.mostActiveSeason} />
      <Figure text={t(`${texts}.playedMost`)} value={standing.playMostSport} isRight />
    </View>
    <View style={[styles.row, styles.second]}>
      <View style={styles.cell}>
        <Text note>{`${t(`${texts}.teamPlayed`)} ${standing.numOfPlayedOnTeams ?? 0}`}</Text>
        <Text note>{`${t(`${texts}.gamePlayed`)} ${standing.numOfPlayedGames ?? 0}`}</Text>
      </View>
      <Figure text={t(`${texts}.netEffect`)} value={`${standing.netEffectOnTeams ?? 0}%`} isRight />
    </View>
  </StatsCard>
);

const Figure = ({ text, value, isRight }: { text: string; value: string; isRight?: boolean }) => (
  <View style={[styles.cell, isRight && styles.right]}>
    <Text note>{text}</Text>
    <H3 numberOfLines={2} style={[{ color: AppColors.brand.primary }, isRight && { textAlign: 'right' }]}>
      {value || '-'}
    </H3>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  second: { borderTopWidth: 1, borderTopColor: ThemeVariables.listBorderColor },
  cell: { flex: 1, gap: 4, padding: 14 },
  right: { alignItems: 'flex-end', borderLeftWidth: 1, borderLeftColor: ThemeVariables.listBorderColor },
});
