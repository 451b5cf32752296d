import { fireEvent, render, screen } from '@testing-library/react-native';
import { ToastHelper } from '@/core/ToastHelper';
import { NewMemberForm } from './NewMemberForm';
import { NO_CRITERIA } from './records';

test('offers no empty choice of a status or a year, and sends "None" if no status is chosen', () => {
  const onCreate = jest.fn();
  const known = { firstName: 'Ann', lastName: 'Lee', email: 'ann@school.test', birthDate: new Date(2001, 4, 20) };
  const statusList = [{ displayName: 'Staff', yearsUntilGrad: 0 }];
  const vm = { sidAlias: 'Card', statusLabel: 'Status', statusList, showMonthday: true };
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
  expect(onCreate).toHaveBeenLastCalledWith(
    expect.objectContaining({ status: 'Staff', grad: 'None', dob: '2001-05-20' }),
  );
});

test('lists everything that is missing before an account is created', () => {
  const toast = jest.spyOn(ToastHelper, 'danger').mockImplementation(() => {});
  const vm = { sidAlias: 'Card', customQuestions: [{ id: 'q', title: 'Allergies', type: 0 }] };
  const onCreate = jest.fn();
  const form = { texts: 'screens.team.addPlayer', criteria: NO_CRITERIA, vm, onCreate } as const;
  render(<NewMemberForm {...form} onCancel={() => {}} />);
  const problems = () => {
    fireEvent.press(screen.getByText('Create and Add'));
    return toast.mock.lastCall![0] as { text: string };
  };
  const rest = 'Please Choose a Valid Birthday\nPlease fill all custom questions!';
  expect(problems().text).toBe(`Please input email!\nPlease input first name!\nPlease input last name!\n${rest}`);
  for (const [field, text] of Object.entries({ Email: 'ann', 'Last Name': 'Lee' })) {
    fireEvent.changeText(screen.getByPlaceholderText(field), text);
  }
  expect(problems().text).toBe(`Please input a valid email!\nPlease input first name!\n${rest}`);
  expect(onCreate).not.toHaveBeenCalled();
});
