import { StyleSheet, View } from 'react-native';
import { Image, Text } from '@/ui/kit';
import { Ranking } from '../Ranking';
import type { RankTeamColor } from './actions';

interface ColorRankingProps {
  colors: RankTeamColor[];
  onChange: (colors: RankTeamColor[]) => void;
}

/** Ranks all colors that the league offers. The team gets the first one that is free. */
export const ColorRanking = ({ colors, onChange }: ColorRankingProps) => (
  <Ranking
    entries={colors}
    onChange={onChange}
    renderName={({ name, hexCode, blackFont, useImageBackground, backgroundImage }) => (
      <View style={[styles.swatch, { backgroundColor: hexCode }]}>
        {useImageBackground && !!backgroundImage && <Image source={backgroundImage} style={StyleSheet.absoluteFill} />}
        <Text numberOfLines={1} style={{ color: blackFont ? '#000' : '#fff' }}>
          {name}
        </Text>
      </View>
    )}
  />
);

const styles = StyleSheet.create({
  swatch: { minHeight: 32, justifyContent: 'center', paddingHorizontal: 10, borderRadius: 6, overflow: 'hidden' },
});
