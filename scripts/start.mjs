// npm start: installs what is missing, builds the web app and serves it with the sandbox on one address.
import { existsSync } from 'node:fs';
import { build, freePort, install, run } from './utils.mjs';

if (existsSync('.env')) process.loadEnvFile();
const { PORT } = process.env;
if (PORT && (await freePort(Number(PORT)).catch(() => '')) !== PORT) {
  console.error(`Port ${PORT} is not available: name another one in PORT.`);
  process.exit(1);
}
install();
console.log('Building the app …');
const { code, output } = await build('web');
if (code !== 0) {
  console.error(output);
  process.exit(1);
}
const server = await run('tsx', ['sandbox/main.ts'], { env: { PORT: PORT || (await freePort(8090)) } });
process.exit(server.code ?? 1);
