import type { Page } from '@playwright/test';

/** Opens an address of the web app without a reload, as a notification does that is tapped. */
export async function followLink(page: Page, href: string) {
  await page.evaluate(`pushTwin.tap(String(Math.random()), { href: ${JSON.stringify(href)} })`);
  // It has no end to wait for where the screen is shown already.
  await page.waitForTimeout(500);
}
