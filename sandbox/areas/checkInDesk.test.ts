/** @jest-environment node */
import { studentIdInCode } from '../../src/checkin/studentIdRules';
import { DEMO_SCHOOL_ID, db, rosterOf } from '../db';
import { TestClient } from '../testClient';

const client = new TestClient();
beforeAll(client.start);
afterAll(client.stop);

it('lets only staff and officials check members in, and only once', async () => {
  const [member, official] = [await client.bearerOf('member@demo.test'), await client.bearerOf('official@demo.test')];
  const post = async (who: string, path: string, input: object) =>
    (await client.call('POST', path, who, { schoolId: DEMO_SCHOOL_ID, ...input })).body;
  const find = (who: string) => post(who, '/v4/networks/loadcheckinevents', { studentId: '70001' });
  expect((await find(member)).code).toBe(-2);
  const { id: memberId, checkinEvents: events } = (await find(official)).data;
  expect(memberId).toBe('m1');
  const isSession = ({ checkInTargetOption }: { checkInTargetOption: string }) => checkInTargetOption === 'session';
  const [session] = events.filter(isSession);
  for (const _ of [1, 2]) await post(official, '/v3/networks/checkintoevents', { memberId, events: [session] });
  const checkedIn = db.sessions.where(({ id }) => `session${id}` === session.id)[0]!.checkedInIds;
  expect(checkedIn.filter(id => id === memberId)).toHaveLength(1);

  const search = (who: string) => post(who, `/v4/networks/${DEMO_SCHOOL_ID}/searchmembersforcheckin`, { searchBy: 1 });
  expect((await search(official)).code).toBe(-2);
});

it('finds nobody by an empty student ID', async () => {
  const staff = await client.bearerOf('staff@demo.test');
  const { memberships } = db.members.get('m2');
  const own = { ...memberships[0]! };
  memberships[0]!.studentId = '';
  const post = async (path: string, input: object) => (await client.call('POST', path, staff, input)).body.code;
  const card = { entityId: '', checkInTypeOption: 1 };
  const eventId = db.sessions.all.find(({ classId }) => db.classes.get(classId).kind === 'fitness')!.id;
  const codes = [
    await post('/v4/networks/loadcheckinevents', { schoolId: DEMO_SCHOOL_ID, studentId: '' }),
    await post(`/v4/fitness/${DEMO_SCHOOL_ID}/session/checkinplayer`, { ...card, eventId }),
    await post('/v4/games/checkinplayer', { ...card, gameId: db.games.all[0]!.id }),
  ];
  memberships[0] = own;
  expect(codes).toEqual([404, 404, 404]);
});

it('refuses to check a suspended player in to a game', async () => {
  const [staff, official] = [await client.bearerOf('staff@demo.test'), await client.bearerOf('official@demo.test')];
  const game = db.games.where(({ clock }) => !!clock)[0]!;
  const [suspended, other] = rosterOf(game.team1Id)
    .slice(-2)
    .map(({ memberId }) => memberId) as [string, string];
  const suspend = (memberId: string, suspensionFromType: number, suspensionFromId: string) => {
    const scope = { suspensionFromType, suspensionFromId, suspensionType: 2, startDate: new Date().toISOString() };
    return client.call('POST', '/v3/teams/suspendTeamMember', staff, { schoolId: DEMO_SCHOOL_ID, memberId, ...scope });
  };
  const checkIn = async (entityId: string) => {
    const card = { gameId: game.id, entityId, checkInTypeOption: 0, isCheckInAnyway: true };
    return (await client.call('POST', '/v4/games/checkinplayer', official, card)).body.isDone;
  };
  await suspend(suspended, 0, game.leagueId);
  await suspend(other, 5, DEMO_SCHOOL_ID);
  expect([await checkIn(suspended), await checkIn(other)]).toEqual([false, true]);
});

it('has a demo card for each question of the check-in desk, and reads printed codes', async () => {
  const staff = await client.bearerOf('staff@demo.test');
  const fitness = db.sessions.all.find(({ classId }) => db.classes.get(classId).kind === 'fitness')!;
  const checkIn = async (entityId: string, allowed = {}) => {
    const card = { entityId, checkInTypeOption: 1, isAddEligibleParticipants: true, eventId: fitness.id, ...allowed };
    return (await client.call('POST', `/v4/fitness/${DEMO_SCHOOL_ID}/session/checkinplayer`, staff, card)).body;
  };
  for (const [studentId, code, permission] of [
    ['80001', 100, 'isCreateAccounts'],
    ['70207', 101, 'isAddAnyway'],
    ['70208', 210, 'ignoreNotMostRecentWaiver'],
    ['70209', 302, 'isCheckInAnyway'],
  ] as const) {
    expect((await checkIn(studentId)).code).toBe(code);
    expect((await checkIn(studentId, { [permission]: true })).code).not.toBe(code);
  }
  const { scanCodeRule } = db.networks.get(DEMO_SCHOOL_ID);
  expect(['TM70001', '70001'].map(code => studentIdInCode(code, scanCodeRule))).toEqual(['70001', '70001']);
});

it('uses the student ID rule that was saved last', async () => {
  const [captain, staff] = [await client.bearerOf('captain@demo.test'), await client.bearerOf('staff@demo.test')];
  const scanCodeRule = { scanCodeRuleType: 2, scanCodeRuleEndType: 2, scanCodeRuleDetails: { fromEnd: '0' } };
  const save = async (who: string) =>
    (await client.call('POST', '/v4/networks/configscancoderule', who, { schoolId: DEMO_SCHOOL_ID, scanCodeRule }))
      .body;
  expect((await save(captain)).code).toBe(-2);
  expect((await save(staff)).isDone).toBe(true);
  const session = db.sessions.all[0]!;
  const path = '/v4/views/mobile/fitness/swipecardcheckin';
  const { data } = (await client.call('POST', path, staff, { entityId: session.id })).body;
  expect(data.swipeCardCheckInVm.scanCodeRule).toEqual(scanCodeRule);
});
