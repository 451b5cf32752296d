import { ENTITY_TYPE } from '@/core/AppConstants';
import { notSaved } from '@/core/api/ApiError';
import type { OnFailure, OnSuccess } from '@/core/api/ApiService';
import { defineSlice, emptySlice, operation, query, type SliceState } from '@/core/store/slice';
import { lowerCaseKeys, withoutEmptyScores } from '../event/picks';
import type { EventTeam, EventTeamResult, Id, Picks } from '../event/records';
import { EditSportEventResultService, type ResultVm } from '../event/service';
import { changeTeams } from '../event/teams';

/** What was entered on this page, and nothing that was loaded. */
interface Entries {
  /** The results of teams, by `storageKeyOf`. */
  teamResults: Record<string, EventTeamResult>;
  pickemWinnerDic: Picks;
}

interface EditResultState extends SliceState<ResultVm> {
  screenState: Entries;
}

const placeOf = (teamId: Id, startId?: Id) => `${startId} ${teamId}`;

/** What the server holds, with what was entered here laid over it. */
export const withEntries = (vm: ResultVm, { teamResults, pickemWinnerDic }: Entries): ResultVm => ({
  ...changeTeams(vm, (team: EventTeam, startId) => ({
    ...team,
    // Where all teams stand in one list, that is the one shown.
    teamResult: teamResults[placeOf(team.teamId, startId)] ?? teamResults[placeOf(team.teamId)] ?? team.teamResult,
  })),
  pickEmGameGroupsWinnerDic: { ...lowerCaseKeys(vm.pickEmGameGroupsWinnerDic), ...pickemWinnerDic },
});

/** Others may have entered results since the page was opened: theirs stay. */
const save = (leagueId: Id, sportEventId: Id, entries: Entries, onSuccess: OnSuccess, onFailure: OnFailure) =>
  EditSportEventResultService.loadScreenView(
    leagueId,
    ENTITY_TYPE.LEAGUE,
    sportEventId,
    ({ enterResultVm }) => {
      const { isPickEmSport, pickEmGameGroupsWinnerDic, ...vm } = withEntries(enterResultVm, entries);
      const { eventTeamList, staggeredStartTimes } = vm;
      const result = { leagueId, sportEventId, eventTeamList, staggeredStartTimes };
      const pickEmGameWinner = withoutEmptyScores(pickEmGameGroupsWinnerDic!);
      const request = isPickEmSport ? { ...result, pickEmGameWinner } : result;
      EditSportEventResultService.saveResult(request, onSuccess, onFailure);
    },
    notSaved(onFailure),
  );

const KEY = 'screens.league.editSportEventResult';
const initialState: EditResultState = {
  ...emptySlice<ResultVm>(),
  screenState: { teamResults: {}, pickemWinnerDic: {} },
};

export const editResult = defineSlice(
  KEY,
  initialState,
  {
    loadScreenView: query(EditSportEventResultService.loadScreenView, {
      done: (state: EditResultState, { data }) => ({ ...state, viewModel: data.enterResultVm }),
    }),
    saveSportEventResult: operation(save, {}),
  },
  {
    [`${KEY}.changeTeamResult`]: ({ screenState, ...state }, { place, teamResult }) => ({
      ...state,
      screenState: { ...screenState, teamResults: { ...screenState.teamResults, [place]: teamResult } },
    }),
    [`${KEY}.changeWinner`]: ({ screenState, ...state }, { key, value }) => ({
      ...state,
      screenState: { ...screenState, pickemWinnerDic: { ...screenState.pickemWinnerDic, [key]: value } },
    }),
  },
);

/** Where teams start one after the other, a result belongs to a start. */
export const changeTeamResult = (teamId: Id, startId: Id | undefined, teamResult: EventTeamResult) => ({
  type: `${KEY}.changeTeamResult`,
  place: placeOf(teamId, startId),
  teamResult,
});
/** Of a game, or a score of the tiebreaker. */
export const changeWinner = (key: string, value: string) => ({ type: `${KEY}.changeWinner`, key, value });
