import type { FacilityWithSurfaces } from '../../src/screens/facility/detail/actions';
import type { OpenHours } from '../../src/screens/facility/editFacility/actions';
import type {
  FacilityArea,
  FacilityBasicInfo,
  FacilityInfo,
  FacilityPlace,
  FacilitySurface,
} from '../../src/screens/shared/facility/records';
import type { AreaCounters, FacilityView } from '../../src/screens/shared/facility/service';
import { asTime, capacityRatio, db } from '../db';
import type { Area, Facility, Surface } from '../db/records';
import { ApiError, type Context, get, getOrThrow, post } from '../router';
import { screenView } from '../screenView';
import { isUploadedPicture } from './uploads';

export const surfaceRow = ({ id, name, status }: Surface): FacilitySurface => ({ id, name, status });
export const areaCounters = (area: Area): AreaCounters => ({
  id: area.id,
  currentCount: area.currentCount,
  capacityRatio: capacityRatio(area),
  lastUpdatedTimeString: asTime(area.lastUpdated),
});

export const areasOf = (facilityId: number) =>
  db.areas
    .where(area => area.facilityId === facilityId)
    .map((area): FacilityArea => ({ name: area.name, maxCount: area.maxCount, ...areaCounters(area) }));
export const surfacesOf = (facilityId: number) =>
  db.surfaces.where(surface => surface.facilityId === facilityId).map(surfaceRow);

const placeOf = ({ address, description, lat, lon }: Facility) =>
  ({
    lat,
    lon,
    location: { location: address, description, locationImgPathFull: '/Images/Map.png' },
  }) satisfies FacilityPlace;
/** The facility's name and place, with a picture of the map. */
export const facilityPlace = (facility: Facility) => ({ name: facility.name, ...placeOf(facility) });

const isFull = (facilityId: number) => {
  const areas = db.areas.where(area => area.facilityId === facilityId);
  return areas.length > 0 && areas.every(area => area.currentCount >= area.maxCount);
};

export const basicInfo = (context: Context, facility: Facility): FacilityBasicInfo => ({
  id: facility.id,
  name: facility.name,
  bannerImage: facility.bannerImage,
  calculatedStatus: facility.status,
  status: facility.status,
  statusNote: facility.statusNote,
  isFull: isFull(facility.id),
  isSchoolAdmin: context.isStaff(facility.networkId),
  recordCountsEnabled: facility.recordCountsEnabled,
  uploadFolder: `/~/Images/Facilities/${facility.id}`,
});

export const weekOf = (openHours: Facility['openHours']) =>
  openHours.map(
    (hours, weekDay): OpenHours => ({
      weekDay,
      isClosed: !hours,
      startTimeShortString: hours?.[0] ?? '',
      endTimeShortString: hours?.[1] ?? '',
    }),
  );
export const infoView = (facility: Facility): FacilityInfo => ({
  ...placeOf(facility),
  openHoursVo: weekOf(facility.openHours),
});

const VIEWS: { [tab: string]: (facility: Facility) => object } = {
  info: infoView,
  area: ({ id }) => areasOf(id),
  surface: ({ id }) => surfacesOf(id),
};

const facilityOf = ({ facilityId }: Area | Surface) => db.facilities.get(facilityId);

function requireEditableArea(context: Context): Area {
  const area = db.areas.get(context.params.areaId);
  context.requireStaff(facilityOf(area).networkId);
  return area;
}
function requireEditableSurface(context: Context): Surface {
  const surface = db.surfaces.get(context.params.surfaceId);
  context.requireStaff(facilityOf(surface).networkId);
  return surface;
}

/** The endpoints of a school's facilities, with their areas and surfaces. */
export const facility = [
  post('/v3/views/mobile/facility/default/:view', context => {
    const shown = db.facilities.get(context.input.entityId);
    const network = context.requireViewer(shown.networkId, 1);
    const view = context.params.view!;
    const viewOf = getOrThrow(VIEWS, view);
    return screenView<FacilityView & { view: string }>(context, {
      view,
      viewModel: viewOf(shown),
      facilityBasicInfo: basicInfo(context, shown),
      isRainOutEnabled: network.isRainOutEnabled,
    });
  }),
  get('/v3/networks/:facilityId/getfacilitywithsurfaces', (context): FacilityWithSurfaces => {
    const shown = db.facilities.get(context.params.facilityId);
    context.requireViewer(shown.networkId, 1);
    const { location, ...place } = placeOf(shown);
    return {
      ...place,
      location: { ...location, hours: 'Monday to Friday 6am to 11pm, Saturday 9am to 5pm' },
      surfaceList: surfacesOf(shown.id),
    };
  }),

  get('/v3/facility/area/:areaId/getsurfaces', context => {
    const area = db.areas.get(context.params.areaId);
    context.requireViewer(facilityOf(area).networkId, 1);
    return db.surfaces.where(surface => surface.areaId === area.id).map(surfaceRow);
  }),
  get('/v3/facility/area/:areaId/updatecount', context => {
    const area = requireEditableArea(context);
    const count = Number(context.input.count);
    if (!Number.isInteger(count) || count < 0 || count > Math.max(area.maxCount, area.currentCount)) {
      throw new ApiError(1, `${area.name} holds 0 to ${area.maxCount} people.`);
    }
    area.currentCount = count;
    area.lastUpdated = new Date();
    return areaCounters(area);
  }),
  get('/v3/facility/area/:areaId/removearea', context => {
    const { id } = requireEditableArea(context);
    for (const surface of db.surfaces.where(one => one.areaId === id)) surface.areaId = null;
    db.areas.remove(id);
  }),
  get('/v3/facility/area/:surfaceId/removesurface', context => {
    requireEditableSurface(context).areaId = null;
  }),

  get('/v3/facility/surface/:surfaceId/remove', context => {
    const { id, name } = requireEditableSurface(context);
    const users = [db.games.all, db.events.all, db.classes.all].flat();
    if (users.some(({ surfaceId }) => surfaceId === id)) {
      throw new ApiError(1, `${name} has games or classes in the schedule.`);
    }
    db.surfaces.remove(id);
  }),
  post('/v3/facility/updatebannerimage', context => {
    const { input } = context;
    const changed = db.facilities.get(input.facilityId);
    context.requireStaff(changed.networkId);
    if (!isUploadedPicture(input.imagePath)) throw new ApiError(1, 'This picture was not uploaded.');
    changed.bannerImage = input.imagePath;
  }),
  post('/v3/facility/updatestatus', context => {
    const { ownerId, ownerType, status } = context.input;
    const owner = Number(ownerType) === 1 ? db.surfaces.get(ownerId) : db.facilities.get(ownerId);
    context.requireStaff('networkId' in owner ? owner.networkId : facilityOf(owner).networkId);
    if (![0, 1, 2].includes(status)) throw new ApiError(1, 'This status does not exist.');
    owner.status = status;
  }),
];
