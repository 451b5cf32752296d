import { View } from 'react-native';
import { type GameEditScoreVm, GameResult, type PeriodDetail, type Side } from '@/offline/gameRecord';
import { Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';

const WINNERS: Record<number, Side[]> = {
  [GameResult.TEAM1_WON]: [1],
  [GameResult.TEAM2_WON]: [2],
  [GameResult.BOTH_WON]: [1, 2],
};

/** The score; where periods decide, that of the period with the periods won beside it. */
export function TopScore({ game, period }: { game: GameEditScoreVm; period?: PeriodDetail }) {
  const hasOption = game.gameResultOptions?.some(({ value }) => String(value) === String(game.gameResult));
  const winners = (hasOption && WINNERS[Number(game.gameResult)]) || [];
  const score = (side: Side) => {
    const [own, ofPeriod] = [game[`team${side}Score`] || '0', game.isBestOfX && period];
    const color = winners.includes(side) ? AppColors.brand.warning : '#fff';
    return (
      <View style={{ flexDirection: side === 1 ? 'row' : 'row-reverse', alignItems: 'center', gap: 4 }}>
        <Text strong style={{ fontSize: 22, color }}>
          {ofPeriod ? ofPeriod[`team${side}Score`] || '0' : own}
        </Text>
        {ofPeriod && <Text style={{ color }}>{`(${own})`}</Text>}
      </View>
    );
  };
  return (
    <View style={{ flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 }}>
      {score(1)}
      <Text white>:</Text>
      {score(2)}
    </View>
  );
}
