import { test as base, expect, type Locator, type Page } from '@playwright/test';

export { expect, type Page } from '@playwright/test';

/** Signs in, and waits for the tabs. They appear after the app has stored the session. */
export async function signIn(page: Page, email = 'member@demo.test') {
  const field = (name: string) => page.getByPlaceholder(name, { exact: true }).locator('visible=true');
  await field('Email').fill(email);
  await field('Password').fill('sandbox');
  await field('Password').press('Enter');
  await page.getByRole('tab', { name: 'Home', exact: true }).waitFor();
}

/** Adds fields to the data of the sandbox's reply. */
export const addToReply = (page: Page, path: string, more: object) =>
  page.route(path, async route => {
    const response = await route.fetch();
    const { data, ...rest } = await response.json();
    await route.fulfill({ response, json: { ...rest, data: { ...data, ...more } } });
  });

interface Finger {
  id: number;
  x: number;
  y: number;
}

/**
 * Sends touch events. For a start or a move, `fingers` are all fingers on the screen. For an end, the one that was
 * lifted.
 */
export async function startTouching(page: Page) {
  const devtools = await page.context().newCDPSession(page);
  return (type: 'touchStart' | 'touchMove' | 'touchEnd', ...fingers: Finger[]) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints: fingers });
}

/** The middle of an element, after it has stopped moving. */
export async function middleOf(found: Locator) {
  await found.click({ trial: true });
  const { x, y, width, height } = (await found.boundingBox())!;
  return { x: x + width / 2, y: y + height / 2 };
}

/** Some browsers send a click after a finger has held a button or has moved a little. This sends the same events. */
export const clickAt = (page: Page, place: { x: number; y: number }) =>
  page.evaluate(({ x, y }) => {
    const at = { bubbles: true, cancelable: true, detail: 1, clientX: x, clientY: y };
    for (const event of ['mousedown', 'mouseup', 'click']) {
      document.elementFromPoint(x, y)!.dispatchEvent(new MouseEvent(event, at));
    }
  }, place);

/**
 * When a page opens a window, Playwright pauses that page for a moment, and the browser refuses the locks that the page
 * requests meanwhile. This doesn't happen without Playwright.
 */
const LOCK_ERROR = 'The provided callback is no longer runnable';

/** Also fails if the app has logged an error, even if the app has handled it. */
export const test = base.extend<{ faults: string[] }>({
  faults: [
    async ({ context }, use) => {
      const faults: string[] = [];
      context.on('weberror', fault => faults.push(`${fault.error().stack}`));
      // The browser's own messages about failed requests have no arguments.
      context.on('console', message => {
        if (message.type() === 'error' && message.args().length && !message.text().includes(LOCK_ERROR))
          faults.push(message.text());
      });
      await use(faults);
      expect(faults).toEqual([]);
    },
    { auto: true },
  ],
});
