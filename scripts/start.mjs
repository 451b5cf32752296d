// npm start: installs what is missing, builds the web app and serves it with the sandbox on one address.
import { build, install, run } from './steps.mjs';

install();
console.log('Building the app …');
const { code, output } = await build('web');
if (code !== 0) {
  console.error(output);
  process.exit(1);
}
await run('tsx', ['sandbox/main.ts']);
