import { answerAlert, calls, lastCall, openPage, press } from '@/testing/page';
import { AddSuspensionScreen } from './AddSuspensionScreen';
import { EVERYTHING, levelsOf, Program, scopeOf } from './scope';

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
