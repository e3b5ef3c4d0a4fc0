import { expect, type Page } from '@playwright/test';

/**
 * Returns a row on the home screen. The rows are chosen when their tab opens, and some are only known after a second.
 * So this opens the tab again until the row is there.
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
