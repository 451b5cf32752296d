import { Platform, ScrollView, StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { Image, Text } from '@/ui/kit';
import { yearLabel } from './figures';
import type { MemberStatsVm } from './records';
import { StatsCard, type StatsTexts } from './StatsCard';

interface TrophiesProps {
  trophies: NonNullable<MemberStatsVm['memberTrophyList']>;
  texts: StatsTexts;
}

export const Trophies = ({ trophies, texts }: TrophiesProps) => (
  <StatsCard title={t(`${texts}.trophy`)}>
    {trophies.length === 0 ? (
      <EmptyState picture="trophies" text={t(`${texts}.noTrophy`)} />
    ) : (
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
        {trophies.map(({ imageLink, seasonName }, index) => (
          <View key={index} accessible role="img" aria-label={seasonName} style={styles.trophy}>
            <Image source={imageLink} contentFit="contain" style={styles.picture} />
            <Text xs style={styles.year}>
              {yearLabel(seasonName)}
            </Text>
          </View>
        ))}
      </ScrollView>
    )}
  </StatsCard>
);

const styles = StyleSheet.create({
  row: { padding: 12 },
  trophy: { width: 60, paddingBottom: 10 },
  picture: { width: 48, height: 92 },
  // On the plate at the trophy's foot.
  year: { position: 'absolute', left: 15, top: Platform.OS === 'ios' ? 72 : 74 },
});
