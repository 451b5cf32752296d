import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { SID_STATE, type SidSetting, sidHandlers, sidRequest } from '@/core/sidRequest';
import { defineSlice, emptySlice, loading, operation } from '@/core/store/slice';
import { viewAt } from '@/core/viewAt';
import type { SignUpVm } from '../../shared/signUp/records';
import type { JoinFreeAgentsRequest } from './request';

interface Division {
  id: string;
  name: string;
}

export interface JoinFreeAgentsVm extends SignUpVm {
  /** Markup. */
  freeAgentPolicy?: string | null;
  /** The member joins the whole league: there is no division to choose. */
  isLeagueLevel: boolean;
  leagueName: string;
  willingPlayIn?: Division[] | null;
  schoolId: string;
}

interface JoinFreeAgentsView {
  joinFreeAgentsVm: Omit<JoinFreeAgentsVm, 'sid' | 'additionalInfo' | 'gameReminder'> & {
    sid: SidSetting & { sidExtraInfo?: string };
  };
}

/** The form asks less than that of a team, and no phone number where one is on file. */
const formOf = ({ joinFreeAgentsVm: vm }: JoinFreeAgentsView): JoinFreeAgentsVm => ({
  ...vm,
  sid: { ...vm.sid, extraInfo: vm.sid.sidExtraInfo },
  phone: { ...vm.phone, show: vm.phone.show && !vm.phone.value },
  additionalInfo: { show: false },
  gameReminder: { allowGameReminder: false, memberRemindDays: 0 },
});

const loadViewModel = viewAt<JoinFreeAgentsView>('/v3/views/mobile/leagues/joinfreeagents');

const sendListing = (listing: JoinFreeAgentsRequest, onSuccess: OnSuccess, onFailure: OnFailure) =>
  ApiService.post('/v3/leagues/joinfreeagents', { ...listing }, onSuccess, onFailure);

const KEY = 'screens.league.joinFreeAgents';

export const joinFreeAgents = defineSlice(
  KEY,
  { ...emptySlice<JoinFreeAgentsVm>(), ...SID_STATE },
  {
    loadScreenView: loading(loadViewModel, {
      args: (entityId, entityType) => ({ entityId, entityType }),
      done: (state, { data }) => ({ ...state, viewModel: formOf(data) }),
    }),
    joinFreeAgents: operation(sendListing),
    sendSidRequest: sidRequest(),
  },
  sidHandlers(KEY),
);
