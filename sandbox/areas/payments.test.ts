/** @jest-environment node */
import { TestClient } from '../testClient';

const client = new TestClient();
beforeAll(client.start);
afterAll(client.stop);

it('sells a member each package once', async () => {
  const member = await client.bearerOf('member@demo.test');
  const buy = async () =>
    (await client.call('POST', '/v3/me/buypaypackage', member, { payPackageId: 'year', isRenew: false })).body;
  const { search } = new URL(decodeURIComponent((await buy()).data));
  expect((await buy()).isDone).toBe(true);
  await client.send('GET', `/Payment/PaymentResult.aspx${search}&complete=true`);
  expect((await buy()).isDone).toBe(false);
});
