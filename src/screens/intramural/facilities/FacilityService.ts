import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import type { FacilityArea, FacilitySurface } from './records';

export type AreaCounters = Pick<FacilityArea, 'id' | 'currentCount' | 'capacityRatio' | 'lastUpdatedTimeString'>;
type Id = number | string;
const areaPath = (areaId: Id) => `/v3/facility/area/${encodeURIComponent(areaId)}`;

export const FacilityService = {
  updateAreaCurrentCount(areaId: Id, count: number, onSuccess: OnSuccess<AreaCounters>, onFailure: OnFailure) {
    ApiService.get(`${areaPath(areaId)}/updatecount?count=${count}`, {}, onSuccess, onFailure);
  },

  updateRainOutStatus(ownerId: Id, ownerType: number, status: number, onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.post('/v3/facility/updatestatus', { ownerId, ownerType, status }, onSuccess, onFailure);
  },

  getSurfaceList(areaId: Id, onSuccess: OnSuccess<FacilitySurface[]>, onFailure: OnFailure) {
    ApiService.get(`${areaPath(areaId)}/getsurfaces`, {}, onSuccess, onFailure);
  },
};
