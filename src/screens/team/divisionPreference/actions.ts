import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { commonView } from '@/core/commonView';
import { defineSlice, emptySlice, loading, operation, type SliceState } from '@/core/store/slice';
import type { DivisionOption } from '../DivisionRanking';

interface DivisionPreferenceVm {
  /** Every division that can be ranked. */
  divisionList?: DivisionOption[] | null;
  /** Those that are, the most wanted first. */
  divisionPreferenceList?: DivisionOption[] | null;
}

export interface DivisionPreferenceState extends SliceState {
  divisionList: DivisionOption[];
  divisionPreferenceList: DivisionOption[];
}

const prefix = 'screens.team.divisionPreference';
const INITIAL_STATE: DivisionPreferenceState = { ...emptySlice(), divisionList: [], divisionPreferenceList: [] };
const path = (teamId: string, endpoint: string) => `/v3/teams/${encodeURIComponent(teamId)}/${endpoint}`;

export const divisionPreference = defineSlice(
  prefix,
  INITIAL_STATE,
  {
    loadScreenView: commonView(),
    getDivisionPreference: loading(
      (teamId: string, onSuccess: OnSuccess<DivisionPreferenceVm>, onFailure: OnFailure) =>
        ApiService.get(path(teamId, 'divisionpreference'), null, onSuccess, onFailure),
      {
        done: (state: DivisionPreferenceState, { data: { divisionList, divisionPreferenceList } }) => ({
          ...state,
          divisionList: divisionList ?? [],
          divisionPreferenceList: divisionPreferenceList ?? [],
        }),
      },
    ),
    updateDivisionRank: operation(
      (teamId: string, divisionPreferences: string[], onSuccess: OnSuccess, onFailure: OnFailure) =>
        ApiService.post(path(teamId, 'updatedivisionrank'), { divisionPreferences, teamId }, onSuccess, onFailure),
    ),
  },
  {
    [`${prefix}.changeDivisionPreferenceList`]: (state, { divisionPreferenceList }) => ({
      ...state,
      divisionPreferenceList,
    }),
  },
);

export const changeDivisionPreferenceList = (divisionPreferenceList: DivisionOption[]) => ({
  type: `${prefix}.changeDivisionPreferenceList`,
  divisionPreferenceList,
});
