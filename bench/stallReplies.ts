/*
 * Finds the longest task that any of several heavy replies causes in the page. Each reply becomes
 * the history of a new user, whose newest chat is opened in a separate browser. The replies run
 * one after the other, so that they don't compete for the processor.
 */
import { chromium } from '@playwright/test';
import { openNewestChat } from '../e2e/support/conversation';
import { openAs } from '../e2e/support/openAs';
import { findChromium } from '../scripts/lib/chromium.mjs';
import type { App } from './apps';

const times = (count: number, write: (index: number) => string) =>
  Array.from({ length: count }, (_, index) => write(index)).join('');
/**
 * With fewer `cells` than `columns`, the rows are left short: `table(2, 1, 1)` gives the lines
 * `|a|a|`, `|-|-|` and `|b|`.
 */
const table = (columns: number, rows: number, cells: number) =>
  `${'|a'.repeat(columns)}|\n${'|-'.repeat(columns)}|\n${`${'|b'.repeat(cells)}|\n`.repeat(rows)}`;

/** Replies that could block the page for long, such as a table with 130,000 cells. */
const REPLIES = {
  columns: '$$\\begin{alignat}{99999999} a \\end{alignat}$$',
  code: `\`\`\`csharp\n${times(2000, (index) => `public static int Tide${index}(int a) => a;\n`)}\`\`\``,
  paddedTable: table(330, 400, 1),
  largestTable: table(25, 99, 25),
  formulas: times(6000, (index) => `$x_{${index}}$ `),
};

/** Returns the length of the page's longest task. Ends when the page has been idle for two seconds. */
async function longestTask(app: App, content: string) {
  const browser = await chromium.launch({ executablePath: findChromium() });
  const page = await browser.newPage({ baseURL: app.origin, viewport: { width: 412, height: 915 } });
  // Has to be in place before the page loads, so that tasks from its start are recorded too.
  await page.addInitScript(`
    globalThis.tasks = [];
    new PerformanceObserver((list) => tasks.push(...list.getEntries())).observe({ type: 'longtask' });`);
  const response = await page.request.post('/local/users', { data: { history: { reply: content } } });
  const person = await response.json();
  await openAs(page, person);
  await openNewestChat(page, person);
  // `every` is true for an empty list, so without this wait the next one could end before the
  // reply is drawn.
  await page.waitForTimeout(2000);
  await page.waitForFunction(
    'tasks.every((task) => task.startTime + task.duration < performance.now() - 2000)',
  );
  // The 0 covers a page without long tasks, for which `Math.max` would return -Infinity.
  const longest = await page.evaluate<number>('Math.max(0, ...tasks.map((task) => task.duration))');
  await browser.close();
  return longest;
}

export async function longestStall(app: App) {
  let longest = 0;
  for (const content of Object.values(REPLIES)) longest = Math.max(longest, await longestTask(app, content));
  return longest;
}
