import { expect, type Page } from '@playwright/test';
import { deleteFromTable } from '../e2e/support/conversation';
import { openAs, type Person } from '../e2e/support/openAs';
import type { App } from './apps';
import { onPhoneScreen } from './openPage';
import { median, meterWork } from './pageWork';

type Times = { opening: number; scrolling: number };

const [FEW, MANY] = [50, 5000];
const HOUR_MS = 3_600_000;
const WARM_UP_ROUNDS = 4;
const ROUNDS = 7;
/** Few enough that a round doesn't reach the end of the short list. */
const SCROLL_STEPS = 12;
const STEP_POINTS = 120;

const listOf = (page: Page) => page.getByTestId('drawer-list');
/** Returns the row of the chat that was last used `number` hours ago. */
const rowOf = (page: Page, number: number) => listOf(page).locator(`[aria-label$=" ${number}"]`);
const scrollBy = (page: Page, points: number) =>
  listOf(page).evaluate((element, down) => element.scrollBy(0, down), points);

const scrollToLast = (page: Page, chats: number) =>
  expect(async () => {
    await scrollBy(page, 1e6);
    await expect(rowOf(page, chats)).toBeVisible({ timeout: 100 });
  }).toPass({ intervals: [10], timeout: 300_000 });

/** Opens the drawer and scrolls in it several times. Returns the work of the page in milliseconds. */
async function browse(page: Page, openDrawer: () => Promise<unknown>): Promise<Times> {
  const workOf = await meterWork(page);
  const rounds: Times[] = [];
  while (rounds.length < WARM_UP_ROUNDS + ROUNDS) {
    await page.keyboard.press('Escape');
    await listOf(page).waitFor({ state: 'detached' });
    const opening = await workOf(async () => {
      await openDrawer();
      await rowOf(page, 1).waitFor();
    });
    const scrolling = await workOf(async () => {
      for (let step = 0; step < SCROLL_STEPS; step++) {
        await scrollBy(page, STEP_POINTS);
        await page.waitForTimeout(50);
      }
    });
    rounds.push({ opening, scrolling });
  }
  const usual = (step: keyof Times) => median(rounds.slice(WARM_UP_ROUNDS).map((round) => round[step]));
  return { opening: usual('opening'), scrolling: usual('scrolling') };
}

/**
 * Measures both in one page, first all chats and then the few that aren't deleted. Loading many warms up the JavaScript
 * engine, so a new page with few would seem slower than it is.
 */
async function compareIn(page: Page) {
  const data = { history: { chats: MANY, numbered: true } };
  const endOfFew = new Date(Date.now() - (FEW + 0.5) * HOUR_MS).toISOString();
  const person: Person = await (await page.request.post('/local/users', { data, timeout: 120_000 })).json();
  await openAs(page, person);
  // Looks the button up only once, because looking it up by its role adds to the page's work.
  const menu = await page.getByRole('button', { name: 'All chats', exact: true }).elementHandle();
  const openDrawer = async () => menu?.dispatchEvent('click');

  await openDrawer();
  await scrollToLast(page, MANY);
  const many = await browse(page, openDrawer);

  await deleteFromTable(page, person, `chats?updated_at=lt.${endOfFew}`);
  await page.getByRole('button', { name: 'Refresh' }).click();
  await scrollToLast(page, FEW);
  await expect(rowOf(page, FEW + 1)).toBeHidden();
  return { many, few: await browse(page, openDrawer) };
}

let compared: ReturnType<typeof compareIn> | undefined;

/** Returns how much work the drawer is with 5,000 chats, in per cent of its work with 50. */
export async function manyAgainstFew(app: App, step: keyof Times) {
  if (app.isBare) return Number.NaN;
  compared ??= onPhoneScreen(app, compareIn);
  const { few, many } = await compared;
  return (100 * many[step]) / few[step];
}
