import type { Page } from '@playwright/test';
import type { Clicked } from './lookFirst';

declare const clicks: Clicked['clicks'];

/** Whether something else has come up where the page was last clicked. */
export const isCovered = () => {
  const [{ clientX, clientY, target }] = clicks;
  return document.elementFromPoint(clientX, clientY) !== target;
};

/**
 * Presses where the page was last clicked once more, whatever lies there by now. The browser takes it for a press
 * `gap` after the first, as it does with a person's, however late a busy machine sends it.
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
