import type { Locator, Page } from '@playwright/test';

/** A little longer than the app waits for the second press of a double one, and keeps what has come up from it. */
const PAUSES = { afterPress: 850, beforePress: 550 };

/**
 * Whoever presses what has just come up where they last pressed has looked at it before. A journey would be quicker,
 * and the app takes that for the second press of a double one. `page.mouse` and `dblclick` stay as quick as they are.
 */
export function lookFirst(page: Page) {
  const { prototype }: { prototype: Locator } = Object(page.locator('html').constructor);
  const { click, tap } = prototype;
  if (click.name === 'lookAndClick') return;
  prototype.click = async function lookAndClick(options = {}) {
    const { timeout, force, position } = options;
    // While a closing sheet still covers the control, Playwright scrolls it elsewhere, for a press as for this.
    await this.hover({ timeout, force, position });
    await look(this, timeout);
    await click.call(this, options);
  };
  prototype.tap = async function lookAndTap(options = {}) {
    const { timeout } = options;
    await this.scrollIntoViewIfNeeded({ timeout });
    await look(this, timeout);
    await tap.call(this, options);
  };
}

/** What is amiss with the control, the press itself tells. */
const look = (control: Locator, timeout?: number) =>
  control.evaluate(pauseWhereLastPressed, PAUSES, { timeout }).catch(() => {});

/** What the page has of its clicks, the last one first. */
export type Clicked = { clicks: [MouseEvent, ...MouseEvent[]] };

/** Runs in the page. */
async function pauseWhereLastPressed(element: Element, { afterPress, beforePress }: typeof PAUSES) {
  const page: { clicks?: MouseEvent[] } = Object(window);
  if (!page.clicks) {
    const clicks: MouseEvent[] = [];
    page.clicks = clicks;
    // Not those of scripts or keys, which have no place.
    const note = (event: MouseEvent) => event.isTrusted && event.detail > 0 && clicks.unshift(event);
    addEventListener('click', note, true);
  }
  const { left, right, top, bottom } = element.getBoundingClientRect();
  const last = page.clicks.find(
    ({ clientX: x, clientY: y }) => x > left - 24 && x < right + 24 && y > top - 24 && y < bottom + 24,
  );
  if (!last) return;
  const rest = last.timeStamp + afterPress - performance.now();
  const pause = Math.max(rest, last === page.clicks[0] ? beforePress : 0);
  if (pause > 0) await new Promise((done) => setTimeout(done, pause));
}
