import type { CalendarProps, DateData } from 'react-native-calendars';
// The package's own entry would bring all its other calendars along.
import Calendar from 'react-native-calendars/src/calendar';
import BasicDay, { type BasicDayProps } from 'react-native-calendars/src/calendar/day/basic';
// @ts-expect-error The package brings no types.
import XDate from 'xdate';
import { t } from '@/i18n';
import { Icon } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { dayNames, monthNames } from './names';

XDate.locales[''] = { monthNames, monthNamesShort: monthNames, dayNames, dayNamesShort: dayNames };

export interface MonthCalendarProps extends Omit<CalendarProps, 'onDayPress' | 'onMonthChange'> {
  /** The selected day, as "YYYY-MM-DD" like every day here. */
  selected?: string;
  onSelect?: (day: string) => void;
  /** Another month is shown; it gets its first day. */
  onMonthChange?: (firstDay: string) => void;
}

/** One month with marks; `markedDates` has an entry per day. */
export function MonthCalendar({ selected, onSelect, onMonthChange, markedDates, ...props }: MonthCalendarProps) {
  const { primary, warning } = AppColors.brand;
  const marks = { ...markedDates };
  if (selected) marks[selected] = { ...marks[selected], selected: true, selectedColor: primary };
  return (
    <Calendar
      current={selected}
      firstDay={1}
      dayComponent={Day}
      markedDates={marks}
      onDayPress={({ dateString }) => onSelect?.(dateString)}
      onMonthChange={({ year, month }) => onMonthChange?.(`${year}-${String(month).padStart(2, '0')}-01`)}
      renderArrow={direction => (
        <Icon
          xs
          name={direction === 'left' ? 'chevron-back' : 'chevron-forward'}
          label={t(`screens.league.takeQuiz.${direction === 'left' ? 'previous' : 'next'}`)}
          style={{ color: primary }}
        />
      )}
      theme={{ todayTextColor: primary, dotColor: warning, selectedDayBackgroundColor: primary }}
      {...props}
    />
  );
}

const WEEKEND = [0, 6];

/** The calendar's own day, in grey on a weekend. */
const Day = ({ date, theme, ...day }: Omit<BasicDayProps, 'date'> & { date?: DateData }) => {
  const isWeekend = date && WEEKEND.includes(new Date(date.year, date.month - 1, date.day).getDay());
  const colors = isWeekend ? { ...theme, dayTextColor: AppColors.brand.webTies } : theme;
  return <BasicDay {...day} date={date?.dateString} theme={colors} />;
};
