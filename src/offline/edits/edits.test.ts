/*
 * Runs the edit functions directly on small in-memory games and checks what they leave behind, or
 * that they refuse. The functions change the game that they are given, so the later calls of a
 * test build on the state left by the earlier ones, and their order matters. `newGame` creates
 * fresh members and periods for each game, so no state passes from one test to another. The clock
 * tests pass their own action times, so the expected seconds don't depend on the real time.
 */
import { type GameEditScoreVm, periodsOf } from '../gameRecord';
import { calcGameResult, changePeriod, changePlayingState, playedSeconds, updateScoreWhenPeriodChanges } from './clock';
import { type FinalScore, saveFinalScore } from './finalScore';
import { checkInByCode, moveUpRosterOrder, saveJerseyNumber } from './roster';
import { saveMemberStats, stepPlayerStat, stepTeamStat } from './stats';

const member = (memberId: string, teamId: number, overrides = {}) => ({
  memberId,
  teamMemberId: `${memberId}@${teamId}`,
  teamId,
  firstName: 'Ann',
  lastName: 'Lee',
  ...overrides,
});

/**
 * Overrides replace whole top-level fields, so a test that passes `gamePeriods` or a member list
 * must pass it completely. Without overrides there is no score, no clock state and no current
 * period.
 */
const newGame = (overrides: Partial<GameEditScoreVm> = {}): GameEditScoreVm => ({
  gameId: 5,
  gameType: 0,
  schoolId: 's',
  team1Id: 1,
  team2Id: 2,
  team1Name: 'Owls',
  team2Name: 'Bees',
  team1GameMembers: [member('a', 1, { attendOrder: 1 }), member('b', 1, { attendOrder: 2 })],
  team2GameMembers: [member('c', 2)],
  isSportAdmin: true,
  enableMemberPlayedTime: true,
  gamePeriods: {
    periodCount: 2,
    periodName: 'Half',
    periodDetails: [11, 12].map((periodId, index) => ({ periodId, periodNumber: index + 1, periodType: 0 })),
  },
  ...overrides,
});

const step = (deltaValue: number, overrides = {}, item = {}) => ({
  teamId: 1,
  currentPeriodId: 11,
  stats: [{ statId: 'points', statType: 2, addedPoints: 2, deltaValue, ...item }] as any,
  ...overrides,
});

// Two player steps and one team step back leave 2 for the player, but 2 - 1 = 1 for the team. At 2
// points a step, the score is 2 * 2 - 2 = 2, both for the game and for period 11.
test("adds a player's points once to the player, the team, the period and the score", () => {
  const game = newGame();
  stepPlayerStat(game, step(1, { memberId: 'a' }));
  stepPlayerStat(game, step(1, { memberId: 'a' }));
  stepTeamStat(game, step(-1));
  expect(game.team1GameMembers![0]!.stats![0]!.statValue).toBe(2);
  expect(game.team1Stats![0]!.statValue).toBe(1);
  expect([game.team1Score, game.gamePeriods!.periodDetails![0]!.team1Score]).toEqual(['2', 2]);
});

test('uses the number of won periods as the score if they decide the game', () => {
  const game = newGame({ isBestOfX: true });
  stepTeamStat(game, step(3));
  // The step changes the period but not the game's score, which counts won periods here.
  // `periodStat` uses the period's index as its key, so period 11 is found under 0.
  expect([game.team1Score, game.team1Stats![0]!.periodStat]).toEqual([undefined, { 0: 3 }]);
  updateScoreWhenPeriodChanges(game);
  expect([game.team1Score, game.team2Score]).toEqual([1, 0]);
  expect(calcGameResult(game).gameResult).toBe(1);
});

test('lets team members count statistics if the game allows it, but never change the score', () => {
  const memberRights = { isSportAdmin: false, isTeam1Member: true, canInputStats: true };
  const game = newGame(memberRights);
  stepPlayerStat(game, step(1, { memberId: 'a' }, { editorType: 1 }));
  expect([game.team1Stats![0]!.statValue, game.team1Score]).toEqual([1, undefined]);
  // Returns a function, because `toThrow` has to make the call itself to catch the refusal. Each
  // call gets a new game.
  const refused = (change: object, item: object) => () =>
    stepPlayerStat(newGame({ ...memberRights, ...change }), step(1, { memberId: 'a' }, item));
  expect(refused({}, { editorType: 2 })).toThrow('GameApi.SaveTeamStats');
  expect(refused({ canInputStats: false }, {})).toThrow('locked');
  expect(() => stepTeamStat(newGame(memberRights), step(1))).toThrow('GameApi.SaveTeamStats');
  expect(() => saveMemberStats(newGame(memberRights), { teamId: 1, memberId: 'a', stats: [] })).toThrow(
    'GameApi.SaveTeamStats',
  );
});

test('adds up the played time, and ignores a second tap on the same button', () => {
  const at = (time: string) => `2030-05-01 10:0${time}`;
  const game = newGame();
  // `actions` is the state that the button's sheet has shown, not the wanted one: 0 starts, 1
  // pauses, 2 resumes. The exceptions are 4, which ends the game, and -1, which restarts it.
  const press = (actions: number, time: string) => changePlayingState(game, { actions, doActionTime: at(time) });
  press(0, '0:00.000');
  press(1, '1:15.600');
  press(1, '1:20.000'); // another device, which still showed the running clock
  // 75.6 seconds are rounded down to 75. The second pause leads to the state that the game already
  // has, so it adds nothing.
  expect([game.currentGameActions, game.passedPlayedTime]).toEqual([2, 75]);
  press(2, '3:00.000');
  // 75 seconds from before the pause, plus 30 since the clock was resumed at 3:00.
  expect(playedSeconds(game, at('3:30.000'))).toBe(105);
  // The clock is still running here, so the new period counts from 4:00. Ending the game at
  // 4:30.900 then gives 30 seconds, without the time of the first period.
  changePeriod(game, { currentPeriodId: 12, doActionTime: at('4:00.000'), periodTimeLength: 0 });
  press(4, '4:30.900');
  expect([game.currentGameActions, game.passedPlayedTime]).toEqual([4, 30]);
  // An ended game ignores everything but a restart, which also clears the played time and the
  // result.
  press(0, '5:00.000');
  expect(game.currentGameActions).toBe(4);
  calcGameResult(game);
  press(-1, '5:00.000');
  expect([game.currentGameActions, game.passedPlayedTime, game.gameResult]).toEqual([0, 0, undefined]);
  expect(() =>
    changePlayingState(newGame({ enableMemberPlayedTime: false }), { actions: 0, doActionTime: '' }),
  ).toThrow('not supported');
});

test('distinguishes overtimes that the server has not saved yet', () => {
  const game = newGame();
  const overtime = (periodNumber: number) => ({ periodId: -1, periodNumber, periodType: 1 });
  // Both overtimes arrive with the ID -1. Saving must give them different local IDs, or the steps
  // below couldn't tell one from the other.
  saveFinalScore(game, { periodDetails: [...periodsOf(game), overtime(1), overtime(2)] } as FinalScore);
  const [first, second] = periodsOf(game)
    .slice(2)
    .map(({ periodId }) => periodId) as [number, number];
  const at = (minute: number) => `2030-05-01T10:0${minute}:00.000+02:00`;
  const goTo = (currentPeriodId: number, minute: number) =>
    changePeriod(game, { currentPeriodId, doActionTime: at(minute), periodTimeLength: 0 });
  goTo(first, 0);
  changePlayingState(game, { actions: 0, doActionTime: at(0) });
  // Choosing the current period again must not reset its time: 120 seconds are counted from minute
  // 0, not 60 from minute 1.
  goTo(first, 1);
  // The same time, as a device in another time zone writes it.
  expect(playedSeconds(game, '2030-05-01T04:02:00.000-04:00')).toBe(120);
  goTo(second, 3);
  expect(playedSeconds(game, at(4))).toBe(60);
  stepTeamStat(game, step(1, { currentPeriodId: first }));
  expect(periodsOf(game).map(({ team1Score }) => team1Score)).toEqual([undefined, undefined, 2, undefined]);
  // The server has given the overtimes their IDs, but doesn't know yet which one is being played.
  periodsOf(game)[3]!.periodId = 57;
  // The game still holds the local ID as its current period, while the request already names 57.
  // The pause must count all the same, as it isn't one of another period.
  changePlayingState(game, { actions: 1, doActionTime: at(4), currentPeriodId: 57 });
  expect(game.currentGameActions).toBe(2);
  changePlayingState(game, { actions: 2, doActionTime: at(4) });
  // Somebody removes the overtimes while the clock runs.
  game.gamePeriods!.periodDetails!.length = 2;
  // Period 11 isn't the one that was being played. The pause still counts, because it is only
  // dropped if the game's current period can be found in the list.
  changePlayingState(game, { actions: 1, doActionTime: at(5), currentPeriodId: 11 });
  expect(game.currentGameActions).toBe(2);
});

test('gives a jersey number to only one player of a team, and swaps two players in the roster', () => {
  const game = newGame();
  // The numbers are given in the order a, c, b. When b gets 10, a of the same team loses it, while
  // c of the other team keeps it.
  for (const teamMemberId of ['a@1', 'c@2', 'b@1']) saveJerseyNumber(game, { teamMemberId, jerseyNumber: '10' });
  expect([...game.team1GameMembers!, ...game.team2GameMembers!].map(one => one.jerseyNumber)).toEqual(['', '10', '10']);
  moveUpRosterOrder(game, { teamId: 1, teamMemberId: 'b@1', currentOrder: 2 });
  expect(game.team1GameMembers!.map(one => [one.memberId, one.attendOrder])).toEqual([
    ['b', 1],
    ['a', 2],
  ]);
  // Another phone has already moved the third player up.
  const third = member('d', 1, { attendOrder: 2 });
  game.team1GameMembers = [member('a', 1, { attendOrder: 1 }), third, member('b', 1, { attendOrder: 3 })];
  // The request still names the old place 3, but the player is at 2 by now. Moving them again
  // would put them first, so nothing changes.
  moveUpRosterOrder(game, { teamId: 1, teamMemberId: 'd@1', currentOrder: 3 });
  expect(game.team1GameMembers.map(one => one.attendOrder)).toEqual([1, 2, 3]);
});

test('checks in a player by a code only if they are on a roster', () => {
  const game = newGame();
  expect(checkInByCode(game, { entityId: 'c', checkInTypeOption: 0 })).toMatchObject({ id: 'c', name: 'Ann Lee' });
  expect(game.team2GameMembers![0]!.played).toBe(true);
  expect(() => checkInByCode(game, { entityId: 'x', checkInTypeOption: 0 })).toThrow('not registered');
});

test('checks in a player who has only one name', () => {
  const game = newGame({ team2GameMembers: [member('c', 2, { lastName: null })] });
  // The missing last name must leave neither a trailing space nor the word "null" in the name.
  const { name, playerIcon } = checkInByCode(game, { entityId: 'c', checkInTypeOption: 0 });
  expect([name, playerIcon.avatarName]).toEqual(['Ann', 'A']);
});
