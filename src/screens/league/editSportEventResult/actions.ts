import { defineSlice, emptySlice, loading, operation, type SliceState } from '@/core/store/slice';
import { lowerCaseKeys } from '../event/picks';
import type { EventTeam, EventTeamResult, Id, Picks } from '../event/records';
import { EditSportEventResultService, type ResultVm } from '../event/service';
import { changeTeams } from '../event/teams';

interface EditResultState extends SliceState<ResultVm> {
  screenState: { pickemWinnerDic: Picks };
}

const KEY = 'screens.league.editSportEventResult';
const initialState: EditResultState = { ...emptySlice<ResultVm>(), screenState: { pickemWinnerDic: {} } };

const args = (vo: object) => ({ vo });

export const editResult = defineSlice(
  KEY,
  initialState,
  {
    loadScreenView: loading(EditSportEventResultService.loadScreenView, {
      args: (entityId, entityType, sportEventId) => ({ entityId, entityType, sportEventId }),
      done: (state: EditResultState, { data: { enterResultVm } }) => ({
        ...state,
        viewModel: enterResultVm,
        screenState: { pickemWinnerDic: lowerCaseKeys(enterResultVm.pickEmGameGroupsWinnerDic) },
      }),
    }),
    saveSportEventResult: operation(EditSportEventResultService.saveResult, { args }),
  },
  {
    [`${KEY}.changeTeamResult`]: (state, { teamId, newData }) => ({
      ...state,
      viewModel:
        state.viewModel &&
        changeTeams(state.viewModel, (team: EventTeam) =>
          team.teamId === teamId ? { ...team, teamResult: { ...team.teamResult, ...newData } } : team,
        ),
    }),
    [`${KEY}.changeScreenState`]: (state, { data }) => ({ ...state, screenState: { ...state.screenState, ...data } }),
  },
);

export const changeTeamResult = (teamId: Id, newData: Partial<EventTeamResult>) => ({
  type: `${KEY}.changeTeamResult`,
  teamId,
  newData,
});
export const changeScreenState = (data: EditResultState['screenState']) => ({
  type: `${KEY}.changeScreenState`,
  data,
});
