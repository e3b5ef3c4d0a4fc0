import type { Locator, Page } from '@playwright/test';

/** A little longer than the app waits for the second press of a double one. */
const PAUSE_MS = 850;

/**
 * Whoever presses what has just come up where they last pressed has looked at it before. A journey would be quicker,
 * and the app takes that for the second press of a double one. `page.mouse` and `dblclick` stay as quick as they are.
 */
export function lookFirst(page: Page) {
  const { prototype }: { prototype: Locator } = Object(page.locator('html').constructor);
  const { click, tap } = prototype;
  if (click.name === 'lookAndClick') return;
  prototype.click = async function lookAndClick(options) {
    await look(this, options);
    await click.call(this, options);
  };
  prototype.tap = async function lookAndTap(options) {
    await look(this, options);
    await tap.call(this, options);
  };
}

/** What is amiss with the control, the press itself tells. */
const look = (control: Locator, { timeout }: { timeout?: number } = {}) =>
  control
    .scrollIntoViewIfNeeded({ timeout })
    .then(() => control.evaluate(pauseWhereLastPressed, PAUSE_MS, { timeout }))
    .catch(() => {});

/** What the page has of its clicks, the last one first. */
export type Clicked = { clicks: [MouseEvent, ...MouseEvent[]] };

/** Runs in the page. */
async function pauseWhereLastPressed(element: Element, pause: number) {
  const page: { clicks?: MouseEvent[] } = Object(window);
  if (!page.clicks) {
    const clicks: MouseEvent[] = [];
    page.clicks = clicks;
    addEventListener('click', (event) => clicks.unshift(event), true);
  }
  const { left, right, top, bottom } = element.getBoundingClientRect();
  const last = page.clicks.find(
    ({ clientX: x, clientY: y }) => x > left - 24 && x < right + 24 && y > top - 24 && y < bottom + 24,
  );
  const rest = last ? last.timeStamp + pause - performance.now() : 0;
  if (rest > 0) await new Promise((done) => setTimeout(done, rest));
}
