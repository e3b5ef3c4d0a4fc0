import type { Page } from '@playwright/test';
import type { Clicked } from './waitBeforePresses';

declare const clicks: Clicked['clicks'];

/** Returns whether something else has appeared where the page was last clicked. */
export const isCovered = () => {
  const [{ clientX, clientY, target }] = clicks;
  return document.elementFromPoint(clientX, clientY) !== target;
};

/**
 * Clicks where the page was last clicked, whatever is there by now. For the browser, this is `gap` ms after the first
 * click, even if a busy machine sends it later.
 */
export async function pressAgain(page: Page, gap: number) {
  const { x, y, at } = await page.evaluate(() => {
    const [{ clientX, clientY, timeStamp }] = clicks;
    return { x: clientX, y: clientY, at: performance.timeOrigin + timeStamp };
  });
  const time = at + gap;
  await page.waitForTimeout(Math.max(0, time - Date.now()));
  const input = await page.context().newCDPSession(page);
  for (const type of ['mousePressed', 'mouseReleased'] as const)
    await input.send('Input.dispatchMouseEvent', {
      type,
      x,
      y,
      button: 'left',
      clickCount: 1,
      timestamp: time / 1000,
    });
  await input.detach();
}
