import type { OnFailure, OnSuccess } from '@/core/api/ApiService';
import { loading, operation, type SliceState } from '@/core/store/slice';
import { type GameId, type GameType, isSameGame, type NamedGame } from '@/offline/gameKeys';
import type { GameEditScoreVm } from '@/offline/gameRecord';
import { gameArrived, waitingCallsChanged } from '@/offline/news';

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

const isShown = ({ viewModel }: GameState, game: NamedGame) => !!viewModel && isSameGame(viewModel, game);

/** What others have made of the game meanwhile, and what has become of its waiting edits. */
export const gameNews = (shown = (game: GameEditScoreVm) => game) => ({
  ...gameArrived.heard((state: GameState, game) =>
    isShown(state, game) ? { ...state, viewModel: shown(game) } : state,
  ),
  // The notice of a refused edit is drawn anew.
  ...waitingCallsChanged.heard((state: GameState, game) => (isShown(state, game) ? { ...state } : state)),
});
