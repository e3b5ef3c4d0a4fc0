import { type Browser, chromium, expect, type Page } from '@playwright/test';
import { countDraws, takeDraws } from '../e2e/countDraws';
import { composerField } from '../e2e/support/composer';
import { conversation, openNewestChat } from '../e2e/support/conversation';
import { openAs } from '../e2e/support/openAs';
import { findChromium } from '../scripts/lib/chromium.mjs';
import type { App } from './apps';

const MESSAGES = 1000;
const PAGE_SIZE = 50;
const ROUNDS = 5;
const SENTENCE = 'the ferry leaves from pier four at seven ';
/** Not a multiple of a frame's length, so that the keys come at all moments of a frame. */
const KEY_PAUSE_MS = 43;

type Typed = {
  /** From key press to paint, in per cent of what a plain text field takes. */
  median: number;
  slowest: number;
  /** How often a message or the screen around the messages was drawn, whichever was drawn most. */
  draws: number;
};

type Timed = Window & { keyToPaint?: number[] };

async function newPage(browser: Browser, app: App) {
  const viewport = { width: 412, height: 915 };
  const page = await browser.newPage({ baseURL: app.origin, reducedMotion: 'reduce', viewport });
  // `tsx` compiles functions so that they call `__name`, which the page lacks.
  await page.addInitScript('globalThis.__name = (named) => named');
  return page;
}

async function openLongChat(page: Page) {
  await countDraws(page, { withScreen: true });
  const options = { data: { history: { messages: MESSAGES } } };
  const person = await (await page.request.post('/local/users', options)).json();
  await openAs(page, person);
  await openNewestChat(page, person);
  for (let loaded = PAGE_SIZE; loaded < MESSAGES; loaded += PAGE_SIZE) {
    // The button is only drawn near the start of the list.
    await expect(async () => {
      await conversation(page).evaluate((list) => list.scroll({ top: 0 }));
      await page.getByRole('button', { name: 'Load more' }).click({ timeout: 500 });
    }).toPass({ timeout: 60_000 });
    await page.waitForTimeout(300);
  }
  await page.getByRole('button', { name: 'Scroll to bottom' }).click();
}

const timeKeys = (page: Page) =>
  page.evaluate(() => {
    const keyToPaint: number[] = [];
    Object.assign(window, { keyToPaint });
    addEventListener(
      'keydown',
      ({ timeStamp }) =>
        // A message that is posted in this callback arrives after the frame has been painted.
        requestAnimationFrame(() => {
          const { port1, port2 } = new MessageChannel();
          port1.onmessage = () => keyToPaint.push(performance.now() - timeStamp);
          port2.postMessage(null);
        }),
      true,
    );
  });

async function readTimes(page: Page) {
  const times = (await page.evaluate(() => (window as Timed).keyToPaint ?? [])).sort((a, b) => a - b);
  const at = (share: number) => times[Math.floor(times.length * share)] ?? Number.NaN;
  return { median: at(0.5), slowest: at(0.95) };
}

async function watch(app: App): Promise<Typed> {
  const browser = await chromium.launch({ executablePath: findChromium() });
  const [chat, bare] = [await newPage(browser, app), await newPage(browser, app)];
  await openLongChat(chat);
  await bare.goto('data:text/html,<textarea rows=8 cols=36 style="font: 16px/24px sans-serif"></textarea>');

  for (const page of [chat, bare]) {
    // The first letter makes the send button appear.
    await composerField(page).press('A');
    await page.waitForTimeout(1000);
    await timeKeys(page);
  }
  await takeDraws(chat);
  // Types into both pages in turn, so that a busy moment of the machine affects both.
  for (let round = 0; round < ROUNDS; round++) {
    for (const page of [chat, bare]) await page.keyboard.type(SENTENCE, { delay: KEY_PAUSE_MS });
  }

  const [ours, floor, { most }] = [await readTimes(chat), await readTimes(bare), await takeDraws(chat)];
  await browser.close();
  return {
    median: (100 * ours.median) / floor.median,
    slowest: (100 * ours.slowest) / floor.slowest,
    draws: most,
  };
}

let measured: Promise<Typed> | undefined;

/** Measures typing in a long conversation, compared to a plain text field. Runs once for all rows. */
export function typeMessage(app: App) {
  measured ??= watch(app);
  return measured;
}
