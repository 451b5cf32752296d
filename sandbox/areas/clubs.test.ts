/** @jest-environment node */
import { DEMO_SCHOOL_ID, db, nameOf, rosterOf } from '../db';
import { TestClient } from '../testClient';

const client = new TestClient();
beforeAll(client.start);
afterAll(client.stop);

const get = async (authorization: string, path: string) =>
  (await client.call('GET', `/v3/views/mobile/${path}`, authorization)).body;
const sportIds = ({ viewModel }: any) =>
  viewModel.leagues.flatMap((season: any) => season.seasonSportList.map((sport: any) => sport.id));

it('shows clubs without intramurals, and refuses schools that have no clubs', async () => {
  const member = await client.bearerOf('member@demo.test');
  const clubs = await get(member, `club/default/sports@sports?id=${DEMO_SCHOOL_ID}`);
  expect(sportIds(clubs.data)).toEqual(['s7', 's8']);
  expect((await get(member, `club/default/sports@teams?id=${DEMO_SCHOOL_ID}`)).data.viewModel.teams).toHaveLength(3);
  const other = db.networks.where(network => !network.clubEnabled)[0]!;
  expect((await get(member, `club/default/info?id=${other.id}`)).code).toBe(700);
});

it('names the new captain after a change', async () => {
  const staff = await client.bearerOf('staff@demo.test');
  const loadTeam = async () =>
    (await get(staff, `club/default/sports@teams?id=${DEMO_SCHOOL_ID}`)).data.viewModel.teams[0];
  const { teamId } = await loadTeam();
  const player = rosterOf(teamId)[1]!;
  await client.call('POST', '/v3/teams/editteammemberrole', staff, { teamMemberId: player.id, actionType: 0 });
  expect((await loadTeam()).captainName).toBe(nameOf(db.members.get(player.memberId)));
});

it('shows a sport to guests only from viewing level 2 on', async () => {
  const { body } = await client.call('POST', `/v3/members/loginasguest?networkId=${DEMO_SCHOOL_ID}`);
  const guest = `Bearer ${body.data.authorization.accessToken}`;
  const network = db.networks.get(DEMO_SCHOOL_ID);
  network.publicViewable = 1;
  expect((await get(guest, 'sport/default/home?id=s1')).code).toBe(-1);
  network.publicViewable = 2;
  expect((await get(guest, 'sport/default/home?id=s1')).data.sport.name).toBe('Basketball');
});
