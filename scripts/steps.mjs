import { spawn, spawnSync } from 'node:child_process';
import { existsSync, statSync } from 'node:fs';
import { createServer } from 'node:net';
import { resolve } from 'node:path';

const bin = name => `node_modules/.bin/${name}`;
const offline = { ...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' };

/** Installs the packages when they are missing or older than the lock file. */
export function install() {
  const mark = 'node_modules/.package-lock.json';
  if (existsSync(mark) && statSync(mark).mtimeMs >= statSync('package-lock.json').mtimeMs) return;
  const { status } = spawnSync('npm', ['ci', '--no-audit', '--no-fund'], { stdio: 'inherit' });
  if (status !== 0) process.exit(status ?? 1);
}

/** Runs a tool of the project; gives its exit code and what it printed. */
export function run(tool, args, { env = {}, quiet = false, cwd = '.' } = {}) {
  return new Promise(end => {
    const child = spawn(resolve(bin(tool)), args, { cwd, env: { ...offline, ...env } });
    let output = '';
    for (const stream of [child.stdout, child.stderr]) {
      stream.on('data', data => {
        output += data;
        if (!quiet) process.stdout.write(data);
      });
    }
    child.on('close', code => end({ code, output }));
  });
}

export const build = (platform, folder = 'dist') =>
  run('expo', ['export', '--platform', platform, '--output-dir', folder], { quiet: true });

/** A port that nothing else on this machine uses. */
export const freePort = () =>
  new Promise(found => {
    const server = createServer().listen(0, () => {
      const { port } = server.address();
      server.close(() => found(String(port)));
    });
  });

/** The Chromium that the browser journeys run in: found on PATH, or named by `CHROMIUM`. */
export function findChromium() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const folders = (process.env.PATH ?? '').split(':');
  for (const name of ['chromium', 'chromium-browser', 'google-chrome']) {
    const folder = folders.find(folder => existsSync(`${folder}/${name}`));
    if (folder) return `${folder}/${name}`;
  }
}
