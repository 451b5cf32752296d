/*
 * Checks that a press on a column's title or on one of its cells reaches the right callback with
 * the right argument.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { TableColumn } from './TableColumn';

test('sorts by the pressed column, and opens the pressed row', () => {
  const onSort = jest.fn();
  const onPressCell = jest.fn();
  const column = { title: 'Team', sort: 'name', cells: ['Alpha', 'Beta'], total: 2 };
  render(
    <TableColumn column={column} onPressCell={onPressCell} sorting={{ sort: 'name', isReverseSort: false, onSort }} />,
  );
  fireEvent.press(screen.getByText('Team'));
  // The callback gets the column's `sort` value, not its title and no direction.
  expect(onSort.mock.calls).toEqual([['name']]);
  fireEvent.press(screen.getByText('Beta'));
  // Rows count from zero, without the title.
  expect(onPressCell.mock.calls).toEqual([[1]]);
});
