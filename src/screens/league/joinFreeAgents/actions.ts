import { ENTITY_TYPE } from '@/core/AppConstants';
import type { OnFailure, OnSuccess } from '@/core/api/ApiService';
import { type Call, post } from '@/core/api/endpoint';
import { sendOnce } from '@/core/api/sendOnce';
import { SessionValues } from '@/core/session/SessionValues';
import { SID_STATE, type SidSetting, sidHandlers, sidRequest } from '@/core/sidRequest';
import { defineSlice, emptySlice, operation, query } from '@/core/store/slice';
import { isSameId } from '@/core/utils';
import { viewEndpoint } from '@/core/viewEndpoint';
import type { TabReply } from '@/ui/components/tabs/tabsState';
import type { SignUpVm } from '../../shared/signUp/records';
import type { FreeAgentRow, FreeAgentsViewModel } from '../records';
import { LeagueDefaultService } from '../service';
import type { JoinFreeAgentsRequest } from './request';

interface Division {
  id: string;
  name: string;
}

export interface JoinFreeAgentsVm extends SignUpVm {
  /** HTML. */
  freeAgentPolicy?: string | null;
  /** The member joins the whole league: there is no division to choose. */
  isLeagueLevel: boolean;
  leagueName: string;
  willingPlayIn?: Division[] | null;
  schoolId: string;
}

export interface JoinFreeAgentsView {
  joinFreeAgentsVm: Omit<JoinFreeAgentsVm, 'sid' | 'additionalInfo' | 'gameReminder'> & {
    sid: SidSetting & { sidExtraInfo?: string };
  };
}

/** This form has fewer fields than that for a team. It asks for a phone number only if the server has none. */
const formOf = ({ joinFreeAgentsVm: vm }: JoinFreeAgentsView): JoinFreeAgentsVm => ({
  ...vm,
  sid: { ...vm.sid, extraInfo: vm.sid.sidExtraInfo },
  phone: { ...vm.phone, show: vm.phone.show && !vm.phone.value },
  additionalInfo: { show: false },
  gameReminder: { allowGameReminder: false, memberRemindDays: 0 },
});

const loadViewModel = viewEndpoint<JoinFreeAgentsView>('/v3/views/mobile/leagues/joinfreeagents');

/** Finds the member's own listing. If the league has a fee, an unpaid listing doesn't count. */
function findListing(leagueId: string, onFound: OnSuccess<FreeAgentRow | undefined>, onFailure: OnFailure) {
  const search = ({ viewModel: { freeAgents, leagueNeedPay } }: TabReply<FreeAgentsViewModel>) =>
    onFound(
      freeAgents?.find(
        ({ memberId, paid }) => isSameId(memberId, SessionValues.get('userId')) && (paid || !leagueNeedPay),
      ),
    );
  LeagueDefaultService.loadScreenView(leagueId, ENTITY_TYPE.LEAGUE, 'freeagents', 0, search, onFailure);
}

/** If the reply was lost, look for the listing before sending it again, because the server refuses a second one. */
function sendListing(listing: JoinFreeAgentsRequest, onSuccess: OnSuccess, onFailure: OnFailure) {
  const { leagueId } = listing;
  const send = post('/v3/leagues/joinfreeagents', { ...listing });
  const find: Call<FreeAgentRow | undefined> = (...callbacks) => findListing(leagueId, ...callbacks);
  sendOnce(`joinFreeAgents ${leagueId}`, '', send, find, onSuccess, onFailure);
}

const KEY = 'screens.league.joinFreeAgents';

export const joinFreeAgents = defineSlice(
  KEY,
  { ...emptySlice<JoinFreeAgentsVm>(), ...SID_STATE },
  {
    loadScreenView: query(loadViewModel, {
      done: (state, { data }) => ({ ...state, viewModel: formOf(data) }),
    }),
    joinFreeAgents: operation(sendListing),
    findListing: query(findListing),
    sendSidRequest: sidRequest(),
  },
  sidHandlers(KEY),
);
