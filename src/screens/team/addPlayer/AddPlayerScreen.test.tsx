import { fireEvent, screen, within } from '@testing-library/react-native';
import { Modal } from 'react-native';
import { ToastHelper } from '@/core/ToastHelper';
import { answerAlert, lastCall, openPage, press } from '@/testing/page';
import { AddPlayerScreen } from './AddPlayerScreen';

jest.mock('react-native-webview', () => ({ WebView: () => null }));

/** One of the years that the list shows first. */
const BORN = String(new Date().getFullYear() - 5);

beforeEach(async () => {
  const navParams = { teamId: 't1', teamName: 'Sharks', tab: 1, studentId: '70001' };
  await openPage(AddPlayerScreen, navParams);
  await lastCall('views/mobile/teams/addplayer').succeed({
    teamAddPlayerVm: {
      ...{ schoolId: 'n1', sidAlias: 'Card', hideStatusAndGradYear: true },
      ...{ enableNomadJoining: true, useJerseyNumbers: true, teamJerseyDic: { 7: true } },
    },
  });
});

test('keeps earlier answers when a player must be confirmed in several steps', async () => {
  const [ben, ada] = ['Ben', 'Ada'].map(firstName => ({ memberId: firstName, firstName, memberTeams: [] }));
  await lastCall('/v3/teams/t1/searchmembers').succeed({ totalCount: 2, memberList: [ben, ada] });
  await press('Add');
  await answerAlert('Add As Nomad');
  const openNumbers = () => fireEvent.press(screen.getByRole('combobox', { name: /Jersey Number/ }));
  openNumbers();
  screen.getByRole('option', { name: '7*' });
  fireEvent.press(screen.getByRole('option', { name: '8' }));
  await press('Add');
  await lastCall('players/add').fail(189, { data: [{ id: 'p', name: 'Semester Pass' }] });
  await answerAlert('Close');
  await lastCall('players/add').succeed({ notAllowJoinPlayers: [{ errorMsg: 'Full' }], ineligiblePlayers: [] });
  expect(screen.queryByText('Added')).toBeNull();
  // The question only opens above the dialog if it is rendered inside it.
  const dialog = screen.UNSAFE_getAllByType(Modal).find(({ props }) => props.visible)!;
  within(dialog).getByText('Are you sure to add this member to the team?');
  within(dialog).getByText('Are you sure continue adding this member to the team?');
  await press('Add');
  const player = { memberId: 'Ada', waiverOption: 0, jerseyNumber: '8', isNomad: true };
  expect(lastCall('players/add').input).toEqual({
    players: [{ ...player, isUsePackage: false, checkIfNeedShowPaymentAlert: true }],
    ignoreRestrictions: true,
    teamId: 't1',
  });
  await lastCall('players/add').succeed({ notAllowJoinPlayers: null, ineligiblePlayers: null });
  screen.getByText('Added');

  await press('Add');
  await answerAlert('Add');
  openNumbers();
  screen.getByRole('option', { name: '8*' });
});

test("asks what to do about a new player's student ID that does not match the sheet", async () => {
  const studentInfoFromSso = { firstName: 'Ben', lastName: 'Ray', studentEmail: 'ben@a.test' };
  await lastCall('searchmembers').succeed({ totalCount: 0, memberList: [], studentInfoFromSso });
  fireEvent.press(screen.getByRole('combobox', { name: /Birth Date/ }));
  fireEvent.press(screen.getByRole('option', { name: BORN }));
  await press('Create and Add');
  await lastCall('members/addnew').fail(404);
  await answerAlert('Update ID Sheet');
  expect(lastCall('members/addnew').input).toMatchObject({
    ...{ teamId: 't1', networkId: 'n1', firstName: 'Ben', email: 'ben@a.test', inputSID: '70001', actionType: 2 },
  });
  await lastCall('members/addnew').succeed();
  expect(screen.queryByText('Create and Add')).toBeNull();
});

test('starts a new form after each search that finds nobody', async () => {
  const nobody = { totalCount: 0, memberList: [] };
  await lastCall('searchmembers').succeed(nobody);
  fireEvent.changeText(screen.getByLabelText('First Name'), 'Anna');
  fireEvent.changeText(screen.getAllByPlaceholderText('Card')[0]!, '88888');
  await press('Start Search');
  await lastCall('searchmembers').succeed({ ...nobody, studentInfoFromSso: { firstName: 'Ben', lastName: 'Ray' } });
  await press('Create and Add');
  const values = ['First Name', 'Last Name'].map(name => screen.getByLabelText(name).props.value);
  expect(values).toEqual(['Ben', 'Ray']);
  expect(screen.getAllByPlaceholderText('Card').map(field => field.props.value)).toEqual(['88888', '88888']);
});

test('shows whose account was created when the reply is late, and keeps the next person’s form', async () => {
  const toast = jest.spyOn(ToastHelper, 'success');
  const search = async (sid: string, name: string) => {
    fireEvent.changeText(screen.getAllByPlaceholderText('Card')[0]!, sid);
    await press('Start Search');
    const studentInfoFromSso = { firstName: name, lastName: 'Ray', studentEmail: `${name}@a.test` };
    await lastCall('searchmembers').succeed({ totalCount: 0, memberList: [], studentInfoFromSso });
  };
  await search('70001', 'Ben');
  fireEvent.press(screen.getByRole('combobox', { name: /Birth Date/ }));
  fireEvent.press(screen.getByRole('option', { name: BORN }));
  await press('Create and Add');
  const ben = lastCall('members/addnew');
  await search('70002', 'Eve');
  await ben.succeed();
  expect(screen.getByLabelText('First Name').props.value).toBe('Eve');
  expect(toast).toHaveBeenLastCalledWith(expect.objectContaining({ text: expect.stringMatching(/^Ben Ray: /) }));
});

test('collapses the list of teams when the next search finds another member', async () => {
  const find = (memberId: string) =>
    lastCall('searchmembers').succeed({
      ...{ totalCount: 1 },
      memberList: [{ memberId, firstName: memberId, memberTeams: [{ teamName: `${memberId}’s team` }] }],
    });
  await find('Ben');
  fireEvent.press(screen.getByText('Teams:'));
  screen.getByText('Ben’s team');
  await press('Start Search');
  await find('Ada');
  expect(screen.queryByText('Ada’s team')).toBeNull();
});

test('adds a player as a nomad only after staff have confirmed it', async () => {
  const ada = { memberId: 'a', firstName: 'Ada', lastName: 'Lee', memberTeams: [] };
  await lastCall('searchmembers').succeed({ totalCount: 1, memberList: [ada] });
  await press('Add');
  await answerAlert('Add');
  const nomads = { notAllowJoinPlayers: [], ineligiblePlayers: [], joinAsNomadPlayers: [{ name: 'Ada Lee' }] };
  await press('Add');
  await lastCall('players/add').succeed(nomads);
  await press('Cancel');
  expect(screen.queryByText('Added')).toBeNull();
  await press('Add');
  await lastCall('players/add').succeed(null);
  expect(screen.queryByText('Added')).toBeNull();
  await press('Add');
  await lastCall('players/add').succeed(nomads);
  await press('Add');
  await lastCall('players/add').succeed(nomads);
  screen.getByText('Added');
});
