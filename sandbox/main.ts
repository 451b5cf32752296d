/*
 * A small version of the platform's server: `npx tsx sandbox/main.ts`, on PORT or 8090.
 * The demo school in `db/` is created again at every start. SANDBOX_GAMES=2000 gives it a large schedule.
 *
 * To add an endpoint, add it to the list of its area in `areas/`. Add a new area to `areas/index.ts` too.
 *   post('/v3/facility/updatestatus', context => {
 *     const facility = db.facilities.get(context.input.ownerId);  // throws if the record is missing
 *     context.requireStaff(facility.networkId);                   // throws if the caller isn't on the staff
 *     facility.status = context.input.status;                     // all later replies show it
 *   }),
 * `input` holds query and body in camelCase. The handler's result is sent as `{isDone: true, data}`. To refuse a call,
 * `throw new ApiError(code, message)`. For the data of a screen, return `screenView(context, data)`.
 */
import { routes } from './areas';
import { DEMO_PASSWORD, db } from './db';
import { createSandbox } from './server';
import { PORT } from './site';
import { DEV_SERVER_URL } from './webApp';

createSandbox(routes).listen(PORT, () => {
  const accounts = db.members.where(member => member.passwordHash !== null).map(member => member.email);
  console.log(`The app and its sandbox: ${DEV_SERVER_URL ?? `http://localhost:${PORT}`}`);
  console.log(`Sign in as ${accounts.join(', ')} (password "${DEMO_PASSWORD}"), or as a guest.`);
  console.log(`Mails that the sandbox would send: http://localhost:${PORT}/Mails`);
});
