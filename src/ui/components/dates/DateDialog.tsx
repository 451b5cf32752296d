import dayjs from 'dayjs';
import { useEffect, useState } from 'react';
import DateTimePicker, { useDefaultStyles } from 'react-native-ui-datepicker';
import { t } from '@/i18n';
import { Button, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { Dialog } from '../dialog/Dialog';

export interface DateDialogProps {
  visible: boolean;
  value?: Date | string | null;
  title?: string;
  /** Nothing before or after these can be picked. */
  minDate?: Date | string;
  maxDate?: Date | string;
  /** Asks for the time of day as well. */
  withTime?: boolean;
  /** Opens on the list of years: for a day long ago. */
  startsWithYear?: boolean;
  onConfirm: (date: Date) => void;
  onCancel: () => void;
}

/** Picks a day, and a time where asked, in the device's own time zone. */
export function DateDialog({
  visible,
  value,
  title,
  withTime = false,
  startsWithYear,
  onConfirm,
  onCancel,
  ...limits
}: DateDialogProps) {
  const looks = useDefaultStyles('light');
  const [date, setDate] = useState(() => dayjs(value ?? undefined).toDate());
  useEffect(() => {
    if (visible) setDate(dayjs(value ?? limits.maxDate ?? undefined).toDate());
  }, [visible, value, limits.maxDate]);

  return (
    <Dialog visible={visible} closeWhenTapOutside tapOutsideCloseCallBack={onCancel}>
      <Dialog.Header showCloseButton={false}>
        <Text strong>{title ?? t('screens.registerDetail.pickDate')}</Text>
      </Dialog.Header>
      <Dialog.Body>
        {visible && (
          <DateTimePicker
            mode="single"
            date={date}
            timePicker={withTime}
            initialView={startsWithYear ? 'year' : 'day'}
            firstDayOfWeek={1}
            onChange={change => change.date && setDate(dayjs(change.date).toDate())}
            styles={{ ...looks, selected: { backgroundColor: AppColors.brand.primary, borderRadius: 6 } }}
            {...limits}
          />
        )}
      </Dialog.Body>
      <Dialog.Footer>
        <Button full light style={{ flex: 1 }} onPress={onCancel}>
          {t('screens.registerDetail.cancel')}
        </Button>
        <Button full primary style={{ flex: 1 }} onPress={() => onConfirm(date)}>
          {t('screens.registerDetail.confirm')}
        </Button>
      </Dialog.Footer>
    </Dialog>
  );
}
