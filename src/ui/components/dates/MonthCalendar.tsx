import { Calendar, type CalendarProps, LocaleConfig } from 'react-native-calendars';
import { t } from '@/i18n';
import { AppColors } from '@/ui/styles';

const MONTHS = ['jan', 'feb', 'mar', 'apr', 'may', 'jun', 'jul', 'aug', 'sep', 'oct', 'nov', 'dec'] as const;
const DAYS = ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat'] as const;
const monthNames = MONTHS.map(month => t(`screens.member.games.${month}`));
const dayNames = DAYS.map(day => t(`screens.member.games.${day}`));
LocaleConfig.locales[''] = { monthNames, monthNamesShort: monthNames, dayNames, dayNamesShort: dayNames };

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
      markedDates={marks}
      onDayPress={({ dateString }) => onSelect?.(dateString)}
      onMonthChange={({ year, month }) => onMonthChange?.(`${year}-${String(month).padStart(2, '0')}-01`)}
      theme={{ arrowColor: primary, todayTextColor: primary, dotColor: warning, selectedDayBackgroundColor: primary }}
      {...props}
    />
  );
}
