import { spawn, spawnSync } from 'node:child_process';
import { existsSync, readFileSync, statSync } from 'node:fs';
import { createServer } from 'node:net';
import { delimiter, join, resolve } from 'node:path';

/** What has started the script: it may be gone before the first tool runs. */
const parent = process.ppid;

/** Without EXPO_NO_DOTENV a build reads `.env` too late: a part of the app would lack a school's settings. */
const offline = { CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', EXPO_NO_DOTENV: '1' };

/** The packages of the tools that are named otherwise. */
const PACKAGES = { tsc: 'typescript', biome: '@biomejs/biome', playwright: '@playwright/test' };

/** The script that a tool's package names: Windows can't spawn what stands in `node_modules/.bin`. */
function scriptOf(tool) {
  const folder = resolve('node_modules', PACKAGES[tool] ?? tool);
  const { bin } = JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8'));
  return join(folder, bin[tool] ?? bin);
}

/** Installs the packages when they are missing or older than the lock file. */
export function install() {
  const mark = 'node_modules/.package-lock.json';
  if (existsSync(mark) && statSync(mark).mtimeMs >= statSync('package-lock.json').mtimeMs) return;
  const { status } = spawnSync('npm ci --no-audit --no-fund', { shell: true, stdio: 'inherit' });
  if (status !== 0) process.exit(status ?? 1);
}

/** Runs a tool of the project, no longer than the script itself; gives its exit code and what it printed. */
export function run(tool, args, { env = {}, quiet = false, cwd = '.' } = {}) {
  return new Promise(end => {
    const child = spawn(process.execPath, [scriptOf(tool), ...args], {
      cwd,
      env: { ...process.env, ...offline, ...env },
    });
    // At any other signal the journeys leave their own server running.
    process.on('exit', () => child.kill('SIGINT'));
    for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => process.exit(1));
    // The shell between npm and the script passes no signal on.
    setInterval(() => process.ppid !== parent && process.exit(1), 500).unref();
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

/** A port that nothing else on this machine uses: the first one from `from` on, or any. */
export const freePort = (from = 0) =>
  new Promise(found => {
    const server = createServer().listen(from, () => {
      const { port } = server.address();
      server.close(() => found(String(port)));
    });
    server.on('error', () => found(freePort(from + 1)));
  });

/** Where Chromium or Chrome stands, if it is installed; `CHROMIUM` names another one. */
export function installedBrowser() {
  const { CHROMIUM, PATH = '', PROGRAMFILES = '', LOCALAPPDATA = '' } = process.env;
  if (CHROMIUM) return CHROMIUM;
  const names = ['chromium', 'chromium-browser', 'google-chrome'];
  return [
    ...names.flatMap(name => PATH.split(delimiter).map(folder => join(folder, name))),
    '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
    '/Applications/Chromium.app/Contents/MacOS/Chromium',
    ...[PROGRAMFILES, LOCALAPPDATA].map(folder => join(folder, 'Google/Chrome/Application/chrome.exe')),
  ].find(path => existsSync(path));
}

/** A bare Linux may lack what a downloaded browser is linked to. */
const runs = path => existsSync(path) && (process.platform !== 'linux' || spawnSync(path, ['--version']).status === 0);

/** A browser for the journeys: one that is there, else Playwright's own, else the system's package. */
export async function findBrowser() {
  const installed = installedBrowser();
  if (installed) return installed;
  const { chromium } = await import('@playwright/test');
  const own = chromium.executablePath();
  if (!runs(own)) {
    console.log('Getting a browser …');
    await run('playwright', ['install', '--no-shell', 'chromium'], { quiet: true });
  }
  if (runs(own)) return own;
  if (process.getuid?.() !== 0) return;
  const how = { env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' }, stdio: 'ignore' };
  for (const step of [['update'], ['install', '-y', 'chromium']]) spawnSync('apt-get', step, how);
  return installedBrowser();
}
