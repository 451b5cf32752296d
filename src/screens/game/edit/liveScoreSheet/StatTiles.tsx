import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { GameStatItem } from '@/offline/gameRecord';
import { H2, Text } from '@/ui/kit';
import { AppColors, AppSizes } from '@/ui/styles';
import { CountButton } from './CountButton';

/** The longer side of a tablet's screen has at least this length. Several tiles fit side by side there. */
const isTablet = AppSizes.screen.height >= 1024;
/** In a narrower window, the tiles are stacked on a tablet too. Otherwise they would be too small to tap. */
const MIN_WIDTH = 600;

interface StatTilesProps {
  stats: GameStatItem[];
  emptyText: string;
  countOf: (stat: GameStatItem) => number | string;
  onPress: (stat: GameStatItem) => void;
}

/** A button for each statistic that can be counted. */
export function StatTiles({ stats, emptyText, countOf, onPress }: StatTilesProps) {
  const width = useWindowDimensions().width >= MIN_WIDTH && isTablet ? '24%' : '100%';
  return stats.length ? (
    <View style={styles.tiles}>
      {stats.map(stat => (
        <CountButton
          key={stat.statId}
          onPress={() => onPress(stat)}
          aria-label={`${stat.statAcronym} ${countOf(stat)}`}
          style={[styles.tile, { width }]}
        >
          <H2 style={{ color: '#fff' }}>{countOf(stat)}</H2>
          <Text numberOfLines={1} style={{ color: AppColors.textWhite75 }}>
            {stat.statAcronym}
          </Text>
        </CountButton>
      ))}
    </View>
  ) : (
    <Text muted center style={{ padding: 10 }}>
      {emptyText}
    </Text>
  );
}

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 5 },
  tile: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 64,
    padding: 6,
    borderRadius: 4,
    backgroundColor: '#4a4f55',
  },
});
