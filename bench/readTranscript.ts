/*
 * Compares the page's work for a long transcript with that for a short one, both for opening it
 * and for a keystroke in its search. The first call of `longAgainstShort` for an app that isn't
 * bare starts one browser, which reads both sizes in turn, each in a new page with its own user.
 * Later calls wait for the same promise and pick their figure from it.
 */
import { type Browser, chromium } from '@playwright/test';
import { openAs } from '../e2e/support/openAs';
import { findChromium } from '../scripts/lib/chromium.mjs';
import type { App } from './apps';
import { median, meterWork } from './pageWork';

type Times = { opening: number; keystroke: number };

const ROUNDS = 9;
const QUERY = 'the pier';
/** The app reads at most fifty pages. To reach 10,000 lines, each page is as long as two of the service's. */
const PAGE_LINES = 200;

/** Opens the transcript and types into its search. Returns the work of the page in milliseconds. */
async function readLines(browser: Browser, app: App, lines: number): Promise<Times> {
  const page = await browser.newPage({
    baseURL: app.origin,
    reducedMotion: 'reduce',
    viewport: { width: 412, height: 915 },
  });
  let served = 0;
  // Answers one request of the app with two pages of the service. For the offset 400, it reads
  // from 400 and from 500. `has_more` has to come from the second page, as the first would
  // announce lines that are already included.
  await page.route(/\/transcript\?/, async (route) => {
    const url = new URL(route.request().url());
    const offset = Number(url.searchParams.get('offset'));
    const read = async (from: number) => {
      url.searchParams.set('offset', String(from));
      return (await route.fetch({ url: url.href })).json();
    };
    const [first, second] = [await read(offset), await read(offset + PAGE_LINES / 2)];
    const segments = [...first.segments, ...second.segments];
    served = offset + segments.length;
    await route.fulfill({ json: { segments, has_more: second.has_more } });
  });
  const person = await (
    await page.request.post('/local/users', { data: { meetings: { count: 1, lines } } })
  ).json();
  await openAs(page, person, '/meetings');
  await page.getByRole('button', { name: /^Briefing/ }).click();

  const workOf = await meterWork(page);
  // Finds both tabs beforehand, so that the measured click needs no search through the page.
  const [summary, transcript] = await Promise.all(
    ['Summary', 'Transcript'].map((name) => page.getByRole('tab', { name }).elementHandle()),
  );
  const search = page.getByRole('textbox', { name: 'Search transcript' });
  await transcript?.click();
  await search.waitFor({ timeout: 120_000 });
  // Without all the lines, the comparison would be with a shorter transcript than the row claims.
  if (served !== lines) throw new Error(`The app read ${served} of ${lines} lines.`);

  const [openings, keystrokes]: [number[], number[]] = [[], []];
  for (let round = 0; round < ROUNDS; round++) {
    await summary?.click();
    // Each round has to begin with the transcript gone, or the click would open nothing new.
    await search.waitFor({ state: 'detached' });
    openings.push(await workOf(async () => transcript?.dispatchEvent('click')));
  }
  await search.focus();
  // Measures each of the eight keys on its own. Their mean is returned, since the query grows with
  // every key and so the work may differ.
  for (const key of QUERY) keystrokes.push(await workOf(() => page.keyboard.type(key)));
  await page.close();
  return {
    opening: median(openings),
    keystroke: keystrokes.reduce((sum, time) => sum + time) / QUERY.length,
  };
}

async function compare(app: App) {
  const browser = await chromium.launch({ executablePath: findChromium() });
  try {
    return { short: await readLines(browser, app, 100), long: await readLines(browser, app, 10_000) };
  } finally {
    await browser.close();
  }
}

/**
 * Holds the promise rather than the result, so that a second row can also join a run that hasn't
 * ended.
 */
let compared: ReturnType<typeof compare> | undefined;

/** Returns the work for a transcript of 10,000 lines, in per cent of the work for 100 lines. */
export async function longAgainstShort(app: App, step: keyof Times) {
  if (app.isBare) return Number.NaN;
  compared ??= compare(app);
  const { short, long } = await compared;
  // With 30 ms for the long transcript and 20 ms for the short one, this gives 150.
  return (100 * long[step]) / short[step];
}
