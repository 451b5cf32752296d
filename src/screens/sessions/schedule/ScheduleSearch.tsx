import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { MarkDirtyContext, neverDirty } from '@/core/screens/dirtyTracking';
import { t } from '@/i18n';
import { MonthCalendar } from '@/ui/components/dates/MonthCalendar';
import { ChoicePicker } from '@/ui/components/dialog/FilterDialog';
import { PageHeader } from '@/ui/components/frame/PageHeader';
import { Picker } from '@/ui/components/picker/Picker';
import { HorizontalCalendar, type WeekStrip } from '@/ui/components/week/HorizontalCalendar';
import { Container, Content, Icon, Modal, Pressable, Text } from '@/ui/kit';
import type { SessionArea, SessionScheduleViewModel } from '../records';
import { SearchBy } from './filter';
import type { ScheduleControls } from './ScheduleControls';

interface ScheduleSearchProps {
  area: SessionArea;
  viewModel: SessionScheduleViewModel;
  className: string;
  controls: ScheduleControls;
}

/** The controls above the sessions: a day or a range, the class, and the days themselves. */
export function ScheduleSearch({ area, viewModel, className, controls }: ScheduleSearchProps) {
  const texts = `screens.${area}.views.schedule` as const;
  const { filter, fitnessClassList, markedDays } = viewModel;
  const strip = useRef<WeekStrip>(null);
  const selectDay = (day: string) => {
    controls.selectDay(day);
    strip.current?.showSelected();
  };
  const markedDates = Object.fromEntries(markedDays.map(day => [day, { marked: true }]));
  return (
    <View style={styles.search}>
      <View style={styles.row}>
        <MarkDirtyContext value={neverDirty}>
          <Picker selectedValue={filter.chooseDateType} onValueChange={controls.setDateType} style={styles.picker}>
            <Picker.Item value={SearchBy.Day} label={t(`${texts}.date`)} />
            <Picker.Item value={SearchBy.DateRange} label={t(`${texts}.dateRange`)} />
          </Picker>
        </MarkDirtyContext>
        <ChoicePicker
          choices={fitnessClassList ?? []}
          all={t(`${texts}.allClasses`, { class: className })}
          value={filter.classId}
          onChange={controls.setClass}
        />
      </View>
      {filter.chooseDateType === SearchBy.DateRange ? (
        <View style={styles.range}>
          <Icon name="calendar-outline" xs muted />
          <Pressable onPress={controls.openStartCalendar} aria-label={t(`${texts}.startDate`)} style={styles.date}>
            <Text muted>{filter.startDate}</Text>
          </Pressable>
          <Text muted>-</Text>
          <Pressable onPress={controls.openEndCalendar} aria-label={t(`${texts}.endDate`)} style={styles.date}>
            <Text muted>{filter.endDate}</Text>
          </Pressable>
        </View>
      ) : (
        <HorizontalCalendar
          ref={strip}
          currentDate={filter.currentDay}
          markedDates={markedDates}
          onSelectDate={controls.selectDay}
          onHeaderPress={controls.openMonth}
          onDateRangeChange={controls.showWeek}
        />
      )}
      <MonthDialog
        visible={filter.showHorizontalCalendar}
        title={t(`${texts}.date`)}
        onClose={controls.closeCalendars}
        current={filter.horizontalMonth}
        selected={filter.currentDay}
        markedDates={markedDates}
        onSelect={selectDay}
        onMonthChange={controls.showMonth}
      />
      <MonthDialog
        visible={filter.showStartCalendar}
        title={t(`${texts}.startDate`)}
        onClose={controls.closeCalendars}
        current={filter.startMonth}
        selected={filter.startDate}
        markedDates={markedDates}
        onSelect={controls.selectStartDate}
        onMonthChange={controls.showStartMonth}
      />
      <MonthDialog
        visible={filter.showEndCalendar}
        title={t(`${texts}.endDate`)}
        onClose={controls.closeCalendars}
        current={filter.endMonth}
        selected={filter.endDate}
        markedDates={markedDates}
        onSelect={controls.selectEndDate}
        onMonthChange={controls.showEndMonth}
      />
    </View>
  );
}

type MonthDialogProps = React.ComponentProps<typeof MonthCalendar> & {
  visible: boolean;
  title: string;
  onClose: () => void;
};

/** Lets the user choose a day of a month. Days with sessions have a dot. */
const MonthDialog = ({ visible, title, onClose, ...calendar }: MonthDialogProps) => (
  <Modal visible={visible} animationType="slide" onRequestClose={onClose}>
    <Container>
      <PageHeader title={title} onBack={onClose} />
      <Content>
        <MonthCalendar {...calendar} />
      </Content>
    </Container>
  </Modal>
);

const styles = StyleSheet.create({
  search: { backgroundColor: '#fff', marginBottom: 6 },
  row: { flexDirection: 'row', gap: 12, paddingHorizontal: 10 },
  picker: { flex: 1, borderBottomWidth: 1, borderBottomColor: '#E1E1E1' },
  range: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  date: { height: 44, justifyContent: 'center', paddingHorizontal: 8 },
});
