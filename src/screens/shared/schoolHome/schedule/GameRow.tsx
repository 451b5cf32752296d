import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { type TextKey, t } from '@/i18n';
import { Pressed, Text } from '@/ui/kit';
import { GameTeams } from './GameTeams';
import { PlaceLine } from './PlaceLine';
import type { ScheduleGameRow } from './records';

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
          <GameTeams game={game} />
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

const styles = StyleSheet.create({
  row: { backgroundColor: '#fff', paddingHorizontal: 10, paddingBottom: 8, marginBottom: 6 },
  league: { flexDirection: 'row', paddingVertical: 6, borderBottomWidth: 1, borderBottomColor: '#eceef0' },
  game: { flexDirection: 'row', alignItems: 'center', paddingTop: 6 },
  state: { flex: 1, minWidth: 74, alignItems: 'center', gap: 4 },
});
