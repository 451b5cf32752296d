// npm test: every check of the project. Ends with the number of tests that passed and failed.
import { build, findBrowser, freePort, install, run } from './utils.mjs';

// Runs before the first step, because each step starts a tool from `node_modules`.
install();
let [passed, failed] = [0, 0];
/**
 * Reads the number in front of a word: `Tests: 1 failed, 12 passed` gives 12 for `passed`, and 0
 * for `flaky`, which doesn't occur.
 */
const count = (output, word) => Number(output.match(new RegExp(`(\\d+) ${word}`))?.[1] ?? 0);

async function step(name, work) {
  const start = Date.now();
  const { code, output } = await work();
  console.log(`${code === 0 ? '✓' : '✗'} ${name} (${Math.round((Date.now() - start) / 1000)} s)`);
  if (code !== 0) console.log(output);
  return { isDone: code === 0, output };
}

async function tests(name, work, summary) {
  const { isDone, output } = await step(name, work);
  // Playwright's pattern has the `g` flag, so `match` returns a line for each outcome and `join`
  // makes one string of them. Without any match the line is empty and all counts are 0.
  const line = output.match(summary)?.join(' ') ?? '';
  const flaky = count(line, 'flaky');
  if (isDone && flaky) console.log(output);
  passed += count(line, 'passed') + flaky;
  // A tool can fail without a count of failed tests, for example when it can't start. That adds
  // one failure, so the totals don't look clean.
  failed += count(line, 'failed') || (isDone ? 0 : 1);
  return isDone;
}

const quiet = { quiet: true };
/**
 * The steps run one after another, and a failed one doesn't stop the rest. The journeys must come
 * after the builds, because they use the web app in `dist-test`.
 */
const results = [
  (await step('types', () => run('tsc', ['--noEmit'], quiet))).isDone,
  (await step('lint and format', () => run('biome', ['ci', '--error-on-warnings', '.'], quiet))).isDone,
  await tests('unit and component tests', () => run('jest', ['--ci'], quiet), /^Tests:.*$/m),
  (await step('web, Android and iOS builds', () => build('all', 'dist-test'))).isDone,
  await tests('browser journeys', journeys, /^\s+\d+ (passed|failed|flaky).*$/gm),
];

async function journeys() {
  const CHROMIUM = await findBrowser();
  if (!CHROMIUM) return { code: 1, output: 'No browser: install Chromium or Chrome, or name one in CHROMIUM.' };
  return run('playwright', ['test', '--config', 'e2e/playwright.config.ts'], {
    quiet: true,
    env: { CHROMIUM, E2E_PORT: await freePort(), WEB_APP: 'dist-test' },
  });
}

console.log(`${passed} passed, ${failed} failed`);
process.exit(results.every(Boolean) ? 0 : 1);
