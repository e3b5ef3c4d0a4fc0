import type { Page } from '@playwright/test';

/** Opens an address without loading the page again, as a tapped notification does. */
export async function followLink(page: Page, href: string) {
  await page.evaluate(`pushTwin.tap(String(Math.random()), { href: ${JSON.stringify(href)} })`);
  // If the screen is open already, there is no change to wait for.
  await page.waitForTimeout(500);
}
