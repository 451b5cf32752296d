import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Avatar } from '@/ui/components/media/Avatar';
import { H3, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { TeamOverall } from '../records';

const TEXTS = 'screens.team.views.stats';

/** The team's ranks in its league. */
export function TeamRankings({ overall }: { overall: TeamOverall }) {
  const { ppgRanking, ppgValue, paRanking, paValue, streak, mvpId, mvpLogo, mvps } = overall;
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        <Figure label={t(`${TEXTS}.POINTSPERGAME`)} value={`${ppgRanking ?? '-'}(${ppgValue ?? 0})`} />
        <Figure label={t(`${TEXTS}.POINTSAGAINST`)} value={`${paRanking ?? '-'}(${paValue ?? 0})`} />
      </View>
      <View style={styles.row}>
        <Figure label={t(`${TEXTS}.STREAK`)} value={streak} />
        <Figure
          label={t(`${TEXTS}.TOPPLAYER`)}
          picture={mvpId && <Avatar photo={mvpLogo} size={24} />}
          value={mvpId ? t(`${TEXTS}.SomeMVP`, { MVPCount: mvps }) : t(`${TEXTS}.NoMVP`)}
        />
      </View>
    </View>
  );
}

interface FigureProps {
  label: string;
  value: string;
  picture?: ReactNode;
}

const Figure = ({ label, value, picture }: FigureProps) => (
  <View style={styles.cell}>
    <View style={styles.value}>
      {picture}
      <H3 numberOfLines={1} style={{ color: AppColors.brand.primary }}>
        {value}
      </H3>
    </View>
    <Text note center>
      {label}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  card: { paddingVertical: 8, backgroundColor: '#fff' },
  row: { flexDirection: 'row' },
  cell: { flex: 1, alignItems: 'center', gap: 4, padding: 8 },
  value: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
