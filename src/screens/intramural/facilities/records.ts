import type { FacilityArea, FacilitySurface, Id } from '../../shared/facility/records';

/** An area with the count that the staff are changing. */
export interface CountedArea extends FacilityArea {
  /** What the staff typed or sent, until the server has answered. */
  pendingCount?: number;
  /** The run that sent the newest count. */
  sentRun?: number;
}

export interface FacilityListEntry {
  facilityItem: {
    id: Id;
    name: string;
    recordCountsEnabled: boolean;
    calculatedStatus: number;
    statusNote?: string | null;
  };
  openHours?: unknown;
  areaList?: CountedArea[] | null;
  surfaceList?: FacilitySurface[] | null;
}

export interface FacilitiesViewModel {
  facilityList?: FacilityListEntry[] | null;
  isSchoolAdmin?: boolean;
  isRainOutEnabled?: boolean;
  /** The newest load when a count or a status was last confirmed: its reply may know nothing of that. */
  changedDuring?: number;
}

/** The count to show and to step from. */
export const shownCount = ({ pendingCount, currentCount }: CountedArea) => pendingCount ?? currentCount;
