import { ImageBackground, StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Text } from '@/ui/kit';
import { Choice } from '../../schoolForm/Choice';
import type { DivisionOption, RankTeamColor } from './actions';
import { Ranking, RankRow } from './Ranking';

interface DivisionRankingProps {
  offered: DivisionOption[];
  ranked: DivisionOption[];
  isChecked: boolean;
  onChange: (ranked: DivisionOption[]) => void;
}

/** The divisions that the captain wants the team in: picked one by one, then put in order. */
export function DivisionRanking({ offered, ranked, isChecked, onChange }: DivisionRankingProps) {
  const left = offered.filter(({ id }) => !ranked.some(division => division.id === id));
  return (
    <>
      <Ranking entries={ranked} canRemove onChange={onChange} renderName={({ name }) => <Text>{name}</Text>} />
      {left.length > 0 && (
        <RankRow place={ranked.length + 1}>
          <View style={{ flex: 1 }}>
            <Choice
              value={null}
              isPreset
              isMissing={isChecked && !ranked.length}
              prompt={t('screens.league.createTeam.selectDivision')}
              options={left.map(division => ({ label: division.name, value: division }))}
              onChange={division => division && onChange([...ranked, division])}
            />
          </View>
        </RankRow>
      )}
    </>
  );
}

interface ColorRankingProps {
  colors: RankTeamColor[];
  onChange: (colors: RankTeamColor[]) => void;
}

/** All colours that the league offers: the team gets the first one that is free. */
export const ColorRanking = ({ colors, onChange }: ColorRankingProps) => (
  <Ranking
    entries={colors}
    onChange={onChange}
    renderName={({ name, hexCode, blackFont, useImageBackground, backgroundImage }) => (
      <ImageBackground
        source={useImageBackground ? { uri: backgroundImage } : undefined}
        style={[styles.swatch, { backgroundColor: hexCode }]}
      >
        <Text numberOfLines={1} style={{ color: blackFont ? '#000' : '#fff' }}>
          {name}
        </Text>
      </ImageBackground>
    )}
  />
);

const styles = StyleSheet.create({
  swatch: { minHeight: 32, justifyContent: 'center', paddingHorizontal: 10, borderRadius: 6, overflow: 'hidden' },
});
