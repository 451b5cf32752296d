import { StyleSheet, View } from 'react-native';
import { type GameEditScoreVm, GameResult, type Side } from '@/offline/gameRecord';
import { H1, Text, Thumbnail } from '@/ui/kit';
import { AppColors, AppStyles } from '@/ui/styles';

const WINNERS: Record<number, Side[]> = {
  [GameResult.TEAM1_WON]: [1],
  [GameResult.TEAM2_WON]: [2],
  [GameResult.BOTH_WON]: [1, 2],
};

/** What is shown of a game above its editors. */
export type ScoredGame = Pick<GameEditScoreVm, 'gameResult' | `team${Side}${'Name' | 'Logo' | 'Score'}`>;

/** Both teams and the score. */
export function ScoreBoard({ game }: { game: ScoredGame }) {
  const winners = WINNERS[Number(game.gameResult)] ?? [];
  const team = (side: Side) => (
    <View style={styles.team}>
      <Thumbnail source={game[`team${side}Logo`]} style={AppStyles.mediumAvatarBorder} />
      <Text white center numberOfLines={2}>
        {game[`team${side}Name`]}
      </Text>
    </View>
  );
  const score = (side: Side) => (
    <H1 style={{ color: winners.includes(side) ? AppColors.brand.warning : '#fff' }}>
      {game[`team${side}Score`] || '0'}
    </H1>
  );
  return (
    <View style={[styles.board, { backgroundColor: AppColors.brand.primary }]}>
      {team(1)}
      <View style={styles.score}>
        {score(1)}
        <H1 style={{ color: '#fff' }}>:</H1>
        {score(2)}
      </View>
      {team(2)}
    </View>
  );
}

const styles = StyleSheet.create({
  board: { flexDirection: 'row', alignItems: 'center', paddingTop: 6, paddingBottom: 18, paddingHorizontal: 10 },
  team: { flex: 1, alignItems: 'center', gap: 6 },
  score: { flexDirection: 'row', gap: 8 },
});
