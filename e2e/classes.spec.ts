import { addToReply, expect, type Page, signIn, test } from './test';

const visibleText = (page: Page, text: string | RegExp) => page.getByText(text).filter({ visible: true }).last();

/** The payment site opens in a new tab. Afterwards, its link opens the app in that tab. */
async function answerPayment(page: Page, choice: 'Pay' | 'Cancel') {
  const site = await page.context().waitForEvent('page');
  expect(new URL(site.url()).origin).not.toBe(new URL(page.url()).origin);
  await site.getByRole('button', { name: choice }).click();
  await site.getByRole('link', { name: 'Back to the app' }).click();
  await expect(visibleText(site, choice === 'Pay' ? 'Continue' : 'Payment Cancelled!')).toBeVisible();
  await site.close();
  // The browser doesn't draw tabs in the background.
  await page.bringToFront();
}

/** Opens the sign-up for one of the class's sessions and fills it in. Only the last tap is missing. */
async function fillInSignUp(page: Page, email: string, session: number) {
  await page.goto('/');
  await signIn(page, email);
  await page.getByRole('tab', { name: 'Network', exact: true }).click();
  await visibleText(page, 'Fitness').click();
  await page.getByRole('tab', { name: 'Classes' }).click();
  await visibleText(page, 'Evening Pilates $4.00').click();
  await page.getByRole('tab', { name: 'Schedule' }).last().click();
  await page.getByText('Evening Pilates', { exact: true }).filter({ visible: true }).nth(session).click();
  await visibleText(page, 'Join Session').click();
  await page.getByRole('checkbox').filter({ visible: true }).click();
  await visibleText(page, 'Next').click();
}

test('signs up for a class, pays the fee after a cancelled payment and unregisters', async ({ page }, { retry }) => {
  // A retry uses another session, because the first try may have left its sign-up there.
  await fillInSignUp(page, 'captain@demo.test', retry);
  await Promise.all([answerPayment(page, 'Cancel'), visibleText(page, 'Sign Up').click()]);
  await visibleText(page, 'Back').click();
  await Promise.all([answerPayment(page, 'Pay'), visibleText(page, '$4.00').click()]);
  await visibleText(page, 'Continue').click();

  await expect(visibleText(page, 'Casey Noor')).toBeVisible();
  // Press Enter instead of tapping. The button may be where "Continue" was, and the app ignores a second tap in the
  // same place.
  await page.getByRole('button', { name: 'Unregister For Session' }).press('Enter');
  await visibleText(page, 'Yes').click();
  await expect(visibleText(page, 'Join Session')).toBeVisible();
});

test('pays a fee in a browser that opens no windows or channels between them', async ({ page }, { retry }) => {
  await page.addInitScript(() => {
    window.open = () => null;
    window.BroadcastChannel = class {
      constructor() {
        throw new DOMException('The operation is insecure.', 'SecurityError');
      }
    } as any;
  });
  await fillInSignUp(page, 'staff@demo.test', retry);
  await visibleText(page, 'Sign Up').click();
  await visibleText(page, 'Open In Browser').click();
  await page.getByRole('button', { name: 'Pay' }).click();
  await page.getByRole('link', { name: 'Back to the app' }).click();
  await visibleText(page, 'Continue').click();
  await expect(page.getByRole('button', { name: 'Unregister For Session' })).toBeVisible();
});

test('shows the reCAPTCHA of a class on a page with the app’s origin, and sends its answer', async ({ page }) => {
  await addToReply(page, '**/utils/loadapp*', { recaptcha_site_key: 'key' });
  await addToReply(page, '**/registervm*', { enable_fitness_recaptcha: true });
  // The reCAPTCHA service refuses pages whose origin isn't registered for the key.
  const challenge = `grecaptcha = { render: (id, { sitekey, callback }) => callback(sitekey + ' at ' + location.origin) }; draw()`;
  // Some networks answer with something of their own.
  let script = '/* Please sign in to the Wi-Fi */';
  await page.route('https://www.google.com/recaptcha/**', route => route.fulfill({ body: script }));
  await page.route('**/register', route => route.abort());

  await fillInSignUp(page, 'official@demo.test', 0);
  await visibleText(page, 'Sign Up').click();
  await expect(visibleText(page, /error for reCaptcha/)).toBeVisible();
  script = challenge;
  const [signUp] = await Promise.all([page.waitForRequest('**/register'), visibleText(page, 'Sign Up').click()]);
  expect(signUp.postDataJSON().reCaptchaResponse).toBe(`key at ${new URL(page.url()).origin}`);
});
