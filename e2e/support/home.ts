import { expect, type Page } from '@playwright/test';

/**
 * Returns one of the three rows on the home screen. Opens its tab again until the row shows, because some are only
 * known after a second.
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
