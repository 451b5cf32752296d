import { StyleSheet, View } from 'react-native';
import { FACILITY_STATUS } from '@/core/AppConstants';
import { t } from '@/i18n';
import { CircleProgress } from '@/ui/components/progress/CircleProgress';
import { Title } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { FacilityBasicInfo } from '../shared/facility/records';

const TEXTS = 'screens.facility.default';
const { webWin, webWarning, webLoss, webLossLight, webTies, webTiesLight } = AppColors.brand;

/** The ring that shows whether a facility is open now. Without a status there is no ring. */
function statusRing({ calculatedStatus, isFull }: Partial<FacilityBasicInfo>) {
  switch (Number(calculatedStatus)) {
    case FACILITY_STATUS.NONE:
      return null;
    case FACILITY_STATUS.CLOSED:
      return { title: t(`${TEXTS}.closed`), percentage: 1, frontColor: webTies, backColor: webTiesLight };
    case FACILITY_STATUS.PENDING:
      return { title: t(`${TEXTS}.pending`), percentage: 0.5, frontColor: webWarning, backColor: webTiesLight };
    default:
      return isFull
        ? { title: t(`${TEXTS}.full`), percentage: 1, frontColor: webLoss, backColor: webLossLight }
        : { title: t(`${TEXTS}.open`), percentage: 0.25, frontColor: webWin, backColor: webTiesLight };
  }
}

/** The content of the expanded header: the facility's status and name. */
export function FacilityTitle({ facility }: { facility: Partial<FacilityBasicInfo> }) {
  const ring = statusRing(facility);
  return (
    <View style={styles.title}>
      {ring && <CircleProgress radius={35} borderWidth={2} titleFontSize={10} backFillColor="#fff" {...ring} />}
      <Title white numberOfLines={1}>
        {facility.name}
      </Title>
    </View>
  );
}

const styles = StyleSheet.create({
  title: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8, paddingHorizontal: 56, paddingTop: 8 },
});
