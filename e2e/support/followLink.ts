import type { Page } from '@playwright/test';

/** Opens an address within the running app, as a tapped notification does: without loading the page again. */
export async function followLink(page: Page, href: string) {
  await page.evaluate(`pushTwin.tap(String(Math.random()), { href: ${JSON.stringify(href)} })`);
  // If the screen is open already, there is no change to wait for.
  await page.waitForTimeout(500);
}
