import type { Locator, Page } from '@playwright/test';

/**
 * In ms, slightly longer than the app ignores presses near the last one: the second press of a double click
 * (`afterPress`), and a press on a control that has just appeared (`beforePress`).
 */
const PAUSES = { afterPress: 850, beforePress: 550 };

/**
 * Makes `click` and `tap` wait near the last presses. If a control has just appeared there, the app would ignore the
 * press as the second one of a double click. `page.mouse` and `dblclick` don't wait.
 */
export function waitBeforePresses(page: Page) {
  const { prototype }: { prototype: Locator } = Object(page.locator('html').constructor);
  const { click, tap } = prototype;
  if (click.name === 'waitAndClick') return;
  prototype.click = async function waitAndClick(options = {}) {
    const { timeout, force, position } = options;
    // If a closing sheet still covers the control, this scrolls as `click` would.
    await this.hover({ timeout, force, position });
    await waitIfJustPressed(this, timeout);
    await click.call(this, options);
  };
  prototype.tap = async function waitAndTap(options = {}) {
    const { timeout } = options;
    await this.scrollIntoViewIfNeeded({ timeout });
    await waitIfJustPressed(this, timeout);
    await tap.call(this, options);
  };
}

/** Ignores errors, which the press itself will report. */
const waitIfJustPressed = (control: Locator, timeout?: number) =>
  control.evaluate(pauseWhereLastPressed, PAUSES, { timeout }).catch(() => {});

/** The page's global variable with all clicks, the last one first. */
export type Clicked = { clicks: [MouseEvent, ...MouseEvent[]] };

/** Runs in the page. */
async function pauseWhereLastPressed(element: Element, { afterPress, beforePress }: typeof PAUSES) {
  const page: { clicks?: MouseEvent[] } = Object(window);
  if (!page.clicks) {
    const clicks: MouseEvent[] = [];
    page.clicks = clicks;
    // Leaves out clicks by scripts or keys, which have no position.
    const note = (event: MouseEvent) => event.isTrusted && event.detail > 0 && clicks.unshift(event);
    addEventListener('click', note, true);
  }
  // The app allows a second press to be this far from the first one.
  const nearby = 24;
  const { left, right, top, bottom } = element.getBoundingClientRect();
  const lastNearby = page.clicks.find(
    ({ clientX: x, clientY: y }) =>
      x > left - nearby && x < right + nearby && y > top - nearby && y < bottom + nearby,
  );
  if (!lastNearby) return;
  const remaining = lastNearby.timeStamp + afterPress - performance.now();
  const pause = Math.max(remaining, lastNearby === page.clicks[0] ? beforePress : 0);
  if (pause > 0) await new Promise((done) => setTimeout(done, pause));
}
