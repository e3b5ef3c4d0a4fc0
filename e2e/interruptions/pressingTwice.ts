import type { Locator, Page } from '@playwright/test';

/** Between the presses of a double click, at the most. */
const GAP_MS = 500;
/** A second press that a busy machine has held up for longer is one of its own. */
const TOO_LATE_MS = 750;

declare const pressed: { place: { x: number; y: number }; at: number; isCovered: () => boolean };

/** Keeps where the page was pressed last, and whether something else has come up there since. */
const watchPresses = () =>
  addEventListener(
    'click',
    ({ clientX: x, clientY: y, target, timeStamp: at }) => {
      const isCovered = () => document.elementFromPoint(x, y) !== target;
      Object.assign(window, { pressed: { place: { x, y }, at, isCovered } });
    },
    true,
  );

/** Whoever does this double-clicks every button: the second press comes once something else lies there. */
export async function pressingTwice(page: Page, act: () => Promise<unknown>) {
  await page.evaluate(watchPresses);
  const locators: Locator = Object.getPrototypeOf(page.locator('body'));
  const { click } = locators;
  locators.click = async function (options) {
    await click.call(this, options);
    if (options?.button === 'right') return;
    await page.waitForFunction(() => pressed.isCovered(), null, { timeout: GAP_MS }).catch(() => {});
    const { x, y, age } = await page.evaluate(() => ({
      ...pressed.place,
      age: performance.now() - pressed.at,
    }));
    if (age < TOO_LATE_MS) await page.mouse.click(x, y);
  };
  try {
    await act();
  } finally {
    locators.click = click;
  }
}
