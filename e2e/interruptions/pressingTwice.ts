import type { Locator, Page } from '@playwright/test';
import { isCovered, pressAgain } from '../support/pressAgain';

/** The longest time between the two presses of a double click. */
const GAP_MS = 500;

/**
 * Makes every click during `act` a double click, except for right clicks. The second press hits what has appeared
 * there.
 */
export async function pressingTwice(page: Page, act: () => Promise<unknown>) {
  const locators: Locator = Object.getPrototypeOf(page.locator('body'));
  const { click } = locators;
  locators.click = async function (options) {
    await click.call(this, options);
    if (options?.button === 'right') return;
    const pressed = Date.now();
    await page.waitForFunction(isCovered, null, { timeout: GAP_MS }).catch(() => {});
    await pressAgain(page, Math.min(Date.now() - pressed, GAP_MS));
  };
  try {
    await act();
  } finally {
    locators.click = click;
  }
}
