// npm run bench: how long start-up and a tap take, and how large the bundles are. It measures; it fails nothing.
import { spawn } from 'node:child_process';
import { readdirSync, statSync } from 'node:fs';
import { chromium } from '@playwright/test';
import { build, findChromium, install, run } from './steps.mjs';

const RUNS = 9;
const median = values => values.sort((a, b) => a - b)[Math.floor(values.length / 2)];
const serve = (port, folder) =>
  spawn('node_modules/.bin/tsx', ['sandbox/main.ts'], { env: { ...process.env, PORT: port, WEB_APP: folder } });

install();
await build('all');
await run('expo', ['export', '--platform', 'web', '--output-dir', '../../dist-empty'], {
  cwd: 'bench/empty',
  quiet: true,
});

const servers = [serve('8391', 'dist'), serve('8392', 'dist-empty')];
const browser = await chromium.launch({ executablePath: findChromium() });

/** Milliseconds from opening the page until the text is drawn, in a browser without a cache. */
async function opening(port, text) {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  const start = Date.now();
  await page.goto(`http://localhost:${port}`, { waitUntil: 'commit' });
  await page.getByText(text, { exact: true }).first().waitFor();
  const time = Date.now() - start;
  await page.close();
  return time;
}

async function measure(port, text) {
  const times = [];
  for (let run = 0; run < RUNS; run++) times.push(await opening(port, text));
  return median(times);
}
