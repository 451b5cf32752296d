import type { OnFailure, OnSuccess } from '@/core/api/ApiService';
import { commonView } from '@/core/commonView';
import { defineSlice, emptySlice, loading, operation, type SliceState } from '@/core/store/slice';
import { t } from '@/i18n';
import { GAME_PENDING_TASK_COUNT_CHANGE, type GameId, type GameType } from '@/offline/gameKeys';
import { type OfflineGameRecord, OfflineStorageService } from '@/offline/OfflineStorageService';
import { upToDate } from '@/offline/offlineData';

type GameHomeState = SliceState<OfflineGameRecord>;

const loadOfflineGame = (
  gameId: GameId,
  gameType: GameType,
  onSuccess: OnSuccess<OfflineGameRecord>,
  onFailure: OnFailure,
) =>
  void upToDate().then(() => {
    const record = OfflineStorageService.getGame(gameId, gameType);
    if (record) onSuccess(record);
    else onFailure({ code: 1, message: t('screens.game.gameOfflineProcessor.noOfflineData') });
  });

export const offlineGameHome = defineSlice(
  'screens.offline.offlineGameHome',
  emptySlice() as GameHomeState,
  {
    loadScreenView: commonView(),
    loadOfflineGame: loading(loadOfflineGame, {
      plain: true,
      args: (gameId, gameType) => ({ gameId, gameType }),
      done: (state: GameHomeState, { data }) => ({ ...state, viewModel: data }),
    }),
    reportOfflineProblem: operation(OfflineStorageService.reportProblem),
  },
  {
    // The game was edited on a page above this one, or the server has heard of an edit.
    [GAME_PENDING_TASK_COUNT_CHANGE]: state => {
      const game = state.viewModel?.data;
      return game ? { ...state, viewModel: OfflineStorageService.getGame(game.gameId, game.gameType) } : state;
    },
  },
  {
    isAbout: ({ viewModel }, { data }: any) =>
      data?.gameId === undefined ? undefined : String(viewModel?.data.gameId) === String(data.gameId),
  },
);
