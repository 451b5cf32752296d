import { expect, type Page, test } from '@playwright/test';

async function openSchool(page: Page) {
  await page.goto('/');
  await page.getByPlaceholder('Email').fill('member@demo.test');
  await page.getByPlaceholder('Password').fill('sandbox');
  await page.getByPlaceholder('Password').press('Enter');
  await page.getByRole('tab', { name: 'Network', exact: true }).click();
}
async function choose(page: Page, picker: string, option: string) {
  await page.getByRole('combobox', { name: picker }).click();
  await page.getByRole('option', { name: option, exact: true }).click();
}

test('a member finds the month’s games of a sport, after a first try without a connection', async ({ page }) => {
  await page.route('**/intramurals/default/schedule*', route => route.abort());
  await openSchool(page);
  await page.getByText('Schedule', { exact: true }).click();
  const retry = page.getByRole('button', { name: 'Try Again' });
  await retry.waitFor();
  await page.unroute('**/intramurals/default/schedule*');
  await retry.click();

  await choose(page, 'Day', 'Month');
  await page.getByRole('button', { name: 'Filter' }).click();
  await choose(page, 'All Sports', 'Basketball');
  await page.getByText('Submit').click();
  await expect(page.getByText(/^Flag Football \//)).toHaveCount(0);

  const furtherPage = page.waitForResponse(
    reply => reply.url().includes('searchgames') && reply.request().postDataJSON().pageIndex === 2,
  );
  await page
    .getByText(/^Basketball \//)
    .first()
    .hover();
  await page.mouse.wheel(0, 50_000);
  const [nextDay] = (await (await furtherPage).json()).data;
  await page.mouse.wheel(0, 500);
  await expect(page.getByText(nextDay.startDate).first()).toBeVisible();
});

test('a member changes to another school', async ({ page }) => {
  await openSchool(page);
  await page.getByRole('button', { name: 'My Networks' }).click();
  await page.getByText('Alder Bay State College').click();
  await expect(page.getByRole('heading', { name: 'Alder Bay State College' }).first()).toBeVisible();
});
