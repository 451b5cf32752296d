import { defineSlice, emptySlice } from '@/core/store/slice';
import { GameEditAttendanceService as service } from '@/offline/gameServices';
import { type GameEditorState, gameEdit, gameLoad, gameUpdateHandlers } from '../gameSlice';

export const editAttendance = defineSlice(
  'screens.game.editAttendance',
  emptySlice() as GameEditorState,
  {
    loadScreenView: gameLoad(service.loadScreenView, view => view.editAttendanceVm.gameEditScoreVm),
    updateTeamMembersAttendance: gameEdit(service.updateTeamMembersAttendance),
  },
  gameUpdateHandlers(),
);
