/*
 * Runs the wizard's screen against the app's store, with `ApiService` replaced by a table of
 * replies by path. Before each test the table is copied afresh and a member is logged in. A test
 * then calls `start` to open the page, makes choices with `pick`, and checks the pickers, the
 * button, the alert or the page that opens. Both helpers wait until no reply is pending, so a test
 * must change `replies` before the step that sends the request.
 */
import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { ApiService } from '@/core/api/ApiService';
import { NavigationService } from '@/core/navigation/NavigationService';
import { mountHost } from '@/core/prompts';
import { LoginActionTypes } from '@/core/session/actionTypes';
import { invalidatePages } from '@/core/store/autoRefetch';
import { StoreManager } from '@/core/store/StoreManager';
import { GlobalNavigationWizardScreen } from './GlobalNavigationWizardScreen';

/**
 * Status 3 is "Open". Without fee fields, the button shows no fee.
 */
const league = (id: string, overrides: object = {}) => ({
  id,
  name: `League ${id}`,
  status: 3,
  allowFreeAgent: true,
  ...overrides,
});
const division = (id: string, name: string) => ({ id, name, league: { name: 'Cup' } });
/**
 * Of the combinations used here, (true, true) lists the divisions and then "Queue", (false, true)
 * offers the league or its waitlist, and (false, false) shows no division picker.
 */
const level = (isDivisionLevel: boolean, allowWaitList: boolean) => ({
  name: 'Cup',
  isDivisionLevel,
  allowWaitList,
  waitlistAlias: 'Queue',
  defaultDivisionId: 'd0',
});
const parentIds = { network: { id: 'n1' }, sport: { id: 's1' } };

/**
 * The keys must match the paths that the service builds character by character, including the
 * query. Some entries are edge cases: `l2` has a status outside `LEAGUE_STATUS` and a fee of 0,
 * and `t9` has no division, which places it on the waitlist.
 */
const REPLIES = {
  '/me/networks': [
    { id: 'n1', name: 'Hill' },
    { id: 'n2', name: 'Lake' },
  ],
  '/me': { network: { id: 'n1' } },
  '/me/sports/open?network=n1': [{ id: 's1', name: 'Soccer' }],
  '/networks/n1/sports/search?q=': [
    { id: 's1', name: 'Soccer' },
    { id: 's2', name: 'Rugby' },
  ],
  '/networks/n2/sports/search?q=': [],
  '/v2/networks/n1/sports/s1/leagues': [
    league('l1'),
    league('l2', { status: 9, chargeTeam: true, teamPaymentAmount: 0 }),
    league('l3', { freeAgentFeeAmount: 5, chargeTeam: true, teamPaymentAmount: 40 }),
    league('l4', { allowFreeAgent: false }),
  ],
  '/v2/networks/n1/sports/s2/leagues': [league('l9')],
  '/leagues/l2': { id: 'l2', ...parentIds },
  '/leagues/l3': { id: 'l3', ...parentIds },
  '/teams/t1': { id: 't1', ...parentIds, league: { id: 'l1' }, division: { id: 'd1' } },
  '/teams/t9': { id: 't9', ...parentIds, league: { id: 'l1' }, division: null },
  '/leagues/l1/divisions': [division('d1', 'North')],
  '/leagues/l2/divisions': [division('d0', 'All')],
  '/leagues/l3/divisions': [division('d3', 'All')],
  '/v3/leagues/l1': level(true, true),
  '/v3/leagues/l2': level(false, false),
  '/v3/leagues/l3': level(false, true),
  '/divisions/d1/teams': [{ id: 't1', name: 'Otters' }],
  '/leagues/l1/waitlist': [{ id: 't9', name: 'Moose' }],
  '/me/teams/cancreate?league=l2&division=': { returnValue: true },
  '/me/teams/cancreate?league=l3&division=d3': { returnValue: true },
  '/v3/me/teams/t1/canjoin': { returnValue: false, code: 126, message: 'The server’s own words' },
  '/v3/me/teams/t9/canjoin': { returnValue: true },
  '/v3/leagues/canjoinasfreeagent': { returnValue: true },
};

/** The server's replies by path. Requests with any other path fail. */
let replies: Record<string, unknown>;
/**
 * Counts the replies that are waiting for their timer. A delayed reply isn't counted, otherwise
 * `settle` would never end.
 */
let inFlight = 0;
/** The reply for `path` doesn't arrive until the test calls `send`. */
let delayedReply: { path?: string; send?: () => void };
const openPage = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
const showAlert = jest.fn();

beforeEach(() => {
  // A copy, so that replies changed by one test don't reach the next.
  replies = { ...REPLIES };
  delayedReply = {};
  inFlight = 0;
  openPage.mockClear();
  mountHost('alert', { show: showAlert });
  const answer = (path: string, _input: any, onSuccess: any, onFailure: any) => {
    // Looks up the reply when it is sent, not when it is requested. A path that is missing from
    // the table fails with the message "Lost".
    const send = () =>
      act(() => (path in replies ? onSuccess(replies[path]) : onFailure({ code: 1, message: 'Lost' })));
    if (path === delayedReply.path) {
      delayedReply.send = send;
      return;
    }
    inFlight++;
    // Replies arrive after the request has returned, as they would from a server.
    setTimeout(() => {
      inFlight--;
      send();
    });
  };
  jest.spyOn(ApiService, 'get').mockImplementation(answer);
  jest.spyOn(ApiService, 'post').mockImplementation(answer);
  StoreManager.getStore().dispatch({ type: LoginActionTypes.LOGIN_SUCCESS, data: { userId: 'm1' } });
});

/** Waits for all replies, including those to requests that other replies have caused. */
async function settle() {
  // The count is read after `act` has ended, because a reply can lead to further requests, such as
  // the sports after the school. The loop then goes round again.
  do await act(() => new Promise<void>(resolve => setTimeout(resolve, 5)));
  while (inFlight > 0);
}
async function start(action: string, entityType?: string, entityId?: string) {
  const route = { params: { navParams: { action, entityType, entityId } } };
  render(
    <Provider store={StoreManager.getStore()}>
      <GlobalNavigationWizardScreen route={route} />
    </Provider>,
  );
  await settle();
}
const pickers = () => screen.getAllByRole('combobox');
/**
 * Reads the text that each picker shows, which is the chosen name or the placeholder. `getByText`
 * throws unless exactly one text matches.
 */
const chosen = () => pickers().map(picker => within(picker).getByText(/./).props.children);
/**
 * `at` counts the pickers on the screen from 0, so when a team is joined, 3 is the division and 4
 * the team.
 */
async function pick(at: number, name: string) {
  fireEvent.press(pickers()[at]!);
  fireEvent.press(within(screen.getAllByRole('option', { name }).pop()!).getByText(name));
  await settle();
}

// The first case also checks that upper case in the action and the entity type does no harm. In
// the second, status 9 has no name, which leaves two spaces between the brackets, and the hidden
// division is sent as an empty text. In the third, the league's only division is chosen without
// the user's help.
test.each([
  ['JOINTEAM', 'TEAM', 't9', ['League l1', 'Queue', 'Moose'], 'Join Team', 'APP_TEAM_JOIN_TEAM', { teamId: 't9' }],
  [
    'createTeam',
    'league',
    'l2',
    ['League l2 (  )'],
    'Create Team',
    'APP_LEAGUE_CREATE_TEAM',
    { schoolId: 'n1', leagueId: 'l2', divisionId: '' },
  ],
  [
    'createTeam',
    'league',
    'l3',
    ['League l3 ( Open )', 'Create team in league - Cup'],
    'Create Team ( Fee - $40.00)',
    'APP_LEAGUE_CREATE_TEAM',
    { schoolId: 'n1', leagueId: 'l3', divisionId: 'd3' },
  ],
  [
    'joinfreeagents',
    'league',
    'l3',
    ['League l3'],
    'Join as Free Agent ( Fee - $5.00)',
    'APP_LEAGUE_JOIN_FREE_AGENTS',
    { leagueId: 'l3' },
  ],
])('preselects the choices for the action "%s" of the %s %s', async (action, type, id, way, button, route, params) => {
  await start(action, type, id);
  expect(chosen()).toEqual(['Hill', 'Soccer', ...way]);
  fireEvent.press(screen.getByRole('button', { name: button }));
  // The page's own parameters are passed on along with those from the mode's `paramsOf`.
  expect(openPage).toHaveBeenCalledWith(route, { action, entityType: type, entityId: id, ...params });
});

test("shows each league's state to a captain, and the player's fee to a member who joins a team", async () => {
  // The three amounts differ, so a fee taken from the wrong field would show up on the button.
  const fees = { chargeTeam: true, teamPaymentAmount: 40, chargePlayer: true, playerPaymentAmount: 8 };
  // League `l1` gets status 0, "Waitlist", and so on up to `l6` with status 5, "Closed".
  replies['/v2/networks/n1/sports/s1/leagues'] = [1, 2, 3, 4, 5, 6].map(at =>
    league(`l${at}`, { status: at - 1, ...fees, freeAgentFeeAmount: 5 }),
  );
  await start('createTeam', 'league', 'l2');
  fireEvent.press(pickers()[2]!);
  const states = ['Waitlist', 'Upcoming', 'PreJoin', 'Open', 'Additions', 'Closed'];
  for (const [at, state] of states.entries()) screen.getByRole('option', { name: `League l${at + 1} ( ${state} )` });
  // Removes the first screen, so that the queries below find only the second one.
  screen.unmount();
  await start('joinTeam', 'team', 't9');
  screen.getByRole('button', { name: 'Join Team ( Fee - $8.00)' });
});

test('shows why the member may not continue, and continues when the server allows it', async () => {
  await start('joinTeam', 'team', 't1');
  // The first press still uses the refusal that was loaded on opening. The new reply counts only
  // from the second press, once another check has run.
  replies['/v3/me/teams/t1/canjoin'] = { returnValue: true };
  fireEvent.press(screen.getByText('Join Team'));
  expect(openPage).not.toHaveBeenCalled();
  // The app has its own text for code 126, which takes precedence over the server's message.
  const message = 'You have a pending request to join this team.';
  expect(showAlert).toHaveBeenCalledWith(expect.objectContaining({ message }));
  await settle();
  fireEvent.press(screen.getByText('Join Team'));
  expect(openPage).toHaveBeenCalledTimes(1);
});

test('refuses a member who has joined the team since the first check', async () => {
  await start('joinTeam', 'team', 't9');
  await pick(3, 'North');
  // Must be set before the team is picked, because choosing the last level starts the check.
  replies['/v3/me/teams/t1/canjoin'] = { returnValue: true };
  await pick(4, 'Otters');
  // This refusal has no code, so the server's message is shown. Its tags are removed and its
  // entities decoded, and `<U18>` survives only if the tags go first.
  replies['/v3/me/teams/t1/canjoin'] = { returnValue: false, message: 'You are on <b>this</b> &lt;U18&gt; team.' };
  // Makes the page load its data again, so the refusal replaces the earlier permission without a
  // new choice.
  invalidatePages();
  await settle();
  fireEvent.press(screen.getByText('Join Team'));
  expect(showAlert).toHaveBeenCalledWith(expect.objectContaining({ message: 'You are on this <U18> team.' }));
});

test('resets the levels below after another choice, disables the button, and ignores late replies', async () => {
  await start('joinTeam', 'team', 't9');
  // Holds back the leagues for Rugby, so the league picker is still loading when the choices are
  // checked.
  delayedReply.path = '/v2/networks/n1/sports/s2/leagues';
  await pick(1, 'Rugby');
  const open = ['LOADING', 'Select Division', 'Select Team'];
  expect(chosen()).toEqual(['Hill', 'Rugby', ...open]);
  expect(screen.getByRole('button', { name: 'Join Team' })).toBeDisabled();

  await pick(0, 'Lake');
  // The leagues for `n1` and `s2` arrive when `n2` is already chosen. `currentRunOf` compares the
  // recorded `networkId` with the choice and drops the run, so "League l9" is never offered.
  delayedReply.send!();
  expect(chosen()).toEqual(['Lake', 'Select Sport', 'Select League', 'Select Division', 'Select Team']);
  expect(pickers()[2]).toBeDisabled();
});

test('keeps the button enabled when a league without divisions is chosen again', async () => {
  await start('createTeam', 'league', 'l2');
  // Picks the league that is already chosen. Its division has no picker, so the user couldn't fill
  // that level in if it were left open.
  await pick(2, 'League l2 (  )');
  expect(screen.getByRole('button', { name: 'Create Team' })).toBeEnabled();
});

test('starts with the member’s own school, and requests a failed list again when the user retries', async () => {
  // Taking the path out of the table makes the request for the sports fail.
  const { '/networks/n1/sports/search?q=': sports, ...rest } = replies;
  replies = rest;
  await start('joinTeam');
  expect(chosen()[0]).toBe('Hill');
  replies = { ...rest, '/networks/n1/sports/search?q=': sports };
  fireEvent.press(screen.getByText('Try Again'));
  await settle();
  await pick(1, 'Soccer');
  await pick(2, 'League l1');
  // The league's name has no status here, because only the mode for creating a team adds it.
  expect(chosen()).toEqual(['Hill', 'Soccer', 'League l1', 'Select Division', 'Select Team']);
});
