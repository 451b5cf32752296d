/** @jest-environment node */
import { DEMO_SCHOOL_ID, db } from '../db';
import { TestClient } from '../testClient';

const client = new TestClient();
beforeAll(client.start);
afterAll(client.stop);

const home = async (authorization: string, tab: string) => {
  const input = { entityId: DEMO_SCHOOL_ID, entityType: 'intramural', view: tab };
  return (await client.call('POST', `/v4/views/mobile/intramurals/default/${tab}`, authorization, input)).body;
};

it('lets only the staff change head counts and close facilities, and shows both to members', async () => {
  const [member, staff] = [await client.bearerOf('member@demo.test'), await client.bearerOf('staff@demo.test')];
  const area = db.areas.all[0]!;
  const count = async (who: string, heads: number) =>
    (await client.call('GET', `/v3/facility/area/${area.id}/updatecount?count=${heads}`, who)).body;
  const close = async (who: string) =>
    (await client.call('POST', '/v3/facility/updatestatus', who, { ownerId: 1, ownerType: 0, status: 2 })).body;

  expect([(await count(member, 3)).code, (await close(member)).code]).toEqual([-2, -2]);
  expect((await count(staff, area.maxCount + 1)).isDone).toBe(false);
  expect((await count(staff, 3)).data.currentCount).toBe(3);
  expect((await close(staff)).isDone).toBe(true);
  const { facilityItem, areaList } = (await home(member, 'facilities')).data.viewModel.facilityList[0];
  expect([facilityItem.calculatedStatus, areaList[0].currentCount]).toEqual([2, 3]);
});

it("shows a school's home to guests, but not its leaders", async () => {
  const { body } = await client.call('POST', `/v3/members/loginasguest?networkId=${DEMO_SCHOOL_ID}`);
  const guest = `Bearer ${body.data.authorization.accessToken}`;
  expect((await home(guest, 'leaders')).data).toMatchObject({ viewModel: null, network: { id: DEMO_SCHOOL_ID } });
  const tops = await client.call('POST', `/v3/networks/${DEMO_SCHOOL_ID}/individualstops`, guest, {});
  expect(tops.body.code).toBe(-1);
});

it('filters games, and sends ten days per page', async () => {
  const member = await client.bearerOf('member@demo.test');
  const season = { schoolId: DEMO_SCHOOL_ID, viewMode: 3, startDate: '2000-01-01', selectedDate: '2099-01-01' };
  const search = async (filter: object) =>
    (await client.call('POST', '/v3/intramurals/searchgames', member, { ...season, ...filter })).body.data;
  const [first, second] = [await search({ pageIndex: 1 }), await search({ pageIndex: 2 })];
  expect(first).toHaveLength(10);
  expect(second[0].startDate).not.toBe(first[9].startDate);
  const soccer = (await search({ sportId: 's3' })).flatMap((day: any) => day.regularGames);
  expect(new Set(soccer.map((game: any) => game.sportName))).toEqual(new Set(['Soccer']));
  expect(await search({ text: 'no such team' })).toBeNull();
});
