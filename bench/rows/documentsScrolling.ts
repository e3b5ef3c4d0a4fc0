/*
 * Compares the work of scrolling a long list of documents with that of a short one. For each size,
 * `scrollAmong` creates a user with that many documents in a new page, loads the list to its end
 * and returns the median of several scrolls. The row turns both medians into a percentage.
 */
import { chromium, expect, type Page } from '@playwright/test';
import { openContext } from '../../e2e/support/contexts';
import { openAs, type Person } from '../../e2e/support/openAs';
import { findChromium } from '../../scripts/lib/chromium.mjs';
import { median, meterWork } from '../pageWork';
import type { Row } from '../Row';

const [FEW, MANY] = [50, 2000];
const WARM_UP_ROUNDS = 4;
const ROUNDS = 7;
/** Together they stay within the short list. */
const SCROLL_STEPS = 12;
const STEP_POINTS = 120;

/** Milliseconds of the page's own work for a scroll from the top, with all of the documents loaded. */
async function scrollAmong(page: Page, documents: number) {
  const person: Person = await (await page.request.post('/local/users', { data: { documents } })).json();
  await openAs(page, person, '/projects');
  await openContext(page, 'Logbooks', 'Documents');
  const list = page.getByTestId('documents');
  // Scrolls by the difference to reach an absolute position: from 240 to 360, it scrolls by 120.
  const scrollTo = (top: number) =>
    list.evaluate((element, to) => element.scrollBy(0, to - element.scrollTop), top);
  // Jumps to the end again and again, as a single jump gets only as far as the list reaches at
  // that moment.
  await expect(async () => {
    await scrollTo(1e6);
    await expect(list.locator(`[aria-label="Preview Note ${documents}.txt"]`)).toBeVisible({ timeout: 100 });
  }).toPass({ intervals: [10], timeout: 120_000 });

  const workOf = await meterWork(page);
  const rounds: number[] = [];
  while (rounds.length < WARM_UP_ROUNDS + ROUNDS) {
    // Goes back to the top in a measurement of its own, whose result is dropped. Its closing wait
    // lets the page settle, so that this work doesn't count towards the scroll.
    await workOf(() => scrollTo(0));
    const work = await workOf(async () => {
      for (let step = 1; step <= SCROLL_STEPS; step++) {
        await scrollTo(step * STEP_POINTS);
        await page.waitForTimeout(50);
      }
    });
    rounds.push(work);
  }
  return median(rounds.slice(WARM_UP_ROUNDS));
}

const row: Row = {
  name: 'context with 2,000 documents against 50: scroll',
  unit: '%',
  runs: 1,
  async measure({ origin: baseURL, isBare }) {
    if (isBare) return Number.NaN;
    const browser = await chromium.launch({ executablePath: findChromium() });
    try {
      const viewport = { width: 412, height: 915 };
      const newPage = () => browser.newPage({ baseURL, reducedMotion: 'reduce', viewport });
      const few = await scrollAmong(await newPage(), FEW);
      // With 6 ms for the long list and 5 ms for the short one, this gives 120.
      return (100 * (await scrollAmong(await newPage(), MANY))) / few;
    } finally {
      await browser.close();
    }
  },
};
export default row;
