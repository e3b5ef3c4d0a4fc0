import { expect, type Page } from '@playwright/test';

/**
 * Returns a row on the home screen. Some are only known after a second, so this opens their tab again until the row is
 * there.
 */
export async function findHomeRow(page: Page, name: RegExp) {
  const row = page.getByRole('button', { name });
  await expect(async () => {
    await page.getByRole('tab', { name: 'Upcoming' }).click();
    await page.getByRole('tab', { name: 'For you' }).click();
    await expect(row).toBeVisible({ timeout: 1000 });
  }).toPass();
  return row;
}
