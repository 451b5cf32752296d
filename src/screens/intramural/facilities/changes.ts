import { changeWhere, isSame, remove, save } from '../../shared/facility/lists';
import { type FacilitySurface, type Id, RainOutOwnerType } from '../../shared/facility/records';
import type { AreaCounters } from '../../shared/facility/service';
import type { CountedArea, FacilitiesViewModel, FacilityListEntry } from './records';

/** What becomes of the facilities tab when a count, a status or a saved record arrives. */

type Change<T> = (value: T) => T;

const changeFacility = (vm: FacilitiesViewModel, id: Id, change: Change<FacilityListEntry>) => ({
  ...vm,
  facilityList: changeWhere(vm.facilityList, entry => isSame(entry.facilityItem.id, id), change),
});

export const changeArea = (vm: FacilitiesViewModel, facilityId: Id, areaId: Id, change: Change<CountedArea>) =>
  changeFacility(vm, facilityId, entry => ({
    ...entry,
    areaList: changeWhere(entry.areaList, area => isSame(area.id, areaId), change),
  }));

/** The digits that a typed text begins with; none count as 0. */
export const typeCount = (vm: FacilitiesViewModel, facilityId: Id, areaId: Id, text?: string) =>
  changeArea(vm, facilityId, areaId, area => ({
    ...area,
    pendingCount: Number.parseInt(text || '0', 10) || 0,
    sentRun: undefined,
  }));

export const sendCount = (vm: FacilitiesViewModel, facilityId: Id, areaId: Id, count: number, run: number) =>
  changeArea(vm, facilityId, areaId, area => ({ ...area, pendingCount: count, sentRun: run }));

/** An answer to an older count doesn't hide the newer one, and never replaces a newer answer. */
export const confirmCount = (vm: FacilitiesViewModel, facilityId: Id, counters: AreaCounters, run: number) =>
  changeArea(vm, facilityId, counters.id, area => {
    const settled = dropCount(area, run);
    if ((area.confirmedRun ?? 0) > run) return settled;
    const { currentCount, capacityRatio, lastUpdatedTimeString } = counters;
    return { ...settled, currentCount, capacityRatio, lastUpdatedTimeString, confirmedRun: run };
  });

/** Back to the confirmed count: after a refusal, or without a run after a count that can't be sent. */
export const dropCount = (area: CountedArea, run = area.sentRun): CountedArea =>
  run === area.sentRun ? { ...area, pendingCount: undefined } : area;

export function setStatus(vm: FacilitiesViewModel, ownerId: Id, ownerType: number, status: number) {
  const list = vm.facilityList ?? [];
  if (ownerType === RainOutOwnerType.FACILITY) {
    const first = list.find(({ facilityItem }) => isSame(facilityItem.id, ownerId));
    return {
      ...vm,
      facilityList: changeWhere(
        list,
        entry => entry === first,
        entry => ({ ...entry, facilityItem: { ...entry.facilityItem, calculatedStatus: status } }),
      ),
    };
  }
  if (ownerType !== RainOutOwnerType.SURFACE) return vm;
  const inSurfaces = (surfaces?: FacilitySurface[] | null) =>
    surfaces &&
    changeWhere(
      surfaces,
      surface => isSame(surface.id, ownerId),
      surface => ({ ...surface, status }),
    );
  return {
    ...vm,
    facilityList: list.map(entry => ({
      ...entry,
      surfaceList: inSurfaces(entry.surfaceList),
      areaList: entry.areaList?.map(area => ({ ...area, surfaceList: inSurfaces(area.surfaceList) })),
    })),
  };
}

export function saveFacility(vm: FacilitiesViewModel, saved: FacilityListEntry['facilityItem']): FacilitiesViewModel {
  const { id, name, recordCountsEnabled, calculatedStatus, statusNote } = saved;
  const facilityItem = { id, name, recordCountsEnabled, calculatedStatus, statusNote };
  if (vm.facilityList?.some(entry => isSame(entry.facilityItem.id, id))) {
    return changeFacility(vm, id, entry => ({ ...entry, facilityItem }));
  }
  const entry = { facilityItem, openHours: null, areaList: null, surfaceList: null };
  return { ...vm, facilityList: [...(vm.facilityList ?? []), entry] };
}

/** A facility shows its areas when it counts heads, else its surfaces; the other list is left alone. */
const changeShown = (vm: FacilitiesViewModel, id: Id, countsHeads: boolean, change: Change<FacilityListEntry>) =>
  changeFacility(vm, id, entry => (entry.facilityItem.recordCountsEnabled === countsHeads ? change(entry) : entry));

export const saveArea = (vm: FacilitiesViewModel, area: CountedArea & { facilityId: Id }) =>
  changeShown(vm, area.facilityId, true, entry => ({
    ...entry,
    areaList: save(entry.areaList, area, [
      'name',
      'currentCount',
      'maxCount',
      'capacityRatio',
      'lastUpdatedTimeString',
    ]),
  }));

export const saveSurface = (vm: FacilitiesViewModel, surface: FacilitySurface & { facilityId: Id }) =>
  changeShown(vm, surface.facilityId, false, entry => ({
    ...entry,
    surfaceList: save(entry.surfaceList, surface, ['name', 'status']),
  }));

export const removeArea = (vm: FacilitiesViewModel, facilityId: Id, areaId: Id) =>
  changeShown(vm, facilityId, true, entry => ({ ...entry, areaList: remove(entry.areaList, areaId) }));

export const removeSurface = (vm: FacilitiesViewModel, facilityId: Id, surfaceId: Id) =>
  changeShown(vm, facilityId, false, entry => ({ ...entry, surfaceList: remove(entry.surfaceList, surfaceId) }));
