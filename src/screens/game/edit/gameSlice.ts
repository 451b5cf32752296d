import type { OnFailure, OnSuccess } from '@/core/api/ApiService';
import { defineSlice, emptySlice, operation, query, type SliceState } from '@/core/store/slice';
import { isEqual } from '@/core/utils';
import { gameUpdated, pendingCallsChanged } from '@/offline/broadcasts';
import { type GameId, type GameRef, type GameType, isSameGame } from '@/offline/gameKeys';
import type { GameEditScoreVm } from '@/offline/gameRecord';
import { ManageRostersService } from '@/offline/gameServices';

/** The state of each page that edits a game: the whole game, as it is on this device. */
export type GameEditorState = SliceState<GameEditScoreVm>;

export const gameLoad = <View>(
  load: (gameId: GameId, gameType: GameType, onSuccess: OnSuccess<View>, onFailure: OnFailure) => void,
  gameOf: (view: View) => GameEditScoreVm,
) =>
  query(load, {
    done: (state: GameEditorState, { data }) => ({ ...state, viewModel: gameOf(data) }),
  });

/** An edit returns the game with the edit applied. */
export const gameEdit = <Request>(
  edit: (request: Request, onSuccess: OnSuccess<GameEditScoreVm>, onFailure: OnFailure) => void,
) =>
  operation(edit, {
    done: (state: GameEditorState, { data }) => ({ ...state, viewModel: data }),
  });

const isShown = ({ viewModel }: GameEditorState, game: GameRef) => !!viewModel && isSameGame(viewModel, game);

/** Updates the page when a newer version of the game has loaded, and when its pending edits change. */
export const gameUpdateHandlers = (prepare = (game: GameEditScoreVm) => game) => ({
  ...gameUpdated.handler((state: GameEditorState, game) => {
    if (!isShown(state, game)) return state;
    const viewModel = prepare(game);
    // Most replies change nothing, and it takes long to render the page.
    return isEqual(viewModel, state.viewModel) ? state : { ...state, viewModel };
  }),
  // Renders the page again, because its notice of a refused edit may have changed.
  ...pendingCallsChanged.handler((state: GameEditorState, game) => (isShown(state, game) ? { ...state } : state)),
});

/** For pages that only show the game, and open its editors. */
export const gameMenuSlice = (key: string) =>
  defineSlice(
    key,
    emptySlice() as GameEditorState,
    { loadScreenView: gameLoad(ManageRostersService.loadScreenView, view => view.editGameScoreVm) },
    gameUpdateHandlers(),
  );
