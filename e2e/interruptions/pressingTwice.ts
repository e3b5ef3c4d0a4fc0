import type { Locator, Page } from '@playwright/test';
import { isCovered, pressAgain } from '../support/pressAgain';

/** Between the presses of a double click, at the most. */
const GAP_MS = 500;

/** Whoever does this double-clicks every button: the second press comes once something else lies there. */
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
