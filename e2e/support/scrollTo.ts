import { expect, type Locator, type Page } from '@playwright/test';

/** Scrolls to a row of a list that only draws the rows near the screen. */
export async function scrollTo(page: Page, row: Locator) {
  // The wheel scrolls what is below the mouse.
  await page.mouse.move(200, 500);
  await expect(async () => {
    await page.mouse.wheel(0, 600);
    await expect(row).toBeVisible({ timeout: 200 });
  }).toPass({ intervals: [0] });
}
