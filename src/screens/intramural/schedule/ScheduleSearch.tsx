import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { isoDay } from '@/core/utils/dates';
import { t } from '@/i18n';
import { MonthCalendar } from '@/ui/components/dates/MonthCalendar';
import { Picker } from '@/ui/components/picker/Picker';
import { Icon, Input, Pressable, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { isFiltered } from './filter';
import { type SearchGameFilter, ViewMode } from './records';
import type { ScheduleControls } from './ScheduleControls';

const TEXTS = 'screens.intramural.views.schedule';
const MODES = [
  [ViewMode.Day, `${TEXTS}.day`],
  [ViewMode.Week, `${TEXTS}.week`],
  [ViewMode.Month, `${TEXTS}.month`],
  [ViewMode.DateRange, `${TEXTS}.dateRange`],
] as const;

interface ScheduleSearchProps {
  filter: SearchGameFilter;
  /** The days that have games. */
  calendarIndicators?: string[] | null;
  controls: ScheduleControls;
}

/** The controls above the games: search text, filter, view mode and dates. */
export const ScheduleSearch = memo(({ filter, calendarIndicators, controls }: ScheduleSearchProps) => {
  const isRange = filter.viewMode === ViewMode.DateRange;
  return (
    <View style={styles.search}>
      <View style={styles.row}>
        <Icon name="search" xs muted />
        <Input
          placeholder={t(`${TEXTS}.searchGame`)}
          placeholderTextColor="rgba(0,0,0,0.5)"
          defaultValue={filter.text}
          returnKeyType="search"
          onSubmitEditing={event => controls.search({ text: event.nativeEvent.text })}
        />
        <Pressable onPress={controls.openFilter} aria-label={t(`${TEXTS}.filter`)} style={styles.funnel}>
          <Icon name="funnel" xs muted style={isFiltered(filter) && { color: AppColors.brand.secondary }} />
        </Pressable>
      </View>
      <View style={styles.row}>
        <Picker selectedValue={filter.viewMode} onValueChange={controls.setViewMode} style={styles.mode}>
          {MODES.map(([mode, text]) => (
            <Picker.Item key={mode} value={mode} label={t(text)} />
          ))}
        </Picker>
        {isRange && (
          <>
            <Pressable
              onPress={controls.toggleStartCalendar}
              aria-expanded={filter.showStartCalendar}
              style={styles.date}
            >
              <Text muted>{isoDay(filter.startDate)}</Text>
            </Pressable>
            <Text muted>-</Text>
          </>
        )}
        <Pressable onPress={controls.toggleCalendar} aria-expanded={filter.showCalendar} style={styles.date}>
          <Text muted>{isoDay(filter.selectedDate)}</Text>
          <Icon name="calendar-outline" xs muted />
        </Pressable>
      </View>
      {isRange && filter.showStartCalendar && (
        <GameCalendar
          {...{ filter, calendarIndicators, controls }}
          day={filter.startDate}
          onSelect={controls.selectStartDate}
        />
      )}
      {filter.showCalendar && (
        <GameCalendar
          {...{ filter, calendarIndicators, controls }}
          day={filter.selectedDate}
          onSelect={controls.selectDate}
        />
      )}
    </View>
  );
});

interface GameCalendarProps extends ScheduleSearchProps {
  day: string;
  onSelect: (day: string) => void;
}

/** A month with a dot under every day that has games. */
const GameCalendar = ({ filter, calendarIndicators, controls, day, onSelect }: GameCalendarProps) => (
  <MonthCalendar
    current={filter.currentDate.slice(0, 10)}
    selected={isoDay(day)}
    markedDates={Object.fromEntries(
      (calendarIndicators ?? []).map(date => [isoDay(date), { marked: true, dotColor: 'powderblue' }]),
    )}
    onSelect={onSelect}
    onMonthChange={controls.showMonth}
  />
);

const styles = StyleSheet.create({
  search: { paddingBottom: 4 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  funnel: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  mode: { flex: 1 },
  date: { flexDirection: 'row', alignItems: 'center', gap: 4, height: 44, paddingHorizontal: 2 },
});
