import { type Browser, chromium, expect } from '@playwright/test';
import { openAs } from '../e2e/support/openAs';
import { findChromium } from '../scripts/lib/chromium.mjs';
import type { App } from './apps';
import { median, meterWork } from './pageWork';

type Times = { opening: number; scrolling: number };

const ROUNDS = 5;
/** Together they stay within the short list. */
const SCROLL_STEPS = 12;
const STEP_POINTS = 120;

/** Milliseconds of the page's own work, with every page of the chats loaded. */
async function browse(browser: Browser, app: App, chats: number): Promise<Times> {
  const page = await browser.newPage({
    baseURL: app.origin,
    reducedMotion: 'reduce',
    viewport: { width: 412, height: 915 },
  });
  const wishes = { history: { chats, numbered: true } };
  await openAs(
    page,
    await (await page.request.post('/local/users', { data: wishes, timeout: 120_000 })).json(),
  );
  const menu = await page.getByRole('button', { name: 'All chats', exact: true }).elementHandle();
  await menu?.click();

  const list = page.getByTestId('drawer-list');
  const scrollBy = (points: number) => list.evaluate((element, down) => element.scrollBy(0, down), points);
  await expect(async () => {
    await scrollBy(1e6);
    await expect(list.locator(`[aria-label$=" ${chats}"]`)).toBeVisible({ timeout: 100 });
  }).toPass({ intervals: [10], timeout: 300_000 });

  const workOf = await meterWork(page);
  const [openings, scrollings]: [number[], number[]] = [[], []];
  for (let round = 0; round < ROUNDS; round++) {
    await page.keyboard.press('Escape');
    await list.waitFor({ state: 'detached' });
    openings.push(
      await workOf(async () => {
        await menu?.dispatchEvent('click');
        await list.locator('[aria-label$=" 1"]').waitFor();
      }),
    );
    scrollings.push(
      await workOf(async () => {
        for (let step = 0; step < SCROLL_STEPS; step++) {
          await scrollBy(STEP_POINTS);
          await page.waitForTimeout(50);
        }
      }),
    );
  }
  await page.close();
  return { opening: median(openings), scrolling: median(scrollings) };
}

async function compare(app: App) {
  const browser = await chromium.launch({ executablePath: findChromium() });
  try {
    return { few: await browse(browser, app, 50), many: await browse(browser, app, 5000) };
  } finally {
    await browser.close();
  }
}

let compared: ReturnType<typeof compare> | undefined;

/** What the drawer takes with 5,000 chats, in per cent of what it does with 50. */
export async function manyAgainstFew(app: App, step: keyof Times) {
  if (app.isBare) return Number.NaN;
  compared ??= compare(app);
  const { few, many } = await compared;
  return (100 * many[step]) / few[step];
}
