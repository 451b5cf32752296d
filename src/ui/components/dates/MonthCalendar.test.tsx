import { fireEvent, render, screen } from '@testing-library/react-native';
import { MonthCalendar } from './MonthCalendar';

const days = () =>
  screen.getAllByLabelText(/day, /).map(({ props }) => props.accessibilityLabel ?? props['aria-label']);

test.each([
  ['2026-02-14', 1, 'Monday, January 26', 'Sunday, March 1'],
  ['2026-02-14', 0, 'Sunday, February 1', 'Saturday, February 28'],
  ['2026-11-30', 1, 'Monday, October 26', 'Sunday, December 6'],
])('shows the month of %s in whole weeks (first day: %i, where 0 is Sunday)', (selected, firstDay, first, last) => {
  render(<MonthCalendar selected={selected} firstDay={firstDay} />);
  expect([days()[0], days().at(-1)]).toEqual([first, last]);
});

test('turns to the next year, and back when a day of another month is selected', () => {
  const onMonthChange = jest.fn();
  const calendar = (selected: string) => <MonthCalendar selected={selected} onMonthChange={onMonthChange} />;
  const { rerender } = render(calendar('2026-12-23'));
  fireEvent.press(screen.getByLabelText('Next'));
  expect(onMonthChange).toHaveBeenLastCalledWith('2027-01-01');
  expect(screen.getByText('Jan 2027')).toBeTruthy();
  rerender(calendar('2026-11-02'));
  expect(screen.getByText('Nov 2026')).toBeTruthy();
});
