/*
 * The platform's server in miniature: `npx tsx sandbox/main.ts`, on PORT or 8090.
 * The demo school in `db/` is made anew at every start; SANDBOX_GAMES=2000 gives it a large schedule.
 *
 * To add an endpoint, write it into the list of its area in `areas/` (a new area also goes into `areas/index.ts`):
 *   post('/v3/facility/updatestatus', context => {
 *     const facility = db.facilities.get(context.input.ownerId);  // a missing record ends the call
 *     context.requireStaff(facility.networkId);                       // so do missing rights
 *     facility.status = context.input.status;                         // every other reply now shows it
 *   }),
 * `input` holds query and body in camelCase. What the handler returns is sent as `{isDone: true, data}`; refuse with
 * `throw new ApiError(code, message)`; give the data of a screen through `screenView(context, data)`.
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
