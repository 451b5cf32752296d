import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Side } from '@/offline/gameRecord';
import { H1, Text, Thumbnail } from '@/ui/kit';
import { AppStyles } from '@/ui/styles';
import { type ScoredGame, scoreColor } from './ScoreLine';

/** Both teams with their logos, and the score. `children` is a button under the score. */
export function ScoreBoard({ game, children }: { game: ScoredGame; children?: ReactNode }) {
  const team = (side: Side) => (
    <View style={styles.team}>
      <View style={AppStyles.mediumTransparentBorder}>
        <Thumbnail source={game[`team${side}Logo`]} style={AppStyles.mediumAvatarBorder} />
      </View>
      <Text white xs center numberOfLines={2}>
        {game[`team${side}Name`]}
      </Text>
    </View>
  );
  const score = (side: Side) => <H1 style={{ color: scoreColor(game, side) }}>{game[`team${side}Score`] || '0'}</H1>;
  return (
    <View style={styles.board}>
      {team(1)}
      <View style={styles.middle}>
        <View style={styles.score}>
          {score(1)}
          <H1 style={{ color: '#fff' }}>:</H1>
          {score(2)}
        </View>
        {children}
      </View>
      {team(2)}
    </View>
  );
}

const styles = StyleSheet.create({
  board: { flex: 1, flexDirection: 'row', alignItems: 'flex-end', gap: 8, paddingHorizontal: 10, paddingBottom: 8 },
  team: { flex: 1, alignItems: 'center', gap: 4, minHeight: 84 },
  middle: { minHeight: 84, alignItems: 'center', gap: 8 },
  score: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 48 },
});
