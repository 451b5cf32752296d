import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import type { Choice } from '../service';
import { LEADERS, type LeadersTab } from './kinds';
import type { LeadersSearchVo } from './records';

export const LeadersService = {
  /** The cards of the best, or the complete list. */
  load(
    tab: LeadersTab,
    networkId: string,
    searchVo: LeadersSearchVo,
    isCompleteness: boolean,
    onSuccess: OnSuccess,
    onFailure: OnFailure,
  ) {
    const list = `${LEADERS[tab].path}${isCompleteness ? 'completeness' : 'tops'}`;
    ApiService.post(`/v3/networks/${encodeURIComponent(networkId)}/${list}`, { ...searchVo }, onSuccess, onFailure);
  },

  getLeagueList(networkId: string, sportId: string, onSuccess: OnSuccess<Choice[] | null>, onFailure: OnFailure) {
    const path = `/v2/networks/${encodeURIComponent(networkId)}/sports/${encodeURIComponent(sportId)}/leagues`;
    ApiService.get(path, {}, onSuccess, onFailure);
  },

  getDivisionList(leagueId: string, onSuccess: OnSuccess<Choice[] | null>, onFailure: OnFailure) {
    ApiService.get(`/leagues/${encodeURIComponent(leagueId)}/divisions`, {}, onSuccess, onFailure);
  },
};
