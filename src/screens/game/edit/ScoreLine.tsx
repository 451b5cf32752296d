import { StyleSheet, View } from 'react-native';
import { lightenForDarkBackground } from '@/core/utils/colors';
import { type GameEditScoreVm, outcomeOf, type PeriodDetail, type Side } from '@/offline/gameRecord';
import { Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';

/** The fields of a game that the header of its editors shows. */
export type ScoredGame = Pick<
  GameEditScoreVm,
  'gameId' | 'gameType' | 'gameResult' | `team${Side}${'Name' | 'Logo' | 'Score'}`
>;

/** The winner's score has another color. */
export const scoreColor = ({ gameResult }: ScoredGame, side: Side) =>
  outcomeOf(gameResult, side) === 'won' ? lightenForDarkBackground(AppColors.brand.secondary) : '#fff';

interface ScoreLineProps {
  game: ScoredGame;
  /** Set if won periods decide the game. The score is then this period's, with the won periods beside it. */
  period?: PeriodDetail;
}

/** Both teams and the score on one line. */
export function ScoreLine({ game, period }: ScoreLineProps) {
  const name = (side: Side) => (
    <Text white xs rightAlign={side === 2} numberOfLines={2} style={{ flex: 1 }}>
      {game[`team${side}Name`]}
    </Text>
  );
  const score = (side: Side) => {
    const color = scoreColor(game, side);
    const won = game[`team${side}Score`] || '0';
    return (
      <View style={[styles.score, side === 2 && { flexDirection: 'row-reverse' }]}>
        <Text strong style={{ fontSize: 20, color }}>
          {period ? period[`team${side}Score`] || '0' : won}
        </Text>
        {period && <Text style={{ color }}>{`(${won})`}</Text>}
      </View>
    );
  };
  return (
    <View style={styles.line}>
      {name(1)}
      {score(1)}
      <Text white>:</Text>
      {score(2)}
      {name(2)}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flex: 1, alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: 6 },
  score: { flexDirection: 'row', alignItems: 'center', gap: 3 },
});
