// npm run dev: the app with hot reload, and the sandbox beside it.
import { install, run } from './utils.mjs';

install();
const port = process.env.SANDBOX_PORT ?? '8090';
const appPort = process.env.PORT ?? '8081';
run('tsx', ['watch', 'sandbox/main.ts'], { env: { PORT: port, DEV_SERVER_URL: `http://localhost:${appPort}` } });
const env = { CI: '', APP_SERVICE_BASE: `http://localhost:${port}`, SITE_BASE: `http://localhost:${port}` };
await run('expo', ['start', '--web', '--port', appPort], { env });
process.exit();
