import { FACILITY_STATUS } from '@/core/AppConstants';
import { t } from '@/i18n';
import { CircleProgress } from '@/ui/components/progress/CircleProgress';
import { AppColors } from '@/ui/styles';

const { webWin, webWinLight, webLoss, webLossLight, webWarning, webTies, webTiesLight } = AppColors.brand;

/** The ring's title, the share of it that is filled, and its colours. */
export function occupancy(capacityRatio: number, facilityStatus: number) {
  if (facilityStatus === FACILITY_STATUS.CLOSED) {
    return {
      title: t('screens.intramural.views.facility.closed'),
      percentage: 1,
      frontColor: webTies,
      backColor: webTiesLight,
    };
  }
  const title = `${Math.round(capacityRatio * 10000) / 100}%`;
  if (capacityRatio === 1) {
    const full = t('screens.intramural.views.facility.full');
    return { title: full, percentage: 1, frontColor: webLoss, backColor: webLossLight };
  }
  if (capacityRatio > 1) return { title, percentage: 1, frontColor: webLoss, backColor: webLossLight };
  if (capacityRatio === 0) return { title, percentage: 0, frontColor: webWin, backColor: webWinLight };
  const frontColor = capacityRatio >= 0.8 ? webLoss : capacityRatio >= 0.5 ? webWarning : webWin;
  return { title, percentage: capacityRatio, frontColor, backColor: webTiesLight };
}

/** How full an area is. */
export const OccupancyRing = ({ capacityRatio, facilityStatus }: { capacityRatio: number; facilityStatus: number }) => (
  <CircleProgress radius={25} borderWidth={2} titleFontSize={10} {...occupancy(capacityRatio, facilityStatus)} />
);
