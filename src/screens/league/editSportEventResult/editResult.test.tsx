import { act, fireEvent, screen } from '@testing-library/react-native';
import { View } from 'react-native';
import { CoveredPage, calls, lastCall, openPage, press, uncover } from '@/testing/page';
import { ReportEventTeamResultScreen } from '../reportEventTeamResult/ReportEventTeamResultScreen';
import { SportEventScreen } from '../sportEvent/SportEventScreen';
import { EditSportEventResultScreen } from './EditSportEventResultScreen';

const editor = <EditSportEventResultScreen route={{ params: { navParams: { leagueId: 'l7', sportEventId: 4 } } }} />;
const clearTime = async (part: string) => {
  await act(async () => fireEvent.press(screen.getAllByRole('combobox', { name: `Time ${part}` })[0]!));
  await act(async () => fireEvent.press(screen.getByRole('option', { name: 'Select' })));
};

test('saves a team’s time only if all or none of its parts are chosen, then reloads the event’s page', async () => {
  await openPage(
    // In a fragment, `screen.root` would contain only the first page.
    <View>
      <CoveredPage>
        <SportEventScreen route={{ params: { navParams: { id: 4, leagueId: 'l7' } } }} />
      </CoveredPage>
      {editor}
    </View>,
  );
  const time = { hours: 1, minutes: 0, seconds: 30 };
  const teamResult = { ...time, hourData: [0, 1], timeData: [0, 30] };
  const staggeredTimeTeamList = [
    { teamId: 't1', teamName: 'Owls', teamResult },
    // An incomplete time that others have entered doesn't prevent saving.
    { teamId: 't2', teamName: 'Bees', teamResult: { ...teamResult, minutes: -1 } },
  ];
  const staggeredStartTimes = [1, 2].map(id => ({
    id,
    startTime: { date: 'Today', time: `${id}` },
    staggeredTimeTeamList,
  }));
  const reply = { enterResultVm: { eventSubject: 'Run', resultType: 0, staggeredStartTimes } };
  expect(lastCall('enterresult').input).toEqual({ entityId: 'l7', entityType: 'league', sportEventId: 4 });
  await lastCall('enterresult').succeed(reply);
  expect(screen.root).toHaveTextContent(/Time: Today, 1OwlsTime: 1H0M30SBeesTime: 1HSelectM30SStaggered/);

  await clearTime('1');
  await press('Save Result');
  expect(lastCall('saveresult')).toBeUndefined();
  await clearTime('0');
  await clearTime('30');
  await press('Save Result');
  await lastCall('enterresult').succeed(reply);
  const [owls, bees] = staggeredTimeTeamList;
  const cleared = { ...owls, teamResult: { ...teamResult, hours: -1, minutes: -1, seconds: -1 } };
  expect(lastCall('saveresult').input).toEqual({
    leagueId: 'l7',
    sportEventId: 4,
    staggeredStartTimes: [
      { ...staggeredStartTimes[0], staggeredTimeTeamList: [cleared, bees] },
      staggeredStartTimes[1], // The staff have changed no time of this start.
    ],
  });
  const views = () => calls.filter(({ path }) => path === '/v4/views/mobile/leagues/sportevent').length;
  await lastCall('saveresult').succeed();
  expect(views()).toBe(1);
  await uncover();
  expect(views()).toBe(2);
});

const positionData = [1, 2, 3, 4, 5, 6, 7];
test.each<[kind: string, resultType: number, resultOf: (result: number) => object, enter: () => void]>([
  [
    'scores',
    1,
    (score: number) => ({ score: String(score) }),
    () => fireEvent.changeText(screen.getByDisplayValue('2'), '7'),
  ],
  [
    'positions',
    2,
    (position: number) => ({ position, positionData }),
    () => {
      fireEvent.press(screen.getByRole('combobox', { name: 'Position 2' }));
      fireEvent.press(screen.getByRole('option', { name: '7' }));
    },
  ],
])('keeps the %s that others have entered since the page was opened', async (_kind, resultType, resultOf, enter) => {
  await openPage(editor);
  const teamsWith = (...results: number[]) =>
    results.map((result, id) => ({ teamId: `t${id}`, teamName: `Team ${id}`, teamResult: resultOf(result) }));
  /** Although all teams are in a single list, the event may still have lists from its staggered starts. */
  const listsWith = (...results: number[]) => ({
    eventTeamList: teamsWith(...results),
    staggeredStartTimes: [{ id: 5, staggeredTimeTeamList: teamsWith(...results) }],
  });
  const reply = (...results: number[]) => ({
    enterResultVm: { eventSubject: 'Run', resultType, ...listsWith(...results) },
  });
  await lastCall('enterresult').succeed(reply(1, 2, 3));
  enter();
  await press('Save Result');
  await lastCall('enterresult').fail(1);
  expect(lastCall('saveresult')).toBeUndefined();
  await press('Save Result');
  await lastCall('enterresult').succeed(reply(1, 5, 6));
  expect(lastCall('saveresult').input).toEqual({
    leagueId: 'l7',
    sportEventId: 4,
    ...listsWith(1, 7, 6),
  });
});

test('saves the winners of a contest, and accepts only whole numbers as tiebreaker scores', async () => {
  await openPage(editor);
  const gameList = [
    { id: 'G1', home: 'Cats', away: 'Dogs', isTiebreaker: true },
    { id: 'G2', home: 'Elks', away: 'Foxes' },
  ];
  const pickEmGameGroups = [{ gameDate: 'Today', gameTime: 'Noon', gameList }];
  const contest = { eventSubject: 'Run', isPickEmSport: true, pickEmGameGroups };
  await lastCall('enterresult').succeed({ enterResultVm: contest });
  const enter = (name: string, score: string) =>
    act(async () => fireEvent.changeText(screen.getByLabelText(name), score));
  await act(async () => fireEvent.press(screen.getAllByRole('combobox', { name: /^Choose Winner/ })[1]!));
  await act(async () => fireEvent.press(screen.getByRole('option', { name: 'Foxes' })));
  await enter('Home Score', '3');
  await enter('Away Score', '05');
  expect(screen.getAllByDisplayValue(/./).map(({ props }) => props.value)).toEqual(['3', '05']);
  await press('Save Result');
  expect(lastCall('saveresult')).toBeUndefined();
  await enter('Away Score', ''); // and so removes the score that others have entered
  await press('Save Result');
  const newest = { ...contest, pickEmGameGroupsWinnerDic: { g1: 'home', awayScoreKey: '1' } };
  await lastCall('enterresult').succeed({ enterResultVm: newest });
  expect(lastCall('saveresult').input).toEqual({
    leagueId: 'l7',
    sportEventId: 4,
    pickEmGameWinner: { g1: 'home', g2: 'away', homescorekey: '3' },
  });
});

const event = { leagueId: 'l7', sportEventId: 4, eventSubject: 'Run', resultType: 1 };
const team = { teamId: 't1', teamName: 'Owls', teamResult: { score: '2' } };
const changed = { ...team, teamResult: { score: '3' } };
const report = { params: { navParams: { viewModel: { ...event, needEnterResultTeam: team } } } };
test.each([
  ['staff', editor, 'saveresult', { eventTeamList: [changed] }],
  ['a member', <ReportEventTeamResultScreen key="report" route={report} />, 'reportteamresult', { eventTeam: changed }],
])('lets %s save a result again only after another change', async (_user, page, path, result) => {
  await openPage(page);
  const enterResultVm = { ...event, eventTeamList: [team] };
  const load = () => calls.at(-1)!.succeed({ enterResultVm });
  const enter = (before: string, score: string) =>
    act(async () => fireEvent.changeText(screen.getByDisplayValue(before), score));
  const button = () => screen.getByRole('button', { name: 'Save Result' });
  await load();
  await enter('2', '3');
  await press('Save Result');
  // Staff load the newest results before they save.
  if (page === editor) await load();
  expect(lastCall(path).input).toEqual({ leagueId: 'l7', sportEventId: 4, ...result });
  await lastCall(path).succeed();
  expect(button()).toBeDisabled();
  await enter('3', '4');
  expect(button()).toBeEnabled();
});
