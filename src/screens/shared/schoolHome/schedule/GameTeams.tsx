import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Badge, Text, Thumbnail } from '@/ui/kit';
import { AppColors, AppStyles } from '@/ui/styles';
import { SidedName } from '../../SidedName';
import { type ScheduleGameRow, winnerOf } from './records';
import { TeamMark } from './TeamMark';

interface GameTeamsProps {
  game: ScheduleGameRow;
  /** The texts for the home team and its guest, such as "(H)" and "(A)". They replace the teams' colors. */
  sides?: [home: string, away: string];
}

/** The two teams of a game with their results, one above the other. The winner is marked. */
export function GameTeams({ game, sides }: GameTeamsProps) {
  const winner = winnerOf(game);
  return (
    <View style={styles.teams}>
      <TeamLine
        name={game.team1Name}
        side={sides?.[0]}
        mark={!sides && <TeamMark color={game.team1Color} pattern={game.team1ColorPattern} />}
        logo={game.team1Logo}
        result={game.team1Result}
        hasWon={winner === 1}
      />
      <TeamLine
        name={game.team2Name}
        side={sides?.[1]}
        mark={!sides && <TeamMark color={game.team2Color} pattern={game.team2ColorPattern} />}
        logo={game.team2Logo}
        result={game.team2Result}
        hasWon={winner === 2}
      />
    </View>
  );
}

interface TeamLineProps {
  name: string;
  side?: string;
  mark: ReactNode;
  logo?: string;
  result: string;
  hasWon: boolean;
}

const TeamLine = ({ name, side, mark, logo, result, hasWon }: TeamLineProps) => (
  <View style={styles.team}>
    {mark}
    <Thumbnail source={logo} style={AppStyles.smallAvatarBorder} />
    <SidedName numberOfLines={1} name={name} side={side} style={styles.name} />
    {/* The two results line up, although only the winner has a mark. */}
    <Text muted={!hasWon} style={hasWon ? styles.won : styles.result}>
      {result}
    </Text>
    {hasWon && <Badge triangle center />}
  </View>
);

const styles = StyleSheet.create({
  teams: { flex: 4 },
  team: { flexDirection: 'row', alignItems: 'center', height: 40 },
  name: { flex: 1, marginHorizontal: 8 },
  won: { color: AppColors.brand.webWin, fontWeight: '600' },
  result: { paddingRight: 12 },
});
