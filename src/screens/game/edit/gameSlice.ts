import type { OnFailure, OnSuccess } from '@/core/api/ApiService';
import { loading, operation, type SliceState } from '@/core/store/slice';
import { type GameId, type GameType, isSameGame } from '@/offline/gameKeys';
import type { GameEditScoreVm } from '@/offline/gameRecord';
import { gameArrived } from '@/offline/news';

/** Every page that edits a game shows the whole game as it stands on this device. */
export type GameState = SliceState<GameEditScoreVm>;

export const gameLoad = <View>(
  load: (gameId: GameId, gameType: GameType, onSuccess: OnSuccess<View>, onFailure: OnFailure) => void,
  gameOf: (view: View) => GameEditScoreVm,
) =>
  loading(load, {
    args: (gameId, gameType) => ({ gameId, gameType }),
    done: (state: GameState, { data }) => ({ ...state, viewModel: gameOf(data) }),
  });

/** An edit answers with the game as it stands after it. */
export const gameEdit = <Request>(
  edit: (request: Request, onSuccess: OnSuccess<GameEditScoreVm>, onFailure: OnFailure) => void,
) =>
  operation(edit, {
    args: (inVO: Request) => ({ inVO }),
    done: (state: GameState, { data }) => ({ ...state, viewModel: data }),
  });

/** What others have made of the game meanwhile. */
export const gameNews = (shown = (game: GameEditScoreVm) => game) =>
  gameArrived.heard((state: GameState, game) =>
    state.viewModel && isSameGame(state.viewModel, game) ? { ...state, viewModel: shown(game) } : state,
  );
