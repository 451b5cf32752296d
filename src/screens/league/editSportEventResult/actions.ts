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
    saveSportEventResult: operation(EditSportEventResultService.saveResult, {
      args: vo => ({ vo }),
    }),
  },
  {
    [`${KEY}.changeTeamResult`]: (state, { teamId, startId, newData }) => ({
      ...state,
      viewModel:
        state.viewModel &&
        changeTeams(state.viewModel, (team: EventTeam, start) =>
          team.teamId === teamId && (startId === undefined || startId === start)
            ? { ...team, teamResult: { ...team.teamResult, ...newData } }
            : team,
        ),
    }),
    [`${KEY}.changeScreenState`]: (state, { data }) => ({ ...state, screenState: { ...state.screenState, ...data } }),
  },
);

/** Where teams start one after the other, a result belongs to a start. */
export const changeTeamResult = (teamId: Id, startId: Id | undefined, newData: Partial<EventTeamResult>) => ({
  type: `${KEY}.changeTeamResult`,
  teamId,
  startId,
  newData,
});
export const changeScreenState = (data: EditResultState['screenState']) => ({
  type: `${KEY}.changeScreenState`,
  data,
});
