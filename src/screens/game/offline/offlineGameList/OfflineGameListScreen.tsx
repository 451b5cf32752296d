import { ENTITY_TYPE } from '@/core/AppConstants';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers } from '@/core/store/slice';
import { t } from '@/i18n';
import { BackgroundTaskService } from '@/offline/BackgroundTaskService';
import type { GameEditScoreVm } from '@/offline/gameRecord';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { PagedList } from '@/ui/components/lists/PagedList';
import { Button } from '@/ui/kit';
import { explainPendingChanges, reportHandlers } from '../pendingChanges';
import { offlineGameList } from './actions';
import { StoredGameRow } from './StoredGameRow';
import { type GameListEntry, groupByDay } from './sections';

const { actions } = offlineGameList;
const { app } = Routes;
const TEXTS = 'screens.offline.offlineGameList';

/** The games that are stored on this device, day by day. */
class OfflineGameList extends AuthorizedScreen<typeof offlineGameList, { isConnected?: boolean }> {
  readonly routeName = app.offlineGameList;
  actionHandlers = createHandlers(offlineGameList, { reportOfflineProblem: reportHandlers(TEXTS) });

  componentDidMount() {
    super.componentDidMount();
    if (!this.hasAccess()) return;
    if (this.props.isConnected) this.dispatch(actions.loadScreenViewAsync('', ENTITY_TYPE.MEMBER));
  }

  load = () => this.dispatch(actions.loadOfflineGameListAsync());

  private explain = ({ gameId, gameType, schoolId }: GameEditScoreVm) =>
    explainPendingChanges(TEXTS, this.props.isConnected, () =>
      this.dispatch(actions.reportOfflineProblemAsync(gameId, gameType, schoolId)),
    );

  private renderEntry = ({ item }: { item: GameListEntry }) => {
    if ('text' in item) return <ListHeader text={item.text} />;
    const { game } = item;
    const hasPendingEdits = BackgroundTaskService.countOfGame(game.gameId, game.gameType) > 0;
    return <StoredGameRow game={game} hasPendingEdits={hasPendingEdits} onExplain={this.explain} />;
  };

  render() {
    const { localState, isConnected } = this.props;
    const games = localState.viewModel;
    return (
      <ScreenFrame title={t(`${TEXTS}.title`)} onBack={this.goBack} loading={this.progress('loadOfflineGameList')}>
        {games?.length === 0 && (
          <EmptyState text={t(`${TEXTS}.noData`)}>
            {isConnected && (
              <Button warning onPress={() => NavigationService.navigateToPage(app.offlineDownloadGame)}>
                {t(`${TEXTS}.goDownloadPage`)}
              </Button>
            )}
          </EmptyState>
        )}
        {games?.length ? (
          <PagedList data={groupByDay(games)} keyExtractor={({ key }) => key} renderItem={this.renderEntry} />
        ) : null}
      </ScreenFrame>
    );
  }
}

export const OfflineGameListScreen = connectScreen(offlineGameList, OfflineGameList, ({ isConnected }) => ({
  isConnected,
}));
