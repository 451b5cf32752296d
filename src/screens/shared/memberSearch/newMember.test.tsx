import { fireEvent, render, screen } from '@testing-library/react-native';
import { NewMemberForm } from './NewMemberForm';
import { NO_CRITERIA } from './records';

test('offers no empty choice of a status or a year, and sends "None" if no status is chosen', () => {
  const onCreate = jest.fn();
  const known = { firstName: 'Ann', lastName: 'Lee', email: 'ann@school.test', birthYear: 2001 };
  const vm = { sidAlias: 'Card', statusLabel: 'Status', statusList: [{ displayName: 'Staff', yearsUntilGrad: 0 }] };
  const form = { texts: 'screens.team.addPlayer', criteria: NO_CRITERIA, vm, known, onCreate } as const;
  render(<NewMemberForm {...form} onCancel={() => {}} />);
  const open = (picker: string) => fireEvent.press(screen.getByRole('combobox', { name: picker }));
  const create = () => fireEvent.press(screen.getByText('Create and Add'));
  const year = String(new Date().getFullYear());

  open(`Grad Year ${year}`);
  expect(screen.queryByRole('option', { name: 'Please select' })).toBeNull();
  fireEvent.press(screen.getByRole('option', { name: year }));
  open('Status');
  expect(screen.getAllByRole('option')).toHaveLength(1);
  create();
  expect(onCreate).toHaveBeenLastCalledWith(expect.objectContaining({ status: 'None', grad: year }));
  fireEvent.press(screen.getByRole('option', { name: 'Staff' }));
  screen.getByRole('combobox', { name: 'Grad Year None' });
  create();
  expect(onCreate).toHaveBeenLastCalledWith(expect.objectContaining({ status: 'Staff', grad: 'None' }));
});
