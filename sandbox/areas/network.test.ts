/** @jest-environment node */
import { DEMO_SCHOOL_ID, db } from '../db';
import { TestClient } from '../testClient';

const client = new TestClient();
beforeAll(client.start);
afterAll(client.stop);

const view = async (authorization: string, path: string, input: object) =>
  (await client.call('POST', `/v3/views/mobile/network/${path}`, authorization, { entityType: 'network', ...input }))
    .body;

it("shows a school's pages to guests only if the school is public", async () => {
  const { body } = await client.call('POST', `/v3/members/loginasguest?networkId=${DEMO_SCHOOL_ID}`);
  const guest = `Bearer ${body.data.authorization.accessToken}`;
  const closed = db.networks.where(network => network.publicViewable === 0)[0]!.id;
  const grid = async (entityId: string) => view(guest, 'networkwidget', { entityId });
  expect((await grid(DEMO_SCHOOL_ID)).data.networkWidgetVm.networkWidgetList).not.toHaveLength(0);
  expect((await grid(closed)).code).toBe(-1);
});

it('refuses to load a widget’s table when the request names another school', async () => {
  const member = await client.bearerOf('member@demo.test');
  const widgetId = db.customGrids.all[0]!.id;
  const table = (entityId: string) => view(member, 'widgets/customgrid/home', { entityId, widgetId });
  expect((await table(DEMO_SCHOOL_ID)).data.customGridHomeVm.title).toBe('Outdoor Trips');
  expect((await table(db.networks.all[1]!.id)).code).toBe(-2);
});
