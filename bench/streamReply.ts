import { type CDPSession, chromium, type Page } from '@playwright/test';
import { say } from '../e2e/support/composer';
import { openNewestChat } from '../e2e/support/conversation';
import { openAs } from '../e2e/support/openAs';
import { findChromium } from '../scripts/lib/chromium.mjs';
import type { App } from './apps';

const WORDS = 20_000;
const WORDS_PER_SECOND = 200;
const DURATION_MS = (WORDS / WORDS_PER_SECOND) * 1000;
/** How long the work is measured at the reply's start and again at its end, to compare both. */
const PART_MS = 10_000;

type Streamed = {
  /** The work of the browser's main thread, in milliseconds. */
  work: number;
  /** The work for each change of the page. An app that can't keep up changes the page less often. */
  change: number;
  /** The work for each word, near the start of the reply and at its end. */
  firstWords: number;
  lastWords: number;
  /** How many frames took longer than 50 ms. */
  longFrames: number;
};

const measured = new Map<App, Promise<Streamed>>();

/** Measures a long reply at the end of a long conversation. Runs once for each app. */
export function streamReply(app: App): Promise<Streamed> {
  const known = measured.get(app) ?? watch(app);
  measured.set(app, known);
  return known;
}

async function watch(app: App): Promise<Streamed> {
  const browser = await chromium.launch({ executablePath: findChromium() });
  const page = await browser.newPage({
    baseURL: app.origin,
    viewport: { width: 412, height: 915 },
    reducedMotion: 'reduce',
  });
  const session = await page.context().newCDPSession(page);
  // Counts only the CPU time of the page's thread, which other programs don't affect.
  await session.send('Performance.enable', { timeDomain: 'threadTicks' });
  // `tsx` compiles this file's functions so that they call `__name`, which the page lacks.
  await page.addInitScript('globalThis.__name = (named) => named');
  await countFrames(page);

  await (app.isBare ? startBare(page, app) : startConversation(page, app));
  const begun = Date.now();
  const workAt = async (milliseconds: number) => {
    await page.waitForTimeout(Math.max(0, begun + milliseconds - Date.now()));
    return readWork(session);
  };
  const start = await workAt(0);
  const before = await readCounts(page);
  const early = [await workAt(1000), await workAt(1000 + PART_MS)] as const;
  const late = [await workAt(DURATION_MS - PART_MS - 1000), await workAt(DURATION_MS - 1000)] as const;
  const end = await workAt(DURATION_MS);
  const after = await readCounts(page);
  await browser.close();

  const perWord = ([from, to]: readonly [number, number]) =>
    (to - from) / (WORDS_PER_SECOND * (PART_MS / 1000));
  return {
    work: end - start,
    change: (end - start) / (after.changes - before.changes),
    firstWords: perWord(early),
    lastWords: perWord(late),
    longFrames: after.longFrames - before.longFrames,
  };
}

const ASKED = `${WORDS} words at ${WORDS_PER_SECOND}`;

async function post(url: string, body: object) {
  const headers = { 'Content-Type': 'application/json' };
  return (await fetch(url, { method: 'POST', headers, body: JSON.stringify(body) })).json();
}

async function startConversation(page: Page, app: App) {
  const person = await post(`${app.origin}/local/users`, { history: { messages: 1000 } });
  await openAs(page, person);
  await openNewestChat(page, person);
  await say(page, ASKED);
  await page.getByText('January').waitFor();
}

/** Gives a bare app the same reply, and updates it as often as Marrowtide does. */
async function startBare(page: Page, app: App) {
  const person = await post(`${app.origin}/local/users`, {});
  const session = await post(`${app.origin}/backend/sg/auth/v1/token?grant_type=password`, person);
  await page.addInitScript(
    ({ token, message }) => {
      async function streamReply(show: (text: string) => void) {
        const response = await fetch('/api/chat/harness', {
          method: 'POST',
          headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` },
          body: JSON.stringify({ message }),
        });
        const reader = response.body?.pipeThrough(new TextDecoderStream()).getReader();
        let text = '';
        let incompleteLine = '';
        let isScheduled = false;
        for (let piece = await reader?.read(); piece?.value; piece = await reader?.read()) {
          const lines = (incompleteLine + piece.value).split('\n');
          incompleteLine = lines.pop() ?? '';
          for (const line of lines.filter((line) => line.startsWith('data: {'))) {
            const frame = JSON.parse(line.slice(6));
            if (frame.type === 'text_delta') text += frame.content;
          }
          if (isScheduled) continue;
          isScheduled = true;
          setTimeout(() => {
            isScheduled = false;
            show(text);
          }, 50);
        }
      }
      Object.assign(window, { streamReply });
    },
    { token: session.access_token, message: ASKED },
  );
  await page.goto(app.origin);
  await page.getByText('January').waitFor();
}

async function readWork(session: CDPSession) {
  const { metrics } = await session.send('Performance.getMetrics');
  return (metrics.find(({ name }) => name === 'TaskDuration')?.value ?? Number.NaN) * 1000;
}

type Counts = { changes: number; longFrames: number };

const countFrames = (page: Page) =>
  page.addInitScript(() => {
    const counts: Counts = { changes: 0, longFrames: 0 };
    Object.assign(window, { counts });
    new PerformanceObserver((list) => {
      counts.longFrames += list.getEntries().length;
    }).observe({ type: 'long-animation-frame' });
    new MutationObserver(() => {
      counts.changes += 1;
    }).observe(document, { subtree: true, childList: true, characterData: true });
  });

const readCounts = (page: Page) =>
  page.evaluate(() => (window as Window & { counts?: Counts }).counts ?? { changes: 0, longFrames: 0 });
