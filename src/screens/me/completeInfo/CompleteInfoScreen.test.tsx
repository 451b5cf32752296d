import { act, fireEvent, screen } from '@testing-library/react-native';
import { lastCall, openPage, press } from '@/testing/page';
import { CompleteInfoScreen } from './CompleteInfoScreen';

const VM = {
  userName: 'Ada Hill',
  firstName: 'Ada',
  lastName: 'Hill',
  email: 'ada@demo.test',
  birthdate: '2001-05-20',
};

const choose = async (row: RegExp, option: string) => {
  await act(async () => fireEvent.press(screen.getByRole('combobox', { name: row })));
  await act(async () => fireEvent.press(screen.getByRole('option', { name: option })));
};

test('sends everything that was entered, and shows a text field for a dropdown question without options', async () => {
  await openPage(CompleteInfoScreen);
  const completeInfoVm = {
    ...VM,
    gender: 'Male',
    showMonthday: true,
    statusTitle: 'Status',
    status: 'Junior',
    statusList: [
      { key: 'Junior', value: 'Student' },
      { key: 'Alumni', value: 'Former student' },
    ],
    grad: 2031,
    gradYearList: [2031, 2032],
    enableAffiliation: true,
    affiliationId: 'a1',
    affiliationList: [
      { key: 'a1', value: 'Guest' },
      { key: 'a2', value: 'Staff' },
    ],
    textQuestions: [{ id: 't', question: 'Why?', answer: 'Fun' }],
    dropdownQuestions: [
      { id: 'd', question: 'Color?', options: ['Red', 'Blue'], selectedValue: 'Red' },
      { id: 'q', question: 'Size?', options: null, selectedValue: 'Please Select' },
    ],
  };
  await lastCall('getcompleteinfo').succeed({ completeInfoVm });
  expect(screen.root).toHaveTextContent(/User NameAda HillEmailada@demo\.testI Participate AsMan/);
  expect(screen.root).toHaveTextContent(/AsManStatusStudentGrad Year2031AffiliationGuestBirthday05-20-2001/);
  await choose(/I Participate As/, 'Non-Binary');
  await choose(/Which type of league/, 'Woman');
  await choose(/^Status/, 'Former student');
  await choose(/^Grad Year/, '2032');
  await choose(/^Affiliation/, 'Staff');
  await press('Birthday 05-20-2001');
  fireEvent.press(screen.getByText('12'));
  await press('Confirm');
  fireEvent.changeText(screen.getByLabelText('Why?'), 'Health');
  await choose(/^Red/, 'Blue');
  fireEvent.changeText(screen.getByLabelText('Size?'), 'M');
  await press('Submit');
  expect(lastCall('me/completeinfo').input).toEqual({
    memberId: 'm1',
    email: 'ada@demo.test',
    firstName: 'Ada',
    lastName: 'Hill',
    gender: 'female',
    nonBinary: true,
    yearInSchool: 'Alumni',
    gradYear: '2032',
    affiliationId: 'a2',
    dob: '2001-05-12',
    birthYear: 2001,
    birthDate: 12,
    answers: [
      { id: 't', answer: 'Health' },
      { id: 'd', answer: 'Blue' },
      { id: 'q', answer: 'M' },
    ],
    // The form returns these two settings of the school.
    hideGender: false,
    removeNonBinaryOption: false,
  });
});

test('requires a type of league, keeps it when the gender is tapped again, and accepts a year of birth', async () => {
  await openPage(CompleteInfoScreen);
  const completeInfoVm = { ...VM, nonBinary: true };
  await lastCall('getcompleteinfo').succeed({ completeInfoVm });
  await press('Submit');
  expect(lastCall('completeinfo').path).toContain('getcompleteinfo');

  await choose(/Which type of league/, 'Woman');
  await choose(/I Participate As/, 'Non-Binary');
  const birthYear = new Date().getFullYear() - 5;
  await choose(/^Birthday/, `${birthYear}`);
  await press('Submit');
  const entries = { gender: 'female', nonBinary: true, dob: `${birthYear}-01-01`, birthYear };
  expect(lastCall('me/completeinfo').input).toMatchObject(entries);

  await openPage(CompleteInfoScreen);
  const withoutBirthday = { ...VM, birthdate: '1900-01-01', showMonthday: true };
  await lastCall('getcompleteinfo').succeed({ completeInfoVm: withoutBirthday });
  expect(screen.root).toHaveTextContent(/BirthdayPlease selectSubmit$/);
});
