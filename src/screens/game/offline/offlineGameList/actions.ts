import type { OnFailure, OnSuccess } from '@/core/api/ApiService';
import { commonView } from '@/core/commonView';
import { defineSlice, emptySlice, operation, query, type SliceState } from '@/core/store/slice';
import { pendingCallsChanged } from '@/offline/broadcasts';
import { type GameRef, isSameGame } from '@/offline/gameKeys';
import { OfflineStorageService } from '@/offline/OfflineStorageService';
import { readAllLatest } from '@/offline/offlineData';
import { reportProblem } from '@/offline/reportProblem';
import type { OfflineGameRecord } from '@/offline/storedRecords';

type GameListState = SliceState<OfflineGameRecord[]>;

const loadOfflineGameList = (onSuccess: OnSuccess<OfflineGameRecord[]>, _onFailure: OnFailure) =>
  void readAllLatest().then(() => onSuccess(OfflineStorageService.getGameList()));

/** Reads only the changed game, because this runs after each tap on the live score sheet. */
const readGameAgain = (state: GameListState, game: GameRef): GameListState => {
  const changed = OfflineStorageService.getGame(game.gameId, game.gameType);
  const viewModel =
    state.viewModel?.map(record => (changed && isSameGame(record.data, game) ? changed : record)) ?? null;
  return { ...state, viewModel };
};

export const offlineGameList = defineSlice(
  'screens.offline.offlineGameList',
  emptySlice() as GameListState,
  {
    loadScreenView: commonView(),
    loadOfflineGameList: query(loadOfflineGameList, {
      done: (state, { data }) => ({ ...state, viewModel: data }),
    }),
    reportOfflineProblem: operation(reportProblem),
  },
  pendingCallsChanged.handler(readGameAgain),
);
