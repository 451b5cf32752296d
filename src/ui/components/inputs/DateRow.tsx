/*
 * Shows a date as pressable text that opens a dialog. The row itself remembers only whether the
 * dialog is open. The date belongs to the parent, which gets a new one through `onChange` after a
 * confirmation and has to pass it back as `value` before the row shows it. Cancelling closes the
 * dialog and reports nothing.
 */
import dayjs from 'dayjs';
import { useState } from 'react';
import { useDirtyTracking } from '@/core/screens/dirtyTracking';
import { t } from '@/i18n';
import { DateDialog, type DateDialogProps } from '@/ui/components/dates/DateDialog';
import { Icon, Pressable, Text } from '@/ui/kit';
import { FormRow, OVER_LABEL } from './PickerRow';

interface DateRowProps extends Pick<DateDialogProps, 'minDate' | 'maxDate' | 'startsWithYear'> {
  label: string;
  value: Date | null;
  isMissing?: boolean;
  onChange: (date: Date) => void;
}

/** A form row with a date. */
export function DateRow({ label, value, isMissing, onChange, ...limits }: DateRowProps) {
  const [isOpen, setOpen] = useState(false);
  const handleChange = useDirtyTracking(onChange);
  // The month comes first, so 5 March 2024 is shown as 03-05-2024. Null gives the prompt, which
  // the label for screen readers then contains too.
  const shown = value ? dayjs(value).format('MM-DD-YYYY') : t('screens.registerDetail.pleaseSelect');
  return (
    <FormRow label={label} hasError={isMissing}>
      <Pressable
        aria-label={`${label} ${shown}`}
        onPress={() => setOpen(true)}
        style={[OVER_LABEL, { flexDirection: 'row', alignItems: 'center', minHeight: 44 }]}
      >
        <Text muted={!value} style={{ flex: 1 }}>
          {shown}
        </Text>
        <Icon name="chevron-down" xs muted />
      </Pressable>
      <DateDialog
        {...limits}
        visible={isOpen}
        value={value}
        title={t('screens.registerDetail.pickDate')}
        onCancel={() => setOpen(false)}
        onConfirm={date => {
          setOpen(false);
          handleChange(date);
        }}
      />
    </FormRow>
  );
}
