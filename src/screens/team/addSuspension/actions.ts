import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { defineSlice, emptySlice, operation, query } from '@/core/store/slice';
import type { SuspensionScope } from './scope';

export interface AddSuspensionViewModel {
  schoolId: string;
  enableFitness?: boolean;
  enableClub?: boolean;
}

export interface AddSuspensionView {
  addSuspensionViewModel: AddSuspensionViewModel;
}

export interface Option {
  value: string;
  text: string;
}

export interface SuspensionRequest extends SuspensionScope {
  memberId: string;
  schoolId: string;
  suspensionDescription: string;
  suspensionInstruction: string;
  startDate: Date;
  endDate: Date;
  suspensionType: number;
  paymentAmount: string;
  acceptOnlinePayment: boolean;
  gamesNumber: number;
  sendEmail: boolean;
}

const prefix = 'screens.team.addSuspension';
const INITIAL_STATE = emptySlice<AddSuspensionViewModel>();

/** What a picker offers, for the choice above it. The record of each run holds its list. */
const options = (path: string, about: string) =>
  query(
    (id: string, onSuccess: OnSuccess<Option[] | null>, onFailure: OnFailure) =>
      ApiService.get(`/v3/teams/${path}ForAddSuspensionView`, { [about]: id }, onSuccess, onFailure),
    { target: id => id },
  );
const sportTypes = (name: string): [string, string, string] => [
  `${prefix}.get${name}SportListAsync`,
  `${prefix}.get${name}SportsListSuccess`,
  `${prefix}.get${name}SportsListFailure`,
];

export const addSuspension = defineSlice(prefix, INITIAL_STATE, {
  loadScreenView: query(
    (
      entityId: string,
      entityType: string,
      teamId: string,
      onSuccess: OnSuccess<AddSuspensionView>,
      onFailure: OnFailure,
    ) => {
      const body = { entityId, entityType, teamId };
      ApiService.post('/v3/views/mobile/teams/loadAddSuspensionScreen', body, onSuccess, onFailure);
    },
    {
      done: (state: typeof INITIAL_STATE, { data }) => ({ ...state, viewModel: data.addSuspensionViewModel }),
    },
  ),
  getIntramuralSportList: {
    ...options('getIntramuralSport', 'schoolId'),
    types: sportTypes('Intramural'),
  },
  getClubSportList: { ...options('getClubSport', 'schoolId'), types: sportTypes('Club') },
  getLeagueList: options('getLeagueList', 'sportId'),
  getTeamList: options('getTeamList', 'leagueId'),
  getFitnessClassList: options('getFitnessClassList', 'schoolId'),
  getMemberTeamList: options('getMemberTeamList', 'memberId'),

  suspendMember: operation((request: SuspensionRequest, onSuccess: OnSuccess, onFailure: OnFailure) =>
    ApiService.post('/v3/teams/suspendTeamMember', { ...request }, onSuccess, onFailure),
  ),
});
