import type { OnFailure, OnSuccess } from '@/core/api/ApiService';
import { commonView } from '@/core/commonView';
import { defineSlice, emptySlice, operation, query, type SliceState } from '@/core/store/slice';
import { t } from '@/i18n';
import { pendingCallsChanged } from '@/offline/broadcasts';
import { type GameId, type GameType, isSameGame } from '@/offline/gameKeys';
import { OfflineStorageService } from '@/offline/OfflineStorageService';
import { readLatest } from '@/offline/offlineData';
import { reportProblem } from '@/offline/reportProblem';
import type { OfflineGameRecord } from '@/offline/storedRecords';

type GameHomeState = SliceState<OfflineGameRecord>;

const loadOfflineGame = (
  gameId: GameId,
  gameType: GameType,
  onSuccess: OnSuccess<OfflineGameRecord>,
  onFailure: OnFailure,
) =>
  void readLatest({ gameId, gameType }).then(() => {
    const record = OfflineStorageService.getGame(gameId, gameType);
    if (record) onSuccess(record);
    else onFailure({ code: 1, message: t('screens.game.gameOfflineProcessor.noOfflineData') });
  });

export const offlineGameHome = defineSlice(
  'screens.offline.offlineGameHome',
  emptySlice() as GameHomeState,
  {
    loadScreenView: commonView(),
    loadOfflineGame: query(loadOfflineGame, {
      done: (state, { data }) => ({ ...state, viewModel: data }),
    }),
    reportOfflineProblem: operation(reportProblem),
  },
  {
    // The user has edited the game on a page above this one, or the server has received an edit.
    ...pendingCallsChanged.handler((state: GameHomeState, game) =>
      state.viewModel && isSameGame(state.viewModel.data, game)
        ? { ...state, viewModel: OfflineStorageService.getGame(game.gameId, game.gameType) }
        : state,
    ),
  },
);
