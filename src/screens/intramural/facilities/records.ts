export interface FacilitySurface {
  id: number | string;
  name: string;
  /** A `FACILITY_STATUS`. */
  status: number;
}

export interface FacilityArea {
  id: number | string;
  name: string;
  /** What the server holds. */
  currentCount: number;
  /** What the staff typed or sent, until the server has answered. */
  pendingCount?: number;
  /** The newest count that was sent, and the newest that was answered. */
  sentRun?: number;
  confirmedRun?: number;
  maxCount: number;
  capacityRatio: number;
  lastUpdatedTimeString: string;
  showSurfaceList?: boolean;
  surfaceList?: FacilitySurface[] | null;
}

export interface FacilityListEntry {
  facilityItem: {
    id: number | string;
    name: string;
    recordCountsEnabled: boolean;
    calculatedStatus: number;
    statusNote?: string | null;
  };
  openHours?: unknown;
  areaList?: FacilityArea[] | null;
  surfaceList?: FacilitySurface[] | null;
}

export interface FacilitiesViewModel {
  facilityList?: FacilityListEntry[] | null;
  isSchoolAdmin?: boolean;
  isRainOutEnabled?: boolean;
}

/** What a rain-out status belongs to. */
export const RainOutOwnerType = { FACILITY: 0, SURFACE: 1 } as const;

/** The count to show and to step from. */
export const shownCount = ({ pendingCount, currentCount }: FacilityArea) => pendingCount ?? currentCount;
