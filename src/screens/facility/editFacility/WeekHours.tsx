import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { CheckBox, Text } from '@/ui/kit';
import { TimePicker } from '../editor/TimePicker';
import type { OpenHours } from './actions';

const TEXTS = 'screens.facility.editFacility';
const DAYS = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'] as const;
const dayName = (weekDay: number) => DAYS[weekDay] && t(`${TEXTS}.${DAYS[weekDay]}`);

interface WeekHoursProps {
  hours: OpenHours[];
  /** Given while the hours are being edited. */
  onChange?: (weekDay: number, fields: Partial<OpenHours>) => void;
}

/** When a facility is open, day by day. */
export const WeekHours = ({ hours, onChange }: WeekHoursProps) => (
  <View style={{ backgroundColor: '#fff' }}>
    {onChange && hours.length > 0 && (
      <View style={styles.day}>
        <Text xs muted style={styles.name}>
          {t(`${TEXTS}.weekDay`)}
        </Text>
        <Text xs muted style={{ flex: 1 }}>
          {t(`${TEXTS}.hours`)}
        </Text>
        <Text xs muted>
          {t(`${TEXTS}.isClosed`)}
        </Text>
      </View>
    )}
    {hours.map(day =>
      onChange ? <EditedDay key={day.weekDay} day={day} onChange={onChange} /> : <Day key={day.weekDay} day={day} />,
    )}
  </View>
);

const Day = ({ day: { weekDay, isClosed, startTimeShortString, endTimeShortString } }: { day: OpenHours }) => (
  <View style={styles.day}>
    <Text muted style={styles.name}>{`${dayName(weekDay) ?? ''}:`}</Text>
    <Text style={{ flex: 1 }}>
      {isClosed ? t(`${TEXTS}.closed`) : `${startTimeShortString} ${t(`${TEXTS}.to`)} ${endTimeShortString}`}
    </Text>
  </View>
);

const EditedDay = ({ day, onChange }: { day: OpenHours; onChange: NonNullable<WeekHoursProps['onChange']> }) => {
  const { weekDay, isClosed, startTimeShortString, endTimeShortString } = day;
  const name = dayName(weekDay);
  return (
    <View style={styles.day}>
      <Text xs muted style={styles.name}>
        {name}
      </Text>
      <TimePicker
        time={startTimeShortString}
        onChange={time => onChange(weekDay, { startTimeShortString: time })}
        enabled={!isClosed}
        iosHeader={name}
        style={styles.time}
      />
      <Text xs muted>
        {t(`${TEXTS}.to`)}
      </Text>
      <TimePicker
        time={endTimeShortString}
        onChange={time => onChange(weekDay, { endTimeShortString: time })}
        enabled={!isClosed}
        iosHeader={name}
        style={styles.time}
      />
      <CheckBox
        checked={isClosed}
        onPress={() => onChange(weekDay, { isClosed: !isClosed })}
        aria-label={`${name} ${t(`${TEXTS}.isClosed`)}`}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  day: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 44,
    paddingHorizontal: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: '#dfe2e5',
  },
  name: { width: 42 },
  time: { flex: 1, minWidth: 0 },
});
