import { lightenForDarkBackground } from '@/core/utils/colors';
import { Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { winnerOf } from '../shared/schoolHome/schedule/records';
import type { GameInfo } from './records';

/** Both teams' results. The winner's has another color. */
export function GameScore({ info, size }: { info: GameInfo; size: number }) {
  const winner = winnerOf(info);
  const colorOf = (side: 1 | 2) =>
    winner === side ? lightenForDarkBackground(AppColors.brand.secondary) : AppColors.cardBackground;
  return (
    <Text white center numberOfLines={1} style={{ fontSize: size, fontWeight: '700' }}>
      <Text style={{ fontSize: size, color: colorOf(1) }}>{info.team1Result}</Text>
      {' : '}
      <Text style={{ fontSize: size, color: colorOf(2) }}>{info.team2Result}</Text>
    </Text>
  );
}
