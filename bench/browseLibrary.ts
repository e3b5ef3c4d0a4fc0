import { type Browser, chromium, expect, type Page } from '@playwright/test';

import { openAs } from '../e2e/support/openAs';
import { findChromium } from '../scripts/lib/chromium.mjs';
import type { App } from './apps';
import { meterScrolling } from './pageWork';

type Costs = { scrolling: number; memory: number };

const [FEW, MANY] = [100, 5000];
/** Small enough that a round, which begins at the end of the grid, doesn't reach the start of the short one. */
const STEP_POINTS = 240;

const gridOf = (page: Page) => page.getByTestId('library-grid');
const scrollBy = (page: Page, points: number) =>
  gridOf(page).evaluate((element, down) => element.scrollBy(0, down), points);

/** Loads all files, and then measures scrolling (the page's work in milliseconds) and memory (in bytes). */
async function browse(browser: Browser, baseURL: string, files: number): Promise<Costs> {
  const page = await browser.newPage({
    baseURL,
    reducedMotion: 'reduce',
    viewport: { width: 412, height: 915 },
  });
  const user = await page.request.post('/local/users', {
    data: { libraryPictures: files },
    timeout: 120_000,
  });
  await openAs(page, await user.json(), '/library');
  await expect(async () => {
    await scrollBy(page, 1e7);
    await expect(gridOf(page).locator(`[aria-label^="Picture ${files}."]`)).toBeVisible({ timeout: 100 });
  }).toPass({ intervals: [10], timeout: 600_000 });

  // Frees the memory of all pictures that were drawn so far, which would otherwise be measured as scrolling.
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('HeapProfiler.collectGarbage');
  const scrolling = await meterScrolling(gridOf(page), STEP_POINTS);

  await devTools.send('HeapProfiler.collectGarbage');
  const { usedSize } = await devTools.send('Runtime.getHeapUsage');
  await page.close();
  return { scrolling, memory: usedSize };
}

async function compare({ origin }: App) {
  const browser = await chromium.launch({ executablePath: findChromium() });
  try {
    return { few: await browse(browser, origin, FEW), many: await browse(browser, origin, MANY) };
  } finally {
    await browser.close();
  }
}

let compared: ReturnType<typeof compare> | undefined;

/** Returns what the library's grid costs with 5,000 files, in per cent of what it costs with 100. */
export async function manyFilesAgainstFew(app: App, cost: keyof Costs) {
  if (app.isBare) return Number.NaN;
  compared ??= compare(app);
  const { few, many } = await compared;
  return (100 * many[cost]) / few[cost];
}
