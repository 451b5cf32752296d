import type { FacilityArea, FacilitySurface, Id } from '../../shared/facility/records';

/** An area with the count that the staff are changing. */
export interface CountedArea extends FacilityArea {
  /** What the staff typed or sent, until the server has answered. */
  pendingCount?: number;
  /** The newest count that was sent, and the newest that was answered. */
  sentRun?: number;
  confirmedRun?: number;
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
}

/** The count to show and to step from. */
export const shownCount = ({ pendingCount, currentCount }: CountedArea) => pendingCount ?? currentCount;
