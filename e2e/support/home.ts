import { expect, type Page } from '@playwright/test';

/** One of the home's three rows. What is known only after a second comes in when its tab is opened anew. */
export async function findHomeRow(page: Page, name: RegExp) {
  const row = page.getByRole('button', { name });
  await expect(async () => {
    await page.getByRole('tab', { name: 'Upcoming' }).click();
    await page.getByRole('tab', { name: 'For you' }).click();
    await expect(row).toBeVisible({ timeout: 1000 });
  }).toPass();
  return row;
}
