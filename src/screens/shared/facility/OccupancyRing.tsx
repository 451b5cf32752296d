import { FACILITY_STATUS } from '@/core/AppConstants';
import { t } from '@/i18n';
import { CircleProgress } from '@/ui/components/progress/CircleProgress';
import { AppColors } from '@/ui/styles';

const { webWin, webWinLight, webLoss, webLossLight, webWarning, webTies, webTiesLight } = AppColors.brand;

/** The ring's title, the share of it that is filled, and its colors. */
export function occupancy(capacityRatio: number, facilityStatus: number, warnsAtHalf = false) {
  if (facilityStatus === FACILITY_STATUS.CLOSED) {
    return {
      title: t('screens.facility.views.areaList.closed'),
      percentage: 1,
      frontColor: webTies,
      backColor: webTiesLight,
    };
  }
  const title = `${Math.round(capacityRatio * 10000) / 100}%`;
  if (capacityRatio === 1) {
    const full = t('screens.facility.views.areaList.full');
    return { title: full, percentage: 1, frontColor: webLoss, backColor: webLossLight };
  }
  if (capacityRatio > 1) return { title, percentage: 1, frontColor: webLoss, backColor: webLossLight };
  if (capacityRatio === 0) return { title, percentage: 0, frontColor: webWin, backColor: webWinLight };
  const isFilling = capacityRatio > 0.5 || (warnsAtHalf && capacityRatio === 0.5);
  const frontColor = capacityRatio >= 0.8 ? webLoss : isFilling ? webWarning : webWin;
  return { title, percentage: capacityRatio, frontColor, backColor: webTiesLight };
}

interface OccupancyRingProps {
  capacityRatio: number;
  facilityStatus: number;
  /** The school's list already warns of an area that is exactly half full. The facility's own page doesn't. */
  warnsAtHalf?: boolean;
}

/** How full an area is. */
export const OccupancyRing = ({ capacityRatio, facilityStatus, warnsAtHalf }: OccupancyRingProps) => (
  <CircleProgress
    radius={25}
    borderWidth={2}
    titleFontSize={10}
    {...occupancy(capacityRatio, facilityStatus, warnsAtHalf)}
  />
);
