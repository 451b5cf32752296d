import type { OnFailure, OnSuccess } from '@/core/api/ApiService';
import { commonView } from '@/core/commonView';
import { defineSlice, emptySlice, loading, operation, type SliceState } from '@/core/store/slice';
import { GAME_PENDING_TASK_COUNT_CHANGE, type GameId, type GameType, gameKey } from '@/offline/gameKeys';
import { type OfflineGameRecord, OfflineStorageService } from '@/offline/OfflineStorageService';
import { upToDate } from '@/offline/offlineData';

type GameListState = SliceState<OfflineGameRecord[]>;

const KEY = 'screens.offline.offlineGameList';
const NEED_REFRESH_GAME_LIST = `${KEY}.needRefreshGameList`;

const loadOfflineGameList = (onSuccess: OnSuccess<OfflineGameRecord[]>, _onFailure: OnFailure) =>
  void upToDate().then(() => onSuccess(OfflineStorageService.getGameList()));

const readAgain = (state: GameListState): GameListState => ({
  ...state,
  viewModel: OfflineStorageService.getGameList(),
});

/** Each tap on the live score sheet comes by here: the other games stay as they are. */
const readGameAgain = (state: GameListState, { data }: { data: { gameId: GameId; gameType: GameType } }) => {
  const changed = OfflineStorageService.getGame(data.gameId, data.gameType);
  const isChanged = ({ data: game }: OfflineGameRecord) =>
    gameKey(game.gameId, game.gameType) === gameKey(data.gameId, data.gameType);
  const viewModel = state.viewModel?.map(record => (changed && isChanged(record) ? changed : record)) ?? null;
  return { ...state, viewModel };
};

export const offlineGameList = defineSlice(
  KEY,
  emptySlice() as GameListState,
  {
    loadScreenView: commonView(),
    loadOfflineGameList: loading(loadOfflineGameList, {
      plain: true,
      done: (state: GameListState, { data }) => ({ ...state, viewModel: data }),
    }),
    reportOfflineProblem: operation(OfflineStorageService.reportProblem),
  },
  { [GAME_PENDING_TASK_COUNT_CHANGE]: readGameAgain, [NEED_REFRESH_GAME_LIST]: readAgain },
);

/** Other games are stored now than the list shows. */
export const informOfflineGameListRefresh = () => ({ type: NEED_REFRESH_GAME_LIST });
