/*
 * Measures how smoothly the app plays speech in a live call. A script in the page notes when each
 * piece of sound is scheduled, and the test then derives the slowest usual delay and the number of
 * gaps. Rows share one run, because it lasts minutes.
 */
import { chromium } from '@playwright/test';
import { button } from '../e2e/support/button';
import { openAs } from '../e2e/support/openAs';
import { WORD_MS } from '../local-service/voice/speechSound';
import { launchOptions } from '../scripts/lib/chromium.mjs';
import type { App } from './apps';

const WORDS = Math.ceil((5 * 60_000) / WORD_MS);

/**
 * `waitedMs` is in milliseconds, but the other times are in seconds on the audio context's clock.
 */
type Piece = { waitedMs: number; start: number; end: number; scheduledAt: number };
type Heard = { slowChunkMs: number; gaps: number };

/** Runs in the page. Records each piece of sound that the app schedules when a message of the call arrives. */
const NOTE_PIECES = `
  window.pieces = [];
  let arrivedAt = null;
  window.WebSocket = class extends WebSocket {
    set onmessage(listener) {
      super.onmessage = listener && ((event) => {
        arrivedAt = performance.now();
        listener(event);
        arrivedAt = null;
      });
    }
  };
  const { start } = AudioBufferSourceNode.prototype;
  AudioBufferSourceNode.prototype.start = function (when) {
    start.call(this, when);
    if (arrivedAt === null) return;
    const waitedMs = performance.now() - arrivedAt;
    pieces.push({ waitedMs, start: when, end: when + this.buffer.duration, scheduledAt: this.context.currentTime });
  };`;

let measured: Promise<Heard> | undefined;

/** Listens to a story for five minutes, at the speed of speech. Runs once for all rows. */
export function hearSpeech(app: App): Promise<Heard> {
  // Keeps the promise, so calls during the run join it. Only the first call's app is measured.
  measured ??= listen(app);
  return measured;
}

async function listen(app: App): Promise<Heard> {
  const browser = await chromium.launch(launchOptions());
  const page = await browser.newPage({ baseURL: app.origin, viewport: { width: 412, height: 915 } });
  // Must come before the page opens, so that the app gets the replaced WebSocket.
  await page.addInitScript(NOTE_PIECES);
  // The 100 extra words keep the story from ending before enough pieces are counted.
  const data = { callHears: [`Tell me a story of ${WORDS + 100} words.`] };
  await openAs(page, await (await page.request.post('/local/users', { data })).json());
  await button(page, 'Live voice').click();
  await page.waitForFunction(`pieces.length >= ${WORDS}`, null, {
    polling: 1000,
    timeout: WORDS * WORD_MS + 60_000,
  });
  const pieces = await page.evaluate<Piece[]>('pieces');
  await browser.close();

  const waits = pieces.map(({ waitedMs }) => waitedMs).sort((one, other) => one - other);
  const halfSample = 0.5 / 24_000;
  // Counts pieces scheduled too late, and those that leave a hole or overlap: at 24 kHz, more than
  // about 0.02 ms. The first has no predecessor, so only lateness counts.
  const gaps = pieces.filter(
    ({ start, scheduledAt }, at) =>
      start < scheduledAt || Math.abs(start - (pieces[at - 1]?.end ?? start)) > halfSample,
  );
  // The 99th percentile: of 1,000 sorted waits, the one at index 990.
  return { slowChunkMs: waits[Math.floor(waits.length * 0.99)] ?? Number.NaN, gaps: gaps.length };
}
