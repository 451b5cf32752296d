import { act, fireEvent, screen } from '@testing-library/react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { answerAlert, calls, lastCall, openPage, press } from '@/testing/page';
import { AddSuspensionScreen } from './AddSuspensionScreen';
import { EVERYTHING, levelsOf, Program, scopeOf } from './scope';

const intramural = { ...EVERYTHING, program: Program.Intramural };

test.each([
  ['everything', EVERYTHING, -2, ''],
  ['all intramural sports', intramural, 4, 'n1'],
  ['all classes', { ...EVERYTHING, program: Program.Fitness }, 5, 'n1'],
  ['all clubs', { ...EVERYTHING, program: Program.Club }, 6, 'n1'],
  ['a sport', { ...intramural, sportId: 's1' }, 1, 's1'],
  ['a league', { ...intramural, sportId: 's1', leagueId: 'l1' }, 0, 'l1'],
  ['a team', { ...intramural, sportId: 's1', leagueId: 'l1', teamId: 't1' }, -1, 't1'],
  ['a class', { ...EVERYTHING, program: Program.Fitness, classId: '7' }, 2, '7'],
])('limits a suspension to the narrowest choice: %s', (_name, choices, suspensionFromType, suspensionFromId) => {
  expect(scopeOf(choices, 'n1')).toEqual({ suspensionFromType, suspensionFromId });
});

test('offers a picker only after the choice above it', () => {
  expect(levelsOf(EVERYTHING, 'n1')).toEqual([]);
  expect(levelsOf({ ...intramural, sportId: 's1' }, 'n1').map(({ list, target }) => [list, target])).toEqual([
    ['getIntramuralSportList', 'n1'],
    ['getLeagueList', 's1'],
  ]);
  expect(levelsOf({ ...EVERYTHING, program: Program.Club }, 'n1')[0]?.list).toBe('getClubSportList');
});

async function openForm() {
  await openPage(AddSuspensionScreen, { memberId: 'm2', teamId: 't1' });
  await lastCall('loadAddSuspensionScreen').succeed({
    addSuspensionViewModel: { schoolId: 'n1', enableFitness: true, enableClub: true },
  });
}
const choose = async (picker: string, option: string) => {
  await act(async () => fireEvent.press(screen.getByRole('combobox', { name: picker })));
  await act(async () => fireEvent.press(screen.getByRole('option', { name: option })));
};
const type = (field: string, text: string) => fireEvent.changeText(screen.getByLabelText(field), text);

test('asks before sending a suspension again that may have been saved', async () => {
  await openForm();
  const count = () => calls.filter(({ path }) => path.includes('suspendTeamMember')).length;
  await press('Suspend Member');
  await lastCall('suspendTeamMember').fail(1);
  await press('Suspend Member');
  await lastCall('suspendTeamMember').fail(1, { isUnreachable: true });
  await press('Suspend Member');
  expect(count()).toBe(2);
  await answerAlert('Yes');
  expect(count()).toBe(3);
});

test('sends when a suspension ends: after a payment, or after some games of the chosen team', async () => {
  await openForm();
  await choose('Ends On Indefinitely', 'Amount Paid');
  type('$', '25');
  await choose('Aceept Online Payment No', 'Yes');
  await choose('Suspend From Everything', 'Club');
  await press('Suspend Member');
  expect(lastCall('suspendTeamMember').input).toMatchObject({
    suspensionType: 1,
    paymentAmount: '25',
    acceptOnlinePayment: true,
    suspensionFromType: 6,
    suspensionFromId: 'n1',
  });
  await lastCall('suspendTeamMember').fail(1);

  await choose('Ends On Amount Paid', 'Number of Games');
  const teams = [
    { value: 't1', text: 'Otters' },
    { value: 't2', text: 'Lynx' },
  ];
  await lastCall('getMemberTeamList').succeed(teams);
  await choose('Number of Games 1', '3');
  await choose('Suspend From Otters', 'Lynx');
  await press('Suspend Member');
  expect(lastCall('suspendTeamMember').input).toMatchObject({
    suspensionType: 3,
    gamesNumber: 3,
    suspensionFromType: -1,
    suspensionFromId: 't2',
  });
});

test('suspends a member from one sport until the chosen day, with everything that was entered, and closes the page', async () => {
  jest.useFakeTimers({ now: new Date(2030, 4, 6, 15) });
  const goBack = jest.spyOn(NavigationService, 'goBack').mockImplementation(() => {});
  const chooseDay = async (field: string, day: string) => {
    await press(field);
    await act(async () => fireEvent.press(screen.getByText(day)));
    await press('Confirm');
  };
  await openForm();
  await choose('Suspend From Everything', 'Intramural');
  const sports = [
    { value: 's1', text: 'Soccer' },
    { value: 's2', text: 'Tennis' },
  ];
  await lastCall('getIntramuralSport').succeed(sports);
  await choose('Sport All Sports', 'Tennis');
  await choose('Ends On Indefinitely', 'Specific Date');
  await chooseDay('Starts On 05-06-2030', '8');
  await chooseDay('Ends On 05-06-2030', '20');
  type('Suspension Reason', 'Fighting');
  type('Suspension Instruction', 'Write an apology.');
  await choose('Send Email No', 'Yes');
  await press('Suspend Member');
  const { input, succeed } = lastCall('suspendTeamMember');
  const days = { startDate: input.startDate.toDateString(), endDate: input.endDate.toDateString() };
  expect({ ...input, ...days }).toEqual({
    memberId: 'm2',
    schoolId: 'n1',
    suspensionFromType: 1,
    suspensionFromId: 's2',
    suspensionType: 0,
    startDate: 'Wed May 08 2030',
    endDate: 'Mon May 20 2030',
    suspensionDescription: 'Fighting',
    suspensionInstruction: 'Write an apology.',
    sendEmail: true,
    // These fields belong to other kinds of suspensions.
    paymentAmount: '',
    acceptOnlinePayment: false,
    gamesNumber: 1,
  });
  await succeed();
  expect(screen.getByRole('button', { name: 'Suspend Member' })).toBeDisabled();
  await act(async () => jest.runOnlyPendingTimers());
  expect(goBack).toHaveBeenCalledTimes(1);
});
