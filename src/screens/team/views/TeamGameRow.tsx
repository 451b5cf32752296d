import { StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import type { InGame, RouteWith } from '@/core/navigation/pageParams';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { Pressable, Text, ThemeVariables } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { GameTeams } from '../../shared/schoolHome/schedule/GameTeams';
import type { TeamGame as Game } from '../records';

const { app } = Routes;
const TEXTS = 'screens.team.views.home';

/** One of the team's games. If the user can report or answer the score, the result is a link to that page. */
export function TeamGameRow({ game }: { game: Game }) {
  const { gameId, gameType, team1Name, team2Name, startTime, gameScoreAction, gameResultStr } = game;
  const open = (route: RouteWith<InGame>) => () => NavigationService.navigateToPage(route, { gameId, gameType });
  return (
    <Pressable
      containsButtons={gameScoreAction !== 0}
      areaLabel={t('components.frame.view', { name: `${team1Name} – ${team2Name}` })}
      onPress={open(app.game.self)}
      style={styles.row}
    >
      <GameTeams game={game} sides={[t(`${TEXTS}.home`), t(`${TEXTS}.away`)]} />
      <View style={styles.state}>
        <Text muted center>
          {startTime}
        </Text>
        {gameScoreAction === 0 ? (
          <Text xs center>
            {gameResultStr}
          </Text>
        ) : (
          <Pressable role="link" onPress={open(app.game.reportScore)} style={styles.link}>
            <Text xs center style={{ color: AppColors.brand.primary }}>
              {gameResultStr}
            </Text>
          </Pressable>
        )}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 10,
    paddingVertical: 6,
    borderBottomWidth: 1,
    borderBottomColor: ThemeVariables.listBorderColor,
    backgroundColor: '#fff',
  },
  state: { flex: 1, minWidth: 74, gap: 4 },
  link: { minHeight: 44, justifyContent: 'center' },
});
