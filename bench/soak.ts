// A long test for lost messages and for memory that is never freed.

import { chromium, expect, type Page } from '@playwright/test';
import { expectTurnEnded, say } from '../e2e/support/composer';
import { conversation, readTable } from '../e2e/support/conversation';
import { drawer, openDrawer } from '../e2e/support/drawer';
import { openAs } from '../e2e/support/openAs';
import { writeWords } from '../local-service/assistant/writeWords';
import { findChromium } from '../scripts/lib/chromium.mjs';
import type { App } from './apps';

const TURNS = 200;
/** Further turns, in which the user leaves the chat right after sending. */
const LEFT_TURNS = 20;
/** After this many turns, the app has created everything that it creates only once. */
const WARM_UP = 20;
/** A factor for the assistant's delays. With this one, a reply takes slightly longer than `REPLY_MS`. */
const PACE = 0.1;
const REPLY_MS = 250;
const FILLING = writeWords(100)
  .replace(/^## \w+\s+/, '')
  .replace(/\s+/g, ' ');

type Soaked = {
  /** How many messages are missing or exist twice, on the screen or on the service. */
  wrong: number;
  /** How often the app joined a run again. */
  rejoined: number;
  /** In bytes for each turn: `growth` is what stays in memory, and `text` the length of what was written. */
  growth: number;
  text: number;
};

let measured: Promise<Soaked> | undefined;

/**
 * Has one long conversation, in which every tenth connection breaks off. At its end, the user leaves the chat during
 * each turn. Runs once for all rows.
 */
export function soak(app: App): Promise<Soaked> {
  measured ??= converse(app);
  return measured;
}

async function converse(app: App): Promise<Soaked> {
  const browser = await chromium.launch({ executablePath: findChromium() });
  const page = await browser.newPage({
    baseURL: app.origin,
    viewport: { width: 412, height: 915 },
    reducedMotion: 'reduce',
  });
  const person = await (await page.request.post('/local/users', { data: { pace: PACE } })).json();
  await openAs(page, person);

  let rejoined = 0;
  page.on('request', (request) => {
    if (request.url().includes('/chat/harness/stream/')) rejoined += 1;
  });

  const disturb = (fault: object) =>
    page.request.post('/local/faults', {
      data: { for: person.id, method: 'POST', path: '/api/chat/harness', ...fault },
    });
  const someTime = () => 1 + Math.floor(Math.random() * REPLY_MS);

  const said: string[] = [];
  let wrong = 0;
  let warm = 0;
  async function ask(turn: number) {
    const reply = `Turn ${turn} begins. ${FILLING} Turn ${turn} ends.`;
    const message = `Repeat: ${reply}`;
    said.push(message, reply);
    await say(page, message);
    await expect(conversation(page).getByText(message)).not.toHaveCount(0);
    return reply;
  }
  async function countWrong(turn: number, reply: string) {
    const shown = await conversation(page).innerText();
    // The message and the reply contain the text once each, which gives three pieces.
    return Math.abs(shown.split(reply).length - 3) + Math.abs(shown.split(`Turn ${turn} begins.`).length - 3);
  }

  for (let turn = 1; turn <= TURNS; turn++) {
    if (turn % 10 === 0) await disturb({ cut: someTime() });
    const reply = await ask(turn);
    await expectTurnEnded(page, 60_000);
    wrong += await countWrong(turn, reply);
    if (turn === WARM_UP) warm = await readMemory(page);
  }
  const growth = ((await readMemory(page)) - warm) / (TURNS - WARM_UP);

  for (let turn = TURNS + 1; turn <= TURNS + LEFT_TURNS; turn++) {
    // In every second turn, the user leaves before the service has the message.
    if (turn % 2 === 0) await disturb({ delay: 2 * REPLY_MS });
    const reply = await ask(turn);
    await page.waitForTimeout(someTime());
    await leaveAndReturn(page);
    const isRight = async () => (await countWrong(turn, reply)) === 0;
    await expect
      .poll(isRight, { timeout: 10_000 })
      .toBe(true)
      .catch(() => {
        wrong += 1;
      });
    await expectTurnEnded(page, 60_000);
  }
  const stored = await readTable<{ content: string }>(
    page,
    person,
    'messages?select=content&order=created_at',
  );
  wrong +=
    said.filter((text, index) => stored[index]?.content !== text).length +
    Math.abs(stored.length - said.length);
  await browser.close();
  return { wrong, rejoined, growth, text: said.join('').length / TURNS };
}

/** Opens a new chat, and then returns to the conversation by its row in the drawer. */
async function leaveAndReturn(page: Page) {
  await openDrawer(page);
  await drawer(page).getByRole('button', { name: 'New chat' }).first().click();
  await expect(conversation(page)).toBeHidden();
  await openDrawer(page);
  await drawer(page).getByText('An echo').click();
  await expect(conversation(page)).toBeVisible();
}

type HeapSnapshot = {
  snapshot: { meta: { node_fields: string[]; node_types: [string[]] } };
  nodes: number[];
};

/** Returns the size of the app's data in memory, without compiled code and the browser's own objects. */
async function readMemory(page: Page) {
  // Waits for the suggestions, which arrive last.
  await page.waitForTimeout(2000);
  const session = await page.context().newCDPSession(page);
  const chunks: string[] = [];
  session.on('HeapProfiler.addHeapSnapshotChunk', ({ chunk }) => chunks.push(chunk));
  await session.send('HeapProfiler.takeHeapSnapshot');
  await session.detach();

  const { snapshot, nodes }: HeapSnapshot = JSON.parse(chunks.join(''));
  const {
    node_fields: fields,
    node_types: [types],
  } = snapshot.meta;
  let bytes = 0;
  for (let node = 0; node < nodes.length; node += fields.length) {
    const read = (field: string) => nodes[node + fields.indexOf(field)] ?? 0;
    if (!['code', 'native'].includes(types[read('type')] ?? '')) bytes += read('self_size');
  }
  return bytes;
}
