import { expect, type Page, test } from '@playwright/test';

const shown = (page: Page, text: string | RegExp) => page.getByText(text).filter({ visible: true }).last();

test('a member signs up for a class, pays its fee and leaves it again', async ({ page }) => {
  await page.goto('/');
  await page.getByPlaceholder('Email').fill('captain@demo.test');
  await page.getByPlaceholder('Password').fill('sandbox');
  await page.getByPlaceholder('Password').press('Enter');
  await page.getByRole('tab', { name: 'Network', exact: true }).click();
  await shown(page, 'Fitness').click();
  await page.getByRole('tab', { name: 'Classes' }).click();
  await shown(page, 'Evening Pilates $4.00').click();
  await page.getByRole('tab', { name: 'Schedule' }).last().click();
  await page.getByText('Evening Pilates', { exact: true }).filter({ visible: true }).first().click();

  await shown(page, 'Join Session').click();
  await page.getByRole('checkbox').filter({ visible: true }).click();
  await shown(page, 'Next').click();
  await shown(page, 'Sign Up').click();
  await page.frameLocator('iframe').last().getByRole('button', { name: 'Pay' }).click();
  await shown(page, 'Continue').click();

  await expect(shown(page, 'Casey Noor')).toBeVisible();
  await shown(page, 'Unregister For Session').click();
  await shown(page, 'Yes').click();
  await expect(shown(page, 'Join Session')).toBeVisible();
});
