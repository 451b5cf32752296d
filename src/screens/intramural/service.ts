import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { type TabKey, type TabReply, tabPath } from '@/ui/components/tabs/tabsState';
import type { ScheduleDay } from '../shared/schoolHome/schedule/records';
import type { School } from '../shared/schoolHome/school';
import type { SearchGameFilter } from './schedule/records';

/** An entry of a picker. */
export interface Choice {
  id: string | number;
  name: string;
}

export interface IntramuralTabReply extends TabReply {
  network: School & { id: string };
}

export const IntramuralDefaultService = {
  loadScreenView(
    entityId: string,
    entityType: string,
    view: TabKey,
    onSuccess: OnSuccess<IntramuralTabReply>,
    onFailure: OnFailure,
  ) {
    const path = `/v4/views/mobile/intramurals/default/${tabPath(view)}`;
    ApiService.post(path, { entityId, entityType, view }, onSuccess, onFailure);
  },

  loadCalendarDateIndicators(filter: SearchGameFilter, onSuccess: OnSuccess<string[] | null>, onFailure: OnFailure) {
    ApiService.post('/v3/intramurals/getcalendarindicators', { ...filter }, onSuccess, onFailure);
  },

  searchGames(filter: SearchGameFilter, onSuccess: OnSuccess<ScheduleDay[] | null>, onFailure: OnFailure) {
    ApiService.post('/v3/intramurals/searchgames', { ...filter }, onSuccess, onFailure);
  },

  getSurfacesList(facilityId: string, onSuccess: OnSuccess<Choice[] | null>, onFailure: OnFailure) {
    ApiService.get(`/facilities/${encodeURIComponent(facilityId)}/surfaces`, {}, onSuccess, onFailure);
  },
};
