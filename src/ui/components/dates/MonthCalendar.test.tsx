import { fireEvent, render, screen } from '@testing-library/react-native';
import dayjs from 'dayjs';
import { MonthCalendar } from './MonthCalendar';
import { monthNames } from './names';

const days = () =>
  screen.getAllByLabelText(/day, /).map(({ props }) => props.accessibilityLabel ?? props['aria-label']);

test.each([
  ['2026-02-14', 1, 'Monday, January 26', 'Sunday, March 1', 'Feb 2026MonTueWedThuFriSatSun26'],
  ['2026-02-14', 0, 'Sunday, February 1', 'Saturday, February 28', 'Feb 2026SunMonTueWedThuFriSat12'],
  ['2026-11-30', 1, 'Monday, October 26', 'Sunday, December 6', 'Nov 2026MonTueWedThuFriSatSun26'],
])('shows the month of %s in whole weeks (first day: %i, where 0 is Sunday)', (day, firstDay, first, last, top) => {
  render(<MonthCalendar selected={day} firstDay={firstDay} />);
  expect(screen.root).toHaveTextContent(new RegExp(`^${top}`));
  expect([days()[0], days().at(-1)]).toEqual([first, last]);
});

test('names the months in their order', () => {
  expect(monthNames).toEqual(monthNames.map((_name, month) => dayjs(new Date(2026, month, 1)).format('MMM')));
});

test('turns to the next year, and back when a day of another month is selected', () => {
  const onSelect = jest.fn();
  const onMonthChange = jest.fn();
  const calendar = (selected: string) => (
    <MonthCalendar selected={selected} onSelect={onSelect} onMonthChange={onMonthChange} />
  );
  const { rerender } = render(calendar('2026-12-23'));
  fireEvent.press(screen.getByLabelText('Next'));
  expect(onMonthChange).toHaveBeenLastCalledWith('2027-01-01');
  expect(screen.getByText('Jan 2027')).toBeTruthy();
  fireEvent.press(screen.getByLabelText('Friday, January 8'));
  expect(onSelect.mock.calls).toEqual([['2027-01-08']]);
  rerender(calendar('2026-11-02'));
  expect(screen.getByLabelText('Monday, November 2')).toBeSelected();
  expect(screen.getByText('Nov 2026')).toBeTruthy();
});
