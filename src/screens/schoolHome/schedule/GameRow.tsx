import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { type TextKey, t } from '@/i18n';
import { Badge, Pressed, Text, Thumbnail } from '@/ui/kit';
import { AppColors, AppStyles } from '@/ui/styles';
import { PlaceLine } from './PlaceLine';
import { type ScheduleGameRow, winnerOf } from './records';
import { TeamMark } from './TeamMark';

const STATUS_TEXTS: (TextKey | undefined)[] = [
  'screens.intramural.views.schedule.notStart',
  'screens.intramural.views.schedule.playing',
  'screens.intramural.views.schedule.final',
  'screens.intramural.views.schedule.cancelled',
];

interface GameRowProps {
  game: ScheduleGameRow;
  /** Without it the row opens the game's page. */
  onPress?: () => void;
  /** Stands at the end of the league's line. */
  mark?: ReactNode;
}

/** A game with its two teams, its time and how it stands. */
export const GameRow = memo(({ game, onPress, mark }: GameRowProps) => {
  const { gameId, gameType, sportName, leagueName } = game;
  const statusText = STATUS_TEXTS[game.status];
  const winner = winnerOf(game);
  return (
    <View style={styles.row}>
      <Pressed
        holdsButtons={!!mark}
        onPress={onPress ?? (() => NavigationService.navigateToPage(Routes.app.game.self, { gameId, gameType }))}
      >
        {sportName && (
          <View style={styles.league}>
            <Text note numberOfLines={1} style={{ flex: 1 }}>{`${sportName} / ${leagueName}`}</Text>
            {mark}
          </View>
        )}
        <View style={styles.game}>
          <View style={styles.teams}>
            <TeamLine
              name={game.team1Name}
              logo={game.team1Logo}
              color={game.team1Color}
              pattern={game.team1ColorPattern}
              result={game.team1Result}
              hasWon={winner === 1}
            />
            <TeamLine
              name={game.team2Name}
              logo={game.team2Logo}
              color={game.team2Color}
              pattern={game.team2ColorPattern}
              result={game.team2Result}
              hasWon={winner === 2}
            />
          </View>
          <View style={styles.state}>
            <Text muted center>
              {game.startTime}
            </Text>
            {statusText && (
              <Text xs center>
                {t(statusText)}
              </Text>
            )}
          </View>
        </View>
      </Pressed>
      <PlaceLine {...game} />
    </View>
  );
});

interface TeamLineProps {
  name: string;
  logo?: string;
  color?: string;
  pattern?: string;
  result: string;
  hasWon: boolean;
}

const TeamLine = ({ name, logo, color, pattern, result, hasWon }: TeamLineProps) => (
  <View style={styles.team}>
    <TeamMark color={color} pattern={pattern} />
    <Thumbnail source={logo} recyclingKey={logo} style={AppStyles.smallAvatarBorder} />
    <Text numberOfLines={1} style={styles.name}>
      {name}
    </Text>
    {/* The scores stay in line, with the winner's mark or without. */}
    <Text muted={!hasWon} style={hasWon ? styles.won : styles.result}>
      {result}
    </Text>
    {hasWon && <Badge triangle center />}
  </View>
);

const styles = StyleSheet.create({
  row: { backgroundColor: '#fff', paddingHorizontal: 10, paddingBottom: 8, marginBottom: 6 },
  league: { flexDirection: 'row', paddingVertical: 6, borderBottomWidth: 1, borderBottomColor: '#eceef0' },
  game: { flexDirection: 'row', alignItems: 'center', paddingTop: 6 },
  teams: { flex: 4 },
  team: { flexDirection: 'row', alignItems: 'center', height: 40 },
  name: { flex: 1, marginHorizontal: 8 },
  won: { color: AppColors.brand.webWin, fontWeight: '600' },
  result: { paddingRight: 12 },
  state: { flex: 1, minWidth: 74, alignItems: 'center', gap: 4 },
});
