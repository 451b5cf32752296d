import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { Pressable, Text, ThemeVariables } from '@/ui/kit';
import { GameTeams } from './GameTeams';
import { PlaceLine } from './PlaceLine';
import type { ScheduleGameRow } from './records';

/** The keys of a schedule's texts. The schedule of a league has its own. */
export type ScheduleTexts = 'screens.intramural.views.schedule' | 'screens.league.views.schedule';

/** The keys of the texts for `game.status`. */
const STATUSES = ['notStart', 'playing', 'final', 'cancelled'] as const;

interface GameRowProps {
  game: ScheduleGameRow;
  /** By default, the row opens the game's page. */
  onPress?: () => void;
  /** Shown to the right of the league's name. */
  mark?: ReactNode;
  texts?: ScheduleTexts;
}

/** A game with its two teams, its time and its status. */
export const GameRow = memo(({ game, onPress, mark, texts = 'screens.intramural.views.schedule' }: GameRowProps) => {
  const { gameId, gameType, team1Name, team2Name, sportName, leagueName } = game;
  const status = STATUSES[game.status];
  return (
    <View style={styles.row}>
      <Pressable
        containsButtons={!!mark}
        areaLabel={t('components.frame.view', { name: `${team1Name} – ${team2Name}` })}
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
            {status && (
              <Text xs center>
                {t(`${texts}.${status}`)}
              </Text>
            )}
          </View>
        </View>
      </Pressable>
      <PlaceLine {...game} />
    </View>
  );
});

const styles = StyleSheet.create({
  row: { backgroundColor: '#fff', paddingHorizontal: 10, paddingBottom: 8, marginBottom: 6 },
  league: {
    flexDirection: 'row',
    paddingVertical: 6,
    borderBottomWidth: 1,
    borderBottomColor: ThemeVariables.listBorderColor,
  },
  game: { flexDirection: 'row', alignItems: 'center', paddingTop: 6 },
  state: { flex: 1, minWidth: 74, alignItems: 'center', gap: 4 },
});
