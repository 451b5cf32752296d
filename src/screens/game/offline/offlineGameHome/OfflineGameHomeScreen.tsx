import { StyleSheet, View } from 'react-native';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers } from '@/core/store/slice';
import { t } from '@/i18n';
import { BackgroundTaskService } from '@/offline/BackgroundTaskService';
import type { GameEditScoreVm } from '@/offline/gameRecord';
import { MenuCard } from '@/ui/components/lists/MenuCard';
import { GameEditPage } from '../../edit/GameEditPage';
import { explainPendingChanges, pendingButton, reportHandlers } from '../pendingChanges';
import { offlineGameHome } from './actions';

const { actions } = offlineGameHome;
const { app } = Routes;
const TEXTS = 'screens.offline.offlineGameHome';

/** The menu of a game that is stored on this device. It opens the game's editors and check-in pages. */
class OfflineGameHome extends AuthorizedScreen<typeof offlineGameHome, { isConnected?: boolean }> {
  readonly routeName = app.offlineGameHome;
  actionHandlers = createHandlers(offlineGameHome, { reportOfflineProblem: reportHandlers(TEXTS) });

  componentDidMount() {
    super.componentDidMount();
    if (!this.hasAccess()) return;
    if (this.props.isConnected) this.dispatch(actions.loadScreenViewAsync('', ENTITY_TYPE.MEMBER));
  }

  load = () => {
    const { gameId, gameType } = this.navParams;
    this.dispatch(actions.loadOfflineGameAsync(gameId, gameType));
  };

  private explain = () => {
    const { gameId, gameType, networkId } = this.navParams;
    explainPendingChanges(TEXTS, this.props.isConnected, () =>
      this.dispatch(actions.reportOfflineProblemAsync(gameId, gameType, networkId)),
    );
  };

  private renderMenu({ team1Name, team2Name, useJerseyNumbers, enableSwipeCard }: GameEditScoreVm) {
    const { gameId, gameType, networkId } = this.navParams;
    const game = { gameId, gameType };
    const ofSchool = { ...game, networkId };
    const title = `${team1Name} ${t(`${TEXTS}.vs`)} ${team2Name}`;
    return (
      <View style={styles.menu}>
        <MenuCard
          icon="create"
          title={t(`${TEXTS}.liveScoreSheet`)}
          note={t(`${TEXTS}.liveScoreSheetTip`)}
          onPress={() => NavigationService.navigateToPage(app.liveScoreSheet, ofSchool)}
        />
        <MenuCard
          icon="list-outline"
          title={t(`${TEXTS}.editScore`)}
          note={t(`${TEXTS}.editScoreTip`)}
          onPress={() => NavigationService.navigateToPage(app.editGameScore, ofSchool)}
        />
        <MenuCard
          icon="star"
          title={t(`${TEXTS}.EditAttendance`)}
          note={t(`${TEXTS}.EditAttendanceTips`)}
          onPress={() => NavigationService.navigateToPage(app.game.editAttendance, game)}
        />
        <MenuCard
          icon="newspaper-sharp"
          title={t(`${TEXTS}.EditStats`)}
          note={t(`${TEXTS}.EditStatsTips`)}
          onPress={() => NavigationService.navigateToPage(app.game.editStats, ofSchool)}
        />
        {useJerseyNumbers && (
          <MenuCard
            icon="shirt"
            title={t(`${TEXTS}.JerseyNumber`)}
            note={t(`${TEXTS}.JerseyNumberTips`)}
            onPress={() => NavigationService.navigateToPage(app.game.editJerseyNumber, ofSchool)}
          />
        )}
        {enableSwipeCard && (
          <MenuCard
            icon="card"
            title={t(`${TEXTS}.swipeCardCheckIn`)}
            note={t(`${TEXTS}.swipeCardCheckInTip`)}
            onPress={() => NavigationService.navigateToPage(app.game.swipeCardCheckIn, { ...game, title })}
          />
        )}
        <MenuCard
          icon="scan-sharp"
          title={t(`${TEXTS}.scanCheckIn`)}
          note={t(`${TEXTS}.scanCheckInTip`)}
          onPress={() => NavigationService.navigateToPage(app.game.scanCheckIn, { ...game, title })}
        />
      </View>
    );
  }

  render() {
    const game = this.props.localState.viewModel?.data ?? null;
    const hasPending = game && BackgroundTaskService.countOfGame(game.gameId, game.gameType) > 0;
    return (
      <GameEditPage
        game={game}
        loading={this.progress('loadOfflineGame')}
        onRetry={this.load}
        onBack={this.goBack}
        right={hasPending ? [pendingButton(t(`${TEXTS}.thisGameHasPendingChange`), this.explain)] : []}
        footer={null}
      >
        {game && this.renderMenu(game)}
      </GameEditPage>
    );
  }
}

const styles = StyleSheet.create({ menu: { padding: 10, gap: 10 } });

export const OfflineGameHomeScreen = connectScreen(offlineGameHome, OfflineGameHome, ({ isConnected }) => ({
  isConnected,
}));
