import { readdirSync, readFileSync } from 'node:fs';
import { addToReply, expect, test } from './test';

test('shows an error for a wrong password, and the five tabs for the right one', async ({ page }) => {
  await page.goto('/');
  await page.getByPlaceholder('Email').fill('member@demo.test');
  await page.getByPlaceholder('Password').fill('not-this-one');
  await page.getByText('Login with Email & Password').click();
  await expect(page.getByRole('alert')).toHaveText('The password is not right.');
  await page.getByPlaceholder('Password').fill('sandbox');
  await page.getByPlaceholder('Password').press('Enter');
  for (const tab of ['Home', 'Events', 'Network', 'Chat', 'Me']) {
    await expect(page.getByRole('tab', { name: tab, exact: true })).toBeVisible();
  }
  // A page behind another tab is hidden, so that the keyboard can't reach it.
  const entryOfSchool = page.getByText('Intramurals', { exact: true });
  await expect(entryOfSchool).toBeVisible();
  await page.getByRole('tab', { name: 'Home', exact: true }).click();
  await expect(entryOfSchool).toBeHidden();
  // The app sends its first requests early, and the pages use those replies instead of requesting again.
  const requests: string[] = [];
  page.on('request', request => request.method() === 'POST' && requests.push(request.url() + request.postData()));
  // The old page may still send requests while it closes.
  page.once('framenavigated', () => requests.splice(0));
  await page.reload();
  await expect(entryOfSchool).toBeVisible();
  expect(requests.some(call => call.includes('networkwidget'))).toBe(true);
  expect(requests).toEqual([...new Set(requests)]);
});

test('lets the super administrator act as a member and return', async ({ page }) => {
  await page.goto('/');
  await page.getByPlaceholder('Email').fill('admin@demo.test');
  await page.getByPlaceholder('Password').fill('sandbox');
  await page.getByText('Login with Email & Password').click();
  await page.getByText('Member Management').click();
  await page.getByPlaceholder('Enter Email').fill('captain@demo.test');
  await page.getByPlaceholder('Enter Email').press('Enter');
  await page.getByText('captain@demo.test', { exact: true }).click();
  await page.getByText('Login', { exact: true }).locator('visible=true').last().click();
  await page.getByRole('tab', { name: 'Me', exact: true }).click();
  await page.getByText('Go Back To Morvastel').click();
  await page.getByText('Logout').click();
  await expect(page.getByText('Login with Email & Password')).toBeVisible();
});

test('opens the school’s single sign-on in a browser that opens no windows', async ({ page }) => {
  await page.addInitScript(() => {
    window.open = () => null;
  });
  const school = '5a1d0000000000000000000000000001';
  await addToReply(page, '**/v3/members/login', { type: 2, url: '/AppSSORedirect.aspx', sso_school_id: school });
  await page.goto('/');
  await page.getByPlaceholder('Email').fill('member@demo.test');
  await page.getByPlaceholder('Password').fill('sandbox');
  await page.getByPlaceholder('Password').press('Enter');
  // The tap also closes this question, and the app then moves through the browser's history.
  await page.getByText('Open In Browser').click();
  await page.waitForURL('**/AppSSORedirect.aspx?SchId=*');
});

test('shows the sign-in page with the school’s settings when the server refuses a stored session', async ({ page }) => {
  await page.goto('/');
  await page.getByPlaceholder('Email').fill('member@demo.test');
  await page.getByPlaceholder('Password').fill('sandbox');
  await page.getByPlaceholder('Password').press('Enter');
  await page.getByRole('tab', { name: 'Me', exact: true }).waitFor();
  // From now on, the server refuses the access token and the refresh token.
  await page.goto('about:blank');
  await page.route('**/*', async route => {
    const { authorization = '' } = route.request().headers();
    const isRefused = authorization.startsWith('Bearer') || route.request().url().includes('Token.ashx');
    await (isRefused ? route.fulfill({ status: 403 }) : route.continue());
  });
  await page.goto('/');
  await expect(page.getByText('Login With Facebook')).toBeVisible();
  expect(await page.evaluate(() => localStorage.SESSION_STORAGE_KEY)).toBeUndefined();
});

test('uses no lookbehind in its scripts, because Safari before 16.4 can’t read them', () => {
  const folder = `${process.env.WEB_APP ?? 'dist'}/_expo/static/js/web`;
  for (const file of readdirSync(folder)) {
    expect(readFileSync(`${folder}/${file}`, 'utf8').match(/.{0,40}\(\?<[=!].{0,40}/)?.[0]).toBeUndefined();
  }
});
