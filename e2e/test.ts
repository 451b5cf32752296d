import { test as base, expect, type Locator, type Page } from '@playwright/test';

export { expect, type Page } from '@playwright/test';

/** Fills in the sign-in page; what it answers is stored once the tabs are there. */
export async function signIn(page: Page, email = 'member@demo.test') {
  const field = (name: string) => page.getByPlaceholder(name, { exact: true }).locator('visible=true');
  await field('Email').fill(email);
  await field('Password').fill('sandbox');
  await field('Password').press('Enter');
  await page.getByRole('tab', { name: 'Home', exact: true }).waitFor();
}

/** The sandbox's reply, with more in it. */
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

/** What fingers do on the glass: `fingers` are all that touch it as one comes down or moves, or the one that leaves it. */
export async function startTouching(page: Page) {
  const devtools = await page.context().newCDPSession(page);
  return (type: 'touchStart' | 'touchMove' | 'touchEnd', ...fingers: Finger[]) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints: fingers });
}

/** The middle of what it finds, once that stands still. */
export async function middleOf(found: Locator) {
  await found.click({ trial: true });
  const { x, y, width, height } = (await found.boundingBox())!;
  return { x: x + width / 2, y: y + height / 2 };
}

/** The click that some browsers make of a finger that has held a button or moved a little. */
export const clickAt = (page: Page, place: { x: number; y: number }) =>
  page.evaluate(({ x, y }) => {
    const at = { bubbles: true, cancelable: true, detail: 1, clientX: x, clientY: y };
    for (const event of ['mousedown', 'mouseup', 'click']) {
      document.elementFromPoint(x, y)!.dispatchEvent(new MouseEvent(event, at));
    }
  }, place);

/**
 * Playwright holds the page that opens a window for a moment, and the browser refuses it the locks that it gets by then.
 * Without Playwright it refuses none.
 */
const LOCK_ERROR = 'The provided callback is no longer runnable';

/** A journey through the app, which fails too when the app has caught a fault by itself and gone on. */
export const test = base.extend<{ faults: string[] }>({
  faults: [
    async ({ context }, use) => {
      const faults: string[] = [];
      context.on('weberror', fault => faults.push(`${fault.error().stack}`));
      // What the browser says of failed requests comes without arguments.
      context.on('console', told => {
        if (told.type() === 'error' && told.args().length && !told.text().includes(LOCK_ERROR))
          faults.push(told.text());
      });
      await use(faults);
      expect(faults).toEqual([]);
    },
    { auto: true },
  ],
});
