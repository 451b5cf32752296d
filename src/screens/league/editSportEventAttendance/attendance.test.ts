import { screen } from '@testing-library/react-native';
import { lastCall, openPage, press } from '@/testing/page';
import { EVERYBODY, editAttendance } from './actions';
import { EditSportEventAttendanceScreen } from './EditSportEventAttendanceScreen';

const member = (teamId: string, memberId: string, isPlayed: boolean) => ({ teamId, memberId, isPlayed, plainName: '' });
const team = (teamId: string, ...played: boolean[]) => ({
  teamId,
  teamName: teamId,
  teamCheckStatus: 0,
  teamMembers: played.map((isPlayed, index) => member(teamId, `${teamId}${index}`, isPlayed)),
});

test('ticks a team while all its members are ticked', () => {
  const { reducer, types, initialState } = editAttendance;
  const loaded = {
    ...initialState,
    viewModel: { editAttendanceVm: { eventSubject: 'Run', eventTeamList: [team('a', true, false), team('b', false)] } },
  };
  const save = (state: typeof loaded, memberId: string, isPlayed: boolean) => {
    const savePlayersAttendanceInVO = { membersAttendance: [{ teamId: 'a', memberId, isPlayed }] };
    const start = { type: types.updateTeamMembersAttendance, runNumber: 1, savePlayersAttendanceInVO };
    const type = 'screens.league.editSportEventAttendance.updateTeamMembersAttendanceSuccess';
    return reducer(state, { type, start, data: null, error: null } as any) as typeof loaded;
  };
  const statuses = (state: typeof loaded) =>
    state.viewModel.editAttendanceVm.eventTeamList.map(({ teamCheckStatus }) => teamCheckStatus);

  const everybody = save(loaded, 'a1', true);
  expect(statuses(everybody)).toEqual([EVERYBODY, 0]);
  expect(statuses(save(everybody, 'a0', false))).toEqual([0, 0]);
});

test('saves a nomad for the team that is ticked, or for their own team when ticked alone', async () => {
  await openPage(EditSportEventAttendanceScreen, { leagueId: 'l7', sportEventId: 4 });
  const event = { entityId: 'l7', entityType: 'league', sportEventId: 4 };
  expect(lastCall('editattendance').input).toEqual(event);
  const helper = { ...member('b', 'm2', false), plainName: 'Helper' };
  const owls = { ...team('a', false), teamMembers: [member('a', 'm1', false), helper] };
  const eventTeamList = [team('b', false), owls];
  await lastCall('editattendance').succeed({ editAttendanceVm: { eventSubject: 'Run', eventTeamList } });
  expect(screen.root).toHaveTextContent(/^RunbaHelper$/);
  await press('a', 'checkbox');
  expect(lastCall('saveattendance').input).toEqual({
    sportEventId: 4,
    membersAttendance: [
      { teamId: 'a', memberId: 'm1', isPlayed: true },
      { teamId: 'a', memberId: 'm2', isPlayed: true },
    ],
  });
  await lastCall('saveattendance').fail(1);
  await press('Helper', 'checkbox');
  expect(lastCall('saveattendance').input.membersAttendance).toEqual([{ teamId: 'b', memberId: 'm2', isPlayed: true }]);
  await lastCall('saveattendance').succeed();
  expect(screen.getByRole('checkbox', { name: 'Helper' })).toBeChecked();
});
