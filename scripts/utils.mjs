import { spawn, spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { createServer } from 'node:net';
import { delimiter, join, resolve } from 'node:path';

/** The process that started this script. It is read now, because it may end before the first tool runs. */
const parent = process.ppid;

/** Without EXPO_NO_DOTENV, a build reads `.env` too late, and a part of the app lacks the school's settings. */
const toolSettings = { CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', EXPO_NO_DOTENV: '1' };

/** Tools whose package has another name. */
const PACKAGES = { tsc: 'typescript', biome: '@biomejs/biome', playwright: '@playwright/test' };

/** The path of a tool's script. Windows can't spawn the files in `node_modules/.bin`. */
function scriptOf(tool) {
  const folder = resolve('node_modules', PACKAGES[tool] ?? tool);
  const { bin } = JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8'));
  return join(folder, bin[tool] ?? bin);
}

/**
 * Whether all packages are installed in the versions of the lock file. Optional ones may be missing, for example those
 * for other systems.
 */
function isInstalled() {
  const installedList = 'node_modules/.package-lock.json';
  if (!existsSync(installedList)) return false;
  const packagesIn = file => JSON.parse(readFileSync(file, 'utf8')).packages;
  const { '': _project, ...packages } = packagesIn('package-lock.json');
  const installed = packagesIn(installedList);
  return Object.entries(packages).every(([path, { version, optional }]) =>
    installed[path] ? installed[path].version === version : optional,
  );
}

export function install() {
  if (isInstalled()) return;
  const { status } = spawnSync('npm ci --no-audit --no-fund', { shell: true, stdio: 'inherit' });
  if (status !== 0) process.exit(status ?? 1);
}

/** Runs a tool of the project. Returns its exit code and its output. The tool ends when this script ends. */
export function run(tool, args, { env = {}, quiet = false, cwd = '.' } = {}) {
  return new Promise(end => {
    const child = spawn(process.execPath, [scriptOf(tool), ...args], {
      cwd,
      env: { ...process.env, ...toolSettings, ...env },
    });
    // After other signals, Playwright leaves the sandbox running.
    process.on('exit', () => child.kill('SIGINT'));
    for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => process.exit(1));
    // The shell between npm and this script doesn't forward signals, so check whether the parent process has ended.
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

/** A free port: the first one from `from` on, or any if `from` is 0. */
export const freePort = (from = 0) =>
  new Promise(found => {
    const server = createServer().listen(from, () => {
      const { port } = server.address();
      server.close(() => found(String(port)));
    });
    server.on('error', () => found(freePort(from + 1)));
  });

/** The path of Chromium or Chrome, if it is installed. The variable `CHROMIUM` can name another browser. */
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

/** On a minimal Linux, a downloaded browser may lack libraries and not start. */
const canStart = path =>
  existsSync(path) && (process.platform !== 'linux' || spawnSync(path, ['--version']).status === 0);

/** A browser for the tests: an installed one, otherwise Playwright's own, otherwise the system's package. */
export async function findBrowser() {
  const installed = installedBrowser();
  if (installed) return installed;
  const { chromium } = await import('@playwright/test');
  const playwrightBrowser = chromium.executablePath();
  if (!canStart(playwrightBrowser)) {
    console.log('Getting a browser …');
    await run('playwright', ['install', '--no-shell', 'chromium'], { quiet: true });
  }
  if (canStart(playwrightBrowser)) return playwrightBrowser;
  if (process.getuid?.() !== 0) return;
  const how = { env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' }, stdio: 'ignore' };
  for (const step of [['update'], ['install', '-y', 'chromium']]) spawnSync('apt-get', step, how);
  return installedBrowser();
}
