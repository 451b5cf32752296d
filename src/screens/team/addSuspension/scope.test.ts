import { act, fireEvent, screen } from '@testing-library/react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { answerAlert, calls, lastCall, openPage, press } from '@/testing/page';
import { AddSuspensionScreen } from './AddSuspensionScreen';
import { EVERYTHING, levelsOf, Program, SuspensionType, scopeOf } from './scope';

const intramural = { ...EVERYTHING, program: Program.Intramural };

test.each([
  ['everything', EVERYTHING, -2, ''],
  ['a program', intramural, 4, 'n1'],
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

test('asks before sending a suspension again that may have been saved', async () => {
  await openPage(AddSuspensionScreen, { memberId: 'm2', teamId: 't1' });
  await lastCall('loadAddSuspensionScreen').succeed({ addSuspensionViewModel: { schoolId: 'n1' } });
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

test('suspends the member from the chosen sport until the chosen day, and then closes the page', async () => {
  jest.useFakeTimers({ now: new Date(2030, 4, 6, 15) });
  const goBack = jest.spyOn(NavigationService, 'goBack').mockImplementation(() => {});
  const choose = async (picker: string, option: string) => {
    await act(async () => fireEvent.press(screen.getByRole('combobox', { name: picker })));
    await act(async () => fireEvent.press(screen.getByRole('option', { name: option })));
  };
  await openPage(AddSuspensionScreen, { memberId: 'm2', teamId: 't1' });
  await lastCall('loadAddSuspensionScreen').succeed({ addSuspensionViewModel: { schoolId: 'n1' } });
  await choose('Suspend From Everything', 'Intramural');
  const sports = [
    { value: 's1', text: 'Soccer' },
    { value: 's2', text: 'Tennis' },
  ];
  await lastCall('getIntramuralSport').succeed(sports);
  await choose('Sport All Sports', 'Tennis');
  await choose('Ends On Indefinitely', 'Specific Date');
  await press('Ends On 05-06-2030');
  await act(async () => fireEvent.press(screen.getByText('20')));
  await press('Confirm');
  await press('Suspend Member');
  const { input, succeed } = lastCall('suspendTeamMember');
  const scope = { suspensionFromType: 1, suspensionFromId: 's2' };
  const suspensionType = SuspensionType.SpecificDate;
  expect(input).toMatchObject({ memberId: 'm2', schoolId: 'n1', suspensionType, ...scope });
  const days = [input.startDate, input.endDate].map(date => date.toDateString());
  expect(days).toEqual(['Mon May 06 2030', 'Mon May 20 2030']);
  await succeed();
  expect(screen.getByRole('button', { name: 'Suspend Member' })).toBeDisabled();
  await act(async () => jest.runOnlyPendingTimers());
  expect(goBack).toHaveBeenCalledTimes(1);
});
