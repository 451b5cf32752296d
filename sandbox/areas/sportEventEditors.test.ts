/** @jest-environment node */
import { db } from '../db';
import { TestClient } from '../testClient';

const client = new TestClient();
beforeAll(client.start);
afterAll(client.stop);

const PATH = '/v3/leagues/sportevent';

it('shows the results that staff and captains enter on the event’s page', async () => {
  const [staff, captain] = [await client.bearerOf('staff@demo.test'), await client.bearerOf('captain@demo.test')];
  const post = async (path: string, who: string, input: object) => (await client.call('POST', path, who, input)).body;
  const event = db.events.all.find(({ results, start }) => start < new Date() && results.size === 0)!;
  const sportEventId = event.id;
  const viewOf = async (who: string) =>
    (await post('/v4/views/mobile/leagues/sportevent', who, { sportEventId })).data.viewSportEventVm;

  const { enterResultTeam, isOfficialCanEdit } = await viewOf(captain);
  expect(isOfficialCanEdit).toBe(false);
  const eventTeam = { ...enterResultTeam, teamResult: { ...enterResultTeam.teamResult, position: 2 } };
  expect((await post(`${PATH}/reportteamresult`, captain, { sportEventId, eventTeam })).data).toBe('Place 2');
  expect((await viewOf(captain)).showEnterResult).toBe(false);

  const attendance = { sportEventId, membersAttendance: [{ memberId: 'm1', isPlayed: false }] };
  expect((await post(`${PATH}/saveattendance`, captain, attendance)).code).toBe(-2);
  await post(`${PATH}/saveattendance`, staff, attendance);
  expect(event.playedIds.has('m1')).toBe(false);

  const load = { sportEventId };
  const { enterResultVm } = (await post('/v3/views/mobile/leagues/sportevent/enterresult', staff, load)).data;
  const eventTeamList = enterResultVm.eventTeamList.map((team: any, index: number) => ({
    ...team,
    teamResult: { ...team.teamResult, position: index + 1 },
  }));
  await post(`${PATH}/saveresult`, staff, { sportEventId, eventTeamList });
  expect((await viewOf(captain)).eventTeamList.map((team: any) => team.resultView)).toContain('Place 1');
});
