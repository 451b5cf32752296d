import dayjs from 'dayjs';
import type {} from 'dayjs/plugin/localeData';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { type CalendarComponents, useDefaultStyles } from 'react-native-ui-datepicker';
import { Pressable, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { dayNames, monthNames } from './names';

const frame = { borderWidth: 1, borderRadius: 6 } as const;
const chosen = () => ({ ...frame, borderColor: AppColors.brand.primary, backgroundColor: AppColors.brand.primary });

/** The date picker's styles, in the school's color. No day is marked until `isPicked` is true. */
export function usePickerStyles(isPicked: boolean) {
  const defaults = useDefaultStyles('light');
  const { fontScale } = useWindowDimensions();
  return {
    ...defaults,
    // Undo the phone's text scaling, because the picker's cells don't grow with their texts.
    day_label: { ...defaults.day_label, fontSize: 14 / fontScale },
    year_label: { ...defaults.year_label, fontSize: 14 / fontScale },
    year_selector_label: { ...defaults.year_selector_label, fontSize: 16 / fontScale },
    ...(isPicked ? { selected: chosen() } : { selected: {}, selected_label: {} }),
    selected_year: chosen(),
  };
}

/** Shows names in the app's language. The picker's own `locale` would change the language of every date in the app. */
export const pickerNames: CalendarComponents = {
  Weekday: ({ index }) => (
    <Text xs muted>
      {dayNames[index]}
    </Text>
  ),
  Month: ({ index, isSelected }) => (
    <View style={[styles.month, isSelected && chosen()]}>
      <Text style={isSelected && { color: '#fff' }}>{monthNames[index]}</Text>
    </View>
  ),
  MonthSelector: ({ text, onPress }) => (
    <Pressable onPress={onPress} hitSlop={12}>
      <Text style={styles.heading}>{monthNames[dayjs.months().indexOf(text)]}</Text>
    </Pressable>
  ),
};

const styles = StyleSheet.create({
  month: { ...frame, borderColor: '#e4e4e7', flex: 1, width: '100%', alignItems: 'center', justifyContent: 'center' },
  heading: { fontSize: 16, fontWeight: '500' },
});
