import { render, screen } from '@testing-library/react-native';
import dayjs from 'dayjs';
import { DateDialog } from '@/ui/components/dates/DateDialog';
import { calendarTime } from './calendarTime';

beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 2, 11, 9, 0) }));
afterEach(() => jest.useRealTimers());

test.each([
  [new Date(2026, 2, 11, 23, 59), 'Today at 11:59 PM'],
  [new Date(2026, 2, 10, 0, 0), 'Yesterday at 12:00 AM'],
  [new Date(2026, 2, 12, 0, 1), 'Tomorrow at 12:01 AM'],
  [new Date(2026, 2, 5, 17, 30), 'Last Thursday at 5:30 PM'],
  [new Date(2026, 2, 4, 17, 30), '03/04/2026'],
])('shows %s as "%s" on March 11, 2026, even while a date dialog is open', (time, name) => {
  render(<DateDialog visible value="2026-03-11" onConfirm={() => {}} onCancel={() => {}} />);
  expect(screen.getByText('11')).toBeTruthy();
  expect(calendarTime(dayjs(time).format())).toBe(name);
});
