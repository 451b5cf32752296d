import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { CheckBox, Text } from '@/ui/kit';
import { isTime } from '../editor/halfHours';
import { TimePicker } from '../editor/TimePicker';
import type { OpenHours } from './actions';

const TEXTS = 'screens.facility.editFacility';
const DAYS = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'] as const;
const dayName = (weekDay: number) => DAYS[weekDay] && t(`${TEXTS}.${DAYS[weekDay]}`);

interface WeekHoursProps {
  hours: OpenHours[];
  /** Given while the hours are being edited. */
  onChange?: (index: number, fields: Partial<OpenHours>) => void;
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
    {hours.map((day, index) =>
      onChange ? (
        <EditedDay key={index} day={day} onChange={fields => onChange(index, fields)} />
      ) : (
        <Day key={index} day={day} />
      ),
    )}
  </View>
);

const timesOf = ({ startTimeShortString: start, endTimeShortString: end }: OpenHours) =>
  [start, end].some(isTime)
    ? [start, end].map(time => (isTime(time) ? time : '--')).join(` ${t(`${TEXTS}.to`)} `)
    : '--';

const Day = ({ day }: { day: OpenHours }) => (
  <View style={styles.day}>
    <Text muted style={styles.name}>{`${dayName(day.weekDay) ?? ''}:`}</Text>
    <Text style={{ flex: 1 }}>{day.isClosed ? t(`${TEXTS}.closed`) : timesOf(day)}</Text>
  </View>
);

const EditedDay = ({ day, onChange }: { day: OpenHours; onChange: (fields: Partial<OpenHours>) => void }) => {
  const { weekDay, isClosed, startTimeShortString, endTimeShortString } = day;
  const name = dayName(weekDay);
  return (
    <View style={styles.day}>
      <Text xs muted style={styles.name}>
        {name}
      </Text>
      <TimePicker
        time={startTimeShortString}
        onChange={time => onChange({ startTimeShortString: time })}
        enabled={!isClosed}
        iosHeader={name}
        style={styles.time}
      />
      <Text xs muted>
        {t(`${TEXTS}.to`)}
      </Text>
      <TimePicker
        time={endTimeShortString}
        onChange={time => onChange({ endTimeShortString: time })}
        enabled={!isClosed}
        iosHeader={name}
        style={styles.time}
      />
      <CheckBox
        checked={isClosed}
        onPress={() => onChange({ isClosed: !isClosed })}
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
