import dayjs from 'dayjs';
import { useState } from 'react';
import { t } from '@/i18n';
import { DateDialog, type DateDialogProps } from '@/ui/components/dates/DateDialog';
import { Pressed, Text } from '@/ui/kit';
import { Row } from './Choice';

interface DateRowProps extends Pick<DateDialogProps, 'minDate' | 'maxDate' | 'startsWithYear'> {
  label: string;
  value: Date | null;
  onChange: (date: Date) => void;
}

/** A line of a form that asks for a day. */
export function DateRow({ label, value, onChange, ...limits }: DateRowProps) {
  const [isOpen, setOpen] = useState(false);
  return (
    <Row label={label}>
      <Pressed onPress={() => setOpen(true)} style={{ minHeight: 44, justifyContent: 'center' }}>
        <Text muted={!value}>
          {value ? dayjs(value).format('MM-DD-YYYY') : t('screens.registerDetail.pleaseSelect')}
        </Text>
      </Pressed>
      <DateDialog
        {...limits}
        visible={isOpen}
        value={value}
        title={t('screens.registerDetail.pickDate')}
        onCancel={() => setOpen(false)}
        onConfirm={date => {
          setOpen(false);
          onChange(date);
        }}
      />
    </Row>
  );
}
