import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { H3, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { MemberStatsVm } from '../records';
import { StatsCard } from './StatsCard';

const TEXTS = 'screens.member.stats';

export const Performance = ({ standing }: { standing: MemberStatsVm['memberStanding'] }) => (
  <StatsCard title={t(`${TEXTS}.performance`)}>
    <View style={styles.row}>
      <Figure text={t(`${TEXTS}.mostActive`)} value={standing.mostActiveSeason} />
      <Figure text={t(`${TEXTS}.playedMost`)} value={standing.playMostSport} isRight />
    </View>
    <View style={[styles.row, styles.second]}>
      <View style={styles.cell}>
        <Text note>{`${t(`${TEXTS}.teamPlayed`)} ${standing.numOfPlayedOnTeams}`}</Text>
        <Text note>{`${t(`${TEXTS}.gamePlayed`)} ${standing.numOfPlayedGames}`}</Text>
      </View>
      <Figure text={t(`${TEXTS}.netEffect`)} value={`${standing.netEffectOnTeams}%`} isRight />
    </View>
  </StatsCard>
);

const Figure = ({ text, value, isRight }: { text: string; value: string; isRight?: boolean }) => (
  <View style={[styles.cell, isRight && styles.right]}>
    <Text note>{text}</Text>
    <H3 numberOfLines={2} style={[{ color: AppColors.brand.primary }, isRight && { textAlign: 'right' }]}>
      {value}
    </H3>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  second: { borderTopWidth: 1, borderTopColor: '#eceef0' },
  cell: { flex: 1, gap: 4, padding: 14 },
  right: { alignItems: 'flex-end', borderLeftWidth: 1, borderLeftColor: '#eceef0' },
});
