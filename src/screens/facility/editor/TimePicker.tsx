import { Picker, type PickerProps } from '@/ui/components/picker/Picker';
import { HALF_HOURS } from './halfHours';

interface TimePickerProps extends Omit<PickerProps, 'selectedValue' | 'onValueChange' | 'children'> {
  time?: string;
  onChange: (time: string) => void;
}

/** Picks a half hour of the day. If the server's time is between two half hours, it is shown unchanged. */
export const TimePicker = ({ time, onChange, ...props }: TimePickerProps) => (
  <Picker selectedValue={time} onValueChange={onChange} placeholder={time || '--'} {...props}>
    {HALF_HOURS.map(halfHour => (
      <Picker.Item key={halfHour} label={halfHour} value={halfHour} />
    ))}
  </Picker>
);
