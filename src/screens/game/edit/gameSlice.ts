import type { OnFailure, OnSuccess } from '@/core/api/ApiService';
import { defineSlice, emptySlice, operation, query, type SliceState } from '@/core/store/slice';
import { isEqual } from '@/core/utils';
import { gameUpdated, pendingCallsChanged } from '@/offline/broadcasts';
import { type GameId, type GameRef, type GameType, isSameGame } from '@/offline/gameKeys';
import type { GameEditScoreVm } from '@/offline/gameRecord';
import { ManageRostersService } from '@/offline/gameServices';

/** Every page that edits a game shows the whole game as it stands on this device. */
export type GameState = SliceState<GameEditScoreVm>;

export const gameLoad = <View>(
  load: (gameId: GameId, gameType: GameType, onSuccess: OnSuccess<View>, onFailure: OnFailure) => void,
  gameOf: (view: View) => GameEditScoreVm,
) =>
  query(load, {
    done: (state: GameState, { data }) => ({ ...state, viewModel: gameOf(data) }),
  });

/** An edit answers with the game as it stands after it. */
export const gameEdit = <Request>(
  edit: (request: Request, onSuccess: OnSuccess<GameEditScoreVm>, onFailure: OnFailure) => void,
) =>
  operation(edit, {
    done: (state: GameState, { data }) => ({ ...state, viewModel: data }),
  });

const isShown = ({ viewModel }: GameState, game: GameRef) => !!viewModel && isSameGame(viewModel, game);

/** What others have made of the game meanwhile, and what has become of its waiting edits. */
export const gameNews = (shown = (game: GameEditScoreVm) => game) => ({
  ...gameUpdated.handler((state: GameState, game) => {
    if (!isShown(state, game)) return state;
    const viewModel = shown(game);
    // Most answers tell nothing new, and the page is large.
    return isEqual(viewModel, state.viewModel) ? state : { ...state, viewModel };
  }),
  // The notice of a refused edit is drawn anew.
  ...pendingCallsChanged.handler((state: GameState, game) => (isShown(state, game) ? { ...state } : state)),
});

/** For a page that shows the game and leads on to what can be edited. */
export const shownGame = (key: string) =>
  defineSlice(
    key,
    emptySlice() as GameState,
    { loadScreenView: gameLoad(ManageRostersService.loadScreenView, view => view.editGameScoreVm) },
    gameNews(),
  );
