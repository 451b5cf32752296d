// npm run bench: measures how long start-up and taps take, how a full schedule scrolls, and how large the bundles are.
// It never fails because of a slow result.
import { readdirSync, readFileSync, statSync } from 'node:fs';
import { measureNavigation } from './navigationTimes.mjs';
import { scrollSchedule } from './scrollSchedule.mjs';
import { findBrowser, freePort, install, run } from './utils.mjs';

const STARTS = 15;
/** The delay of each reply in the simulated network, in ms. */
const LATENCY = 100;
const NAVIGATION_RUNS = 3;
const median = values => Math.round(values.sort((a, b) => a - b)[Math.floor(values.length / 2)]);

async function build(platform, folder, cwd = '.') {
  const { code, output } = await run('expo', ['export', '--platform', platform, '--output-dir', folder], {
    cwd,
    quiet: true,
  });
  if (code !== 0) throw new Error(output);
}

/** Serves a build with a sandbox of its own, which has a large schedule. Returns the address. */
async function serve(folder) {
  const PORT = await freePort();
  const address = `http://localhost:${PORT}`;
  run('tsx', ['sandbox/main.ts'], { env: { PORT, WEB_APP: folder, SANDBOX_GAMES: '2000' }, quiet: true });
  while (!(await fetch(address).catch(() => null))) await new Promise(resolve => setTimeout(resolve, 200));
  return address;
}

install();
await build('all', 'dist-bench');
await build('web', '../../dist-empty', 'bench/empty');
const [app, empty] = [await serve('dist-bench'), await serve('dist-empty')];
const { chromium } = await import('@playwright/test');
const browser = await chromium.launch({ executablePath: await findBrowser() });

/** A page in the size of a small phone, in a browser without stored data. */
const newPage = () => browser.newPage({ viewport: { width: 390, height: 844 }, locale: 'en-US' });

/** Records when the text is drawn, each time the page starts. */
const recordDrawTime = (text, page) =>
  page.addInitScript(awaited => {
    const checkFrame = () => {
      if (document.body?.textContent.includes(awaited)) globalThis.drawnAt = performance.now();
      else requestAnimationFrame(checkFrame);
    };
    requestAnimationFrame(checkFrame);
  }, text);

/** Milliseconds from opening the address until the awaited text is drawn. */
async function startTime(address, page) {
  await page.goto(address, { waitUntil: 'commit' });
  return (await page.waitForFunction(() => globalThis.drawnAt)).jsonValue();
}

/** The start time for a first visit. */
async function firstStartTime(address, text) {
  const page = await newPage();
  await recordDrawTime(text, page);
  const time = await startTime(address, page);
  await page.close();
  return time;
}

/** The start time for a signed-in member whose browser has already stored the app's files. */
async function memberStartTime() {
  const page = await newPage();
  await page.goto(app);
  await page.getByPlaceholder('Email').fill('member@demo.test');
  await page.getByPlaceholder('Password').fill('sandbox');
  await page.getByPlaceholder('Password').press('Enter');
  await page.getByText('Intramurals', { exact: true }).waitFor();
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Network.enable');
  const network = { offline: false, downloadThroughput: -1, uploadThroughput: -1, latency: LATENCY };
  await devtools.send('Network.emulateNetworkConditions', network);
  await recordDrawTime('Intramurals', page);
  const times = [];
  while (times.length < STARTS) times.push(await startTime(app, page));
  await page.close();
  return median(times);
}

const [appTimes, emptyAppTimes] = [[], []];
for (let count = 0; count < STARTS; count++) {
  appTimes.push(await firstStartTime(app, 'Login with Email & Password'));
  emptyAppTimes.push(await firstStartTime(empty, 'Ready'));
}
const ratio = (median(appTimes) / median(emptyAppTimes)).toFixed(2);
console.log(`Start to sign-in: ${median(appTimes)} ms, an empty app ${median(emptyAppTimes)} ms, ratio ${ratio}`);

console.log(`A member's start with ${LATENCY} ms to each reply: ${await memberStartTime()} ms`);

console.log(
  "From a tap until the page's frame and its content are drawn, the content without the time of replies, in ms",
);
for (const slowness of [1, 4]) {
  const measurements = [];
  for (let count = 0; count < NAVIGATION_RUNS; count++) {
    const page = await newPage();
    const devtools = await page.context().newCDPSession(page);
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowness });
    await page.goto(app);
    measurements.push(await measureNavigation(page));
    await page.close();
  }
  console.log(slowness === 1 ? 'At full speed:' : `On a processor ${slowness} times slower:`);
  const rowOf = name => {
    const medianOf = (opening, part) => median(measurements.map(times => times[name][opening][part]));
    return {
      'first: frame': medianOf(0, 'frame'),
      'first: content': medianOf(0, 'content'),
      'again: frame': medianOf(1, 'frame'),
      'again: content': medianOf(1, 'content'),
    };
  };
  console.table(Object.fromEntries(Object.keys(measurements[0]).map(name => [name, rowOf(name)])));
}

const page = await newPage();
await page.goto(app);
await page.getByText('View as Guest').click();
await page.getByText('Intramurals', { exact: true }).click();
const { games, runs } = await scrollSchedule(page);
console.log(`Scrolling a schedule of ${games} games:`);
console.table(runs);

const kilobytes = files => `${Math.round(files.reduce((sum, file) => sum + statSync(file).size, 0) / 1000)} kB`;
const startFiles = folder =>
  [...readFileSync(`${folder}/index.html`, 'utf8').matchAll(/src="([^"]+\.js)"/g)].map(([, file]) => folder + file);
console.log(
  `Code of the start: ${kilobytes(startFiles('dist-bench'))}, of an empty app ${kilobytes(startFiles('dist-empty'))}`,
);
for (const platform of ['web', 'ios', 'android']) {
  const folder = `dist-bench/_expo/static/js/${platform}`;
  console.log(`All code for ${platform}: ${kilobytes(readdirSync(folder).map(file => `${folder}/${file}`))}`);
}

await browser.close();
process.exit(); // also ends the servers
