// Draws the app's icons into assets/. If the mark in src/images/Logo.tsx changes, copy its paths here and run this
// again.
import { chromium } from '@playwright/test';
import { findBrowser } from './utils.mjs';

const mark = (color, dot) => `
  <path d="M49 42.5A21 21 0 1 1 51 24" fill="none" stroke="${color}" stroke-width="8" stroke-linecap="round"/>
  <path d="M38 38 48 48" stroke="${color}" stroke-width="8" stroke-linecap="round"/>
  <circle cx="54" cy="54" r="6" fill="${dot}"/>`;

/** Square pictures with the mark in the middle. Without `background` they are transparent. */
const ICONS = {
  'icon.png': { size: 1024, share: 0.62, background: '#19589b' },
  'adaptive-icon.png': { size: 1024, share: 0.44 },
  'splash-icon.png': { size: 512, share: 0.8 },
  'favicon.png': { size: 48, share: 0.8, background: '#19589b' },
};

const browser = await chromium.launch({ executablePath: await findBrowser() });
for (const [name, { size, share, background = 'transparent' }] of Object.entries(ICONS)) {
  const page = await browser.newPage({ viewport: { width: size, height: size } });
  await page.setContent(`<body style="margin:0;display:grid;place-items:center;height:100vh;background:${background}">
    <svg viewBox="4 8 58 54" width="${size * share}">${mark('#fff', '#eea236')}</svg></body>`);
  await page.screenshot({ path: `assets/${name}`, omitBackground: true });
}
await browser.close();
