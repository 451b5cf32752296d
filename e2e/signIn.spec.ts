import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from './test';

test('a wrong password says so, and the right one opens the five tabs', async ({ page }) => {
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
  // The keyboard stays away from the page that another tab covers.
  const entryOfSchool = page.getByText('Intramurals', { exact: true });
  await expect(entryOfSchool).toBeVisible();
  await page.getByRole('tab', { name: 'Home', exact: true }).click();
  await expect(entryOfSchool).toBeHidden();
  // What a start asks leaves together, and the pages take the replies in place of asking again.
  const asked: string[] = [];
  page.on('request', request => request.method() === 'POST' && asked.push(request.url() + request.postData()));
  // The page before may still ask for something as it goes.
  page.once('framenavigated', () => asked.splice(0));
  await page.reload();
  await expect(entryOfSchool).toBeVisible();
  expect(asked.some(call => call.includes('networkwidget'))).toBe(true);
  expect(asked).toEqual([...new Set(asked)]);
});

test('the super administrator acts as a member and comes back', async ({ page }) => {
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

test('a stored session that the server refuses ends on the sign-in page, with the school settings loaded', async ({
  page,
}) => {
  await page.goto('/');
  await page.getByPlaceholder('Email').fill('member@demo.test');
  await page.getByPlaceholder('Password').fill('sandbox');
  await page.getByPlaceholder('Password').press('Enter');
  await page.getByRole('tab', { name: 'Me', exact: true }).waitFor();
  // Between two visits the server forgets the session, and the way to renew it.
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

test('Safari before 16.4 can read every script: none has a lookbehind', () => {
  const folder = `${process.env.WEB_APP ?? 'dist'}/_expo/static/js/web`;
  for (const file of readdirSync(folder)) {
    expect(readFileSync(`${folder}/${file}`, 'utf8').match(/.{0,40}\(\?<[=!].{0,40}/)?.[0]).toBeUndefined();
  }
});
