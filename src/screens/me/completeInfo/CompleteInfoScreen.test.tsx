import { act, fireEvent, screen } from '@testing-library/react-native';
import { lastCall, openPage, press } from '@/testing/page';
import { CompleteInfoScreen } from './CompleteInfoScreen';

const VM = { userName: 'Ada', email: 'ada@demo.test', birthdate: '2001-05-20' };

test('shows a text field for a dropdown question without options', async () => {
  await openPage(CompleteInfoScreen);
  const dropdownQuestions = [{ id: 'q', question: 'Size?', options: null, selectedValue: 'Please Select' }];
  await lastCall('getcompleteinfo').succeed({ completeInfoVm: { ...VM, gender: 'Male', dropdownQuestions } });
  fireEvent.changeText(screen.getByLabelText('Size?'), 'M');
  await press('Submit');
  expect(lastCall('me/completeinfo').input).toMatchObject({ answers: [{ id: 'q', answer: 'M' }] });
});

test('requires a type of league, and keeps it when the selected gender is tapped again', async () => {
  await openPage(CompleteInfoScreen);
  const completeInfoVm = { ...VM, nonBinary: true };
  await lastCall('getcompleteinfo').succeed({ completeInfoVm });
  await press('Submit');
  expect(lastCall('completeinfo').path).toContain('getcompleteinfo');

  const choose = async (row: RegExp, option: string) => {
    await act(async () => fireEvent.press(screen.getByRole('combobox', { name: row })));
    await act(async () => fireEvent.press(screen.getByRole('option', { name: option })));
  };
  await choose(/Which type of league/, 'Woman');
  await choose(/I Participate As/, 'Non-Binary');
  await press('Submit');
  expect(lastCall('me/completeinfo').input).toMatchObject({ gender: 'female', nonBinary: true });
});
