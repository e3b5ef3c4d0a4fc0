import { chromium, expect } from '@playwright/test';
import { countDraws, takeOrbDraws } from '../e2e/countDraws';
import { button } from '../e2e/support/button';
import { openAs } from '../e2e/support/openAs';
import { launchOptions } from '../scripts/lib/chromium.mjs';
import type { App } from './apps';

export const FRAMES = 300;

export async function countOrbDraws(app: App) {
  const browser = await chromium.launch(launchOptions());
  const page = await browser.newPage({ baseURL: app.origin, viewport: { width: 412, height: 915 } });
  // `tsx` compiles functions so that they call `__name`, which the page lacks.
  await page.addInitScript('globalThis.__name = (named) => named');
  await countDraws(page);
  await openAs(page, await (await page.request.post('/local/users', { data: { callHears: [] } })).json());
  await button(page, 'Live voice').click();
  await button(page, /: Listening\. Open voice options$/).waitFor();
  // Connecting has drawn the orb, so this checks that the counter works.
  expect(await takeOrbDraws(page)).toBeGreaterThan(0);

  // Waits for that many frames on the GPU. If the orb stopped moving, this would never end.
  await page.evaluate(`new Promise((resolve) => {
    const { prototype } = WebGLRenderingContext;
    const { drawArrays } = prototype;
    let frames = 0;
    prototype.drawArrays = function (...values) {
      drawArrays.apply(this, values);
      if (++frames === ${FRAMES}) resolve();
    };
  })`);
  const draws = await takeOrbDraws(page);
  await browser.close();
  return draws;
}
