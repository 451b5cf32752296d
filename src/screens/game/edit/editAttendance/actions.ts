import type { OnFailure, OnSuccess } from '@/core/api/ApiService';
import { defineSlice, emptySlice, loading } from '@/core/store/slice';
import type { GameId, GameType } from '@/offline/gameKeys';
import { type AttendanceView, GameEditAttendanceService as service } from '@/offline/gameServices';
import { type GameState, gameEdit } from '../gameSlice';

const load = (
  gameId: GameId,
  gameType: GameType,
  fromServer: boolean,
  onSuccess: OnSuccess<AttendanceView>,
  onFailure: OnFailure,
) => service[fromServer ? 'loadScreenViewFromServer' : 'loadScreenView'](gameId, gameType, onSuccess, onFailure);

export const editAttendance = defineSlice('screens.game.editAttendance', emptySlice() as GameState, {
  loadScreenView: loading(load, {
    args: (gameId, gameType) => ({ gameId, gameType }),
    done: (state: GameState, { data }) => ({ ...state, viewModel: data.editAttendanceVm.gameEditScoreVm }),
  }),
  updateTeamMembersAttendance: gameEdit(service.updateTeamMembersAttendance),
});
