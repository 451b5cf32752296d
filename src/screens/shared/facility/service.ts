import { ENTITY_TYPE } from '@/core/AppConstants';
import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { type Call, sendOnce } from '@/core/api/sendOnce';
import type { FacilityArea, FacilityBasicInfo, FacilitySurface, Id } from './records';

export type FacilityTab = 'info' | 'area' | 'surface';
export interface FacilityView {
  viewModel: any;
  facilityBasicInfo: FacilityBasicInfo;
  isRainOutEnabled?: boolean;
}
export type AreaCounters = Pick<FacilityArea, 'id' | 'currentCount' | 'capacityRatio' | 'lastUpdatedTimeString'>;
export interface SavedArea extends FacilityArea {
  facilityId: Id;
}
export interface SavedSurface extends FacilitySurface {
  facilityId: Id;
  areaId?: Id | null;
}

const areaPath = (areaId: Id) => `/v3/facility/area/${encodeURIComponent(areaId)}`;

/** An area or a surface that is new, and whose answer was lost, is looked for by its name before it is made again. */
export function addOnce<Saved>(
  tab: 'area' | 'surface',
  facilityId: Id,
  record: { name?: string },
  send: Call<Saved>,
  onSuccess: OnSuccess<Saved>,
  onFailure: OnFailure,
): void {
  const find: Call<Saved | undefined> = (onFound, onFailed) => {
    const search = ({ viewModel }: FacilityView) => {
      const saved = (viewModel ?? []).filter(({ name }: FacilitySurface) => name === record.name?.trim()).at(-1);
      onFound(saved && { ...saved, facilityId });
    };
    FacilityService.loadScreenView(facilityId, ENTITY_TYPE.NETWORK, tab, search, onFailed);
  };
  sendOnce(`new ${tab} ${facilityId}`, JSON.stringify(record), send, find, onSuccess, onFailure);
}

export const FacilityService = {
  loadScreenView(
    entityId: Id,
    entityType: string,
    view: FacilityTab,
    onSuccess: OnSuccess<FacilityView>,
    onFailure: OnFailure,
  ) {
    ApiService.post(`/v3/views/mobile/facility/default/${view}`, { entityId, entityType, view }, onSuccess, onFailure);
  },

  updateAreaCurrentCount(areaId: Id, count: number, onSuccess: OnSuccess<AreaCounters>, onFailure: OnFailure) {
    ApiService.get(`${areaPath(areaId)}/updatecount?count=${count}`, {}, onSuccess, onFailure);
  },

  removeArea(areaId: Id, onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.get(`${areaPath(areaId)}/removearea`, {}, onSuccess, onFailure);
  },

  getSurfaceList(areaId: Id, onSuccess: OnSuccess<FacilitySurface[] | null>, onFailure: OnFailure) {
    ApiService.get(`${areaPath(areaId)}/getsurfaces`, {}, onSuccess, onFailure);
  },

  /** Takes a surface out of its area; the facility keeps it. */
  removeSurfaceFromArea(surfaceId: Id, onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.get(`${areaPath(surfaceId)}/removesurface`, {}, onSuccess, onFailure);
  },

  removeSurface(surfaceId: Id, onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.get(`/v3/facility/surface/${encodeURIComponent(surfaceId)}/remove`, {}, onSuccess, onFailure);
  },

  saveSurface(
    surface: { surfaceVO: Partial<FacilitySurface>; facilityId: Id; areaId?: Id; surfaceId?: Id },
    onSuccess: OnSuccess<SavedSurface>,
    onFailure: OnFailure,
  ) {
    const { surfaceId, surfaceVO, facilityId } = surface;
    const send: Call<SavedSurface> = (...ends) => ApiService.post('/v3/facility/updatesurface', surface, ...ends);
    if (surfaceId) send(onSuccess, onFailure);
    else addOnce('surface', facilityId, surfaceVO, send, onSuccess, onFailure);
  },

  /** Answers with the address that shows the picture, and the path that `updateBannerImage` takes. */
  postPhotoToServer(form: FormData, onSuccess: OnSuccess<{ data?: string[] | null }>, onFailure: OnFailure) {
    ApiService.postFileToServer(form, 0, 0, onSuccess, onFailure);
  },

  updateBannerImage(imagePath: string, facilityId: Id, onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.post('/v3/facility/updatebannerimage', { imagePath, facilityId }, onSuccess, onFailure);
  },

  updateRainOutStatus(ownerId: Id, ownerType: number, status: number, onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.post('/v3/facility/updatestatus', { ownerId, ownerType, status }, onSuccess, onFailure);
  },
};
