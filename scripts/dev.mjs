// npm run dev: the app with hot reload, and the sandbox beside it.
import { install, run } from './steps.mjs';

install();
const port = process.env.SANDBOX_PORT ?? '8090';
run('tsx', ['watch', 'sandbox/main.ts'], { env: { PORT: port } });
const env = { CI: '', APP_SERVICE_BASE: `http://localhost:${port}`, SITE_BASE: `http://localhost:${port}` };
await run('expo', ['start', '--web', '--port', process.env.PORT ?? '8081'], { env });
process.exit();
