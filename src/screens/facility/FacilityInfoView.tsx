import { StyleSheet } from 'react-native';
import { t } from '@/i18n';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { ListItem, Text } from '@/ui/kit';
import type { FacilityInfo } from '../shared/facility/records';
import { FacilityAddress } from './FacilityAddress';

const TEXTS = 'screens.facility.views.facilityInfo';
const DAYS = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'] as const;

/** A facility's opening hours, description and address. */
export function FacilityInfoView({ viewModel }: { viewModel: FacilityInfo }) {
  const { openHoursVo } = viewModel;
  return (
    <>
      {!!openHoursVo?.length && <ListHeader text={t(`${TEXTS}.hours`)} />}
      {openHoursVo?.map(({ weekDay, isClosed, startTimeShortString, endTimeShortString }, index) => {
        const day = DAYS[weekDay];
        return (
          <ListItem key={index} style={styles.day}>
            <Text style={styles.cell}>{`${day ? t(`${TEXTS}.${day}`) : ''}:`}</Text>
            {isClosed ? (
              <Text muted>{t(`${TEXTS}.closed`)}</Text>
            ) : (
              <>
                <Text style={styles.cell}>{startTimeShortString || '--'}</Text>
                <Text muted style={styles.to}>
                  {t(`${TEXTS}.to`)}
                </Text>
                <Text>{endTimeShortString || '--'}</Text>
              </>
            )}
          </ListItem>
        );
      })}
      <FacilityAddress place={viewModel} texts={TEXTS} />
    </>
  );
}

const styles = StyleSheet.create({
  day: { minHeight: 36, paddingVertical: 6 },
  // With enlarged text, the row is narrow, and a closing time such as "11:00pm" needs more of it.
  cell: { width: 80, maxWidth: '28%' },
  to: { width: 30 },
});
