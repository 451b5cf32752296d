// npm run bench: how long start-up and a tap take, how a full schedule scrolls, and how large the bundles are.
// It measures; it fails nothing.
import { spawn } from 'node:child_process';
import { readdirSync, statSync } from 'node:fs';
import { chromium } from '@playwright/test';
import { scrollSchedule } from './scrollSchedule.mjs';
import { build, findChromium, install, run } from './steps.mjs';

const RUNS = 15;
const APP = 'http://localhost:8391';
const EMPTY = 'http://localhost:8392';
const median = values => values.sort((a, b) => a - b)[Math.floor(values.length / 2)];
const serve = (address, folder) =>
  spawn('node_modules/.bin/tsx', ['sandbox/main.ts'], {
    env: { ...process.env, PORT: new URL(address).port, WEB_APP: folder, SANDBOX_GAMES: '2000' },
  });

install();
await build('all', 'dist-bench');
await run('expo', ['export', '--platform', 'web', '--output-dir', '../../dist-empty'], {
  cwd: 'bench/empty',
  quiet: true,
});
const servers = [serve(APP, 'dist-bench'), serve(EMPTY, 'dist-empty')];
const browser = await chromium.launch({ executablePath: findChromium() });

async function open(address, text) {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 }, locale: 'en-US' });
  await page.goto(address, { waitUntil: 'commit' });
  await page.getByText(text, { exact: true }).first().waitFor();
  return page;
}

/** Milliseconds from opening the page until the text is drawn, in a browser that has nothing stored. */
async function openingTime(address, text) {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 }, locale: 'en-US' });
  await page.addInitScript(awaited => {
    const look = () => {
      if (document.body?.textContent.includes(awaited)) globalThis.drawnAt = performance.now();
      else requestAnimationFrame(look);
    };
    requestAnimationFrame(look);
  }, text);
  await page.goto(address, { waitUntil: 'commit' });
  const time = await (await page.waitForFunction(() => globalThis.drawnAt)).jsonValue();
  await page.close();
  return time;
}

/** Milliseconds from a tap on one thing until the text of the screen that it opens is drawn. */
const tapTime = (page, name, text) =>
  page.evaluate(
    async ([tab, awaited]) => {
      const start = performance.now();
      [...document.querySelectorAll('[role=tab]')].find(one => one.textContent === tab).click();
      const isDrawn = () => document.body.textContent.includes(awaited);
      while (!isDrawn()) await new Promise(resolve => requestAnimationFrame(resolve));
      return performance.now() - start;
    },
    [name, text],
  );

async function signIn(page) {
  await page.getByPlaceholder('Email').fill('member@demo.test');
  await page.getByPlaceholder('Password').fill('sandbox');
  await page.getByPlaceholder('Password').press('Enter');
  await page.getByRole('tab', { name: 'Events', exact: true }).waitFor();
}

for (const address of [APP, EMPTY]) {
  while (!(await fetch(address).catch(() => null))) await new Promise(resolve => setTimeout(resolve, 200));
}
const [app, empty] = [[], []];
for (let count = 0; count < RUNS; count++) {
  app.push(await openingTime(APP, 'Login with Email & Password'));
  empty.push(await openingTime(EMPTY, 'Ready'));
}
const ratio = median(app) / median(empty);
console.log(
  `Start to sign-in: ${Math.round(median(app))} ms, an empty app ${Math.round(median(empty))} ms, ratio ${ratio.toFixed(2)}`,
);

const page = await open(APP, 'Login with Email & Password');
await signIn(page);
console.log(`Tap on Events until it is drawn: ${Math.round(await tapTime(page, 'Events', 'View All'))} ms`);
await page.evaluate(() =>
  [...document.querySelectorAll('[role=tab]')].find(tab => tab.textContent === 'Network').click(),
);
await page.getByText('Intramurals', { exact: true }).first().click();
const { games, runs } = await scrollSchedule(page);
console.log(`Scrolling a schedule of ${games} games:`);
console.table(runs);

for (const platform of ['web', 'ios', 'android']) {
  const folder = `dist-bench/_expo/static/js/${platform}`;
  const size = readdirSync(folder).reduce((sum, file) => sum + statSync(`${folder}/${file}`).size, 0);
  console.log(`${platform} bundle: ${(size / 1e6).toFixed(2)} MB`);
}

await browser.close();
for (const server of servers) server.kill();
