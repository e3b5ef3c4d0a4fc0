/*
 * Drives a conversation in a real browser and checks its scrolling, its drawing and its recovery
 * from an error. The tests open the app through `openHome`, send text with `write`, and then
 * measure the distance to the ends of the list or the number of React draws. `countDraws` has to
 * run before `openHome`, because its script only enters pages that load afterwards. The counters
 * live in the page and `takeDraws` empties them, so a call before the measured action discards
 * earlier draws.
 */
import type { Page } from '@playwright/test';
import { countDraws, takeDraws } from './countDraws';
import { expect, openAs, type Person, test } from './test';

async function openHome(page: Page, person: Person) {
  await openAs(page, person);
  await expect(page.getByRole('button', { name: 'Send message' })).toBeVisible();
}

async function write(page: Page, text: string) {
  await page.getByRole('textbox').fill(text);
  await page.keyboard.press('Enter');
}

/** How far the conversation could still be scrolled up and down. */
const readScroll = (page: Page) =>
  page.evaluate(() => {
    // Finds the list by its layout: the first div in document order that is taller than 300 pixels
    // and scrolls with `auto`. Another tall scrolling div before it would be measured instead.
    const list = [...document.querySelectorAll('div')].find(
      (element) => element.clientHeight > 300 && getComputedStyle(element).overflowY === 'auto',
    );
    if (!list) throw new Error('There is no conversation.');
    // The two distances add up to the whole scrollable height. They can be fractions, which is why
    // the end counts as reached below 2 and not at exactly 0.
    return { toStart: list.scrollTop, toEnd: list.scrollHeight - list.clientHeight - list.scrollTop };
  });
const toStart = async (page: Page) => (await readScroll(page)).toStart;
const toEnd = async (page: Page) => (await readScroll(page)).toEnd;

test('a long conversation opens at its end, and its past joins without moving what is read', async ({
  page,
  prepare,
}) => {
  const person = await prepare<Person>('POST', 'users', { history: { messages: 300 } });
  await openHome(page, person);
  // The last that comes, and the list stays at its end.
  await expect(page.getByRole('button', { name: 'Repeat…' })).toBeVisible();
  await expect.poll(() => toEnd(page)).toBeLessThan(2);

  await page.mouse.move(200, 400);
  // 40 steps of 400 pixels make 16,000, enough to pass the 10,000 expected after the loop.
  for (let step = 0; step < 40; step++) {
    // The next page may be on its way.
    await expect.poll(() => toStart(page)).toBeGreaterThan(400);
    // Holds on to the element itself, so that it is still the one measured after older messages
    // are inserted above it.
    const text = await page.evaluateHandle(() => document.elementFromPoint(150, 300));
    const topOf = () => text.evaluate((element) => element?.getBoundingClientRect().top ?? Number.NaN);
    const before = await topOf();
    await page.mouse.wheel(0, -400);
    // A precision of -1 allows a difference of less than 5 pixels: an element at 300 has to arrive
    // between 695 and 705.
    await expect.poll(topOf).toBeCloseTo(before + 400, -1);
  }
  // Farther up than the first page of messages reaches.
  expect(await toEnd(page)).toBeGreaterThan(10_000);
});

test('a reply is followed as it comes in, until its reader scrolls up', async ({ page, person }) => {
  await countDraws(page);
  await openHome(page, person);
  await write(page, 'Explain the tides');
  await expect(page.getByText('back before lunch')).toBeVisible();

  await write(page, '900 words at 200');
  await expect(page.getByText('February')).toBeVisible();
  await takeDraws(page);
  await page.waitForTimeout(1000);
  // A new paragraph is there a moment before the list follows it.
  await expect.poll(() => toEnd(page)).toBeLessThan(60);
  const draws = await takeDraws(page);
  // While the reply comes in, only its own message may be drawn, and more than twice in that time.
  expect(draws.messages).toBe(1);
  expect(draws.most).toBeGreaterThan(2);

  await page.mouse.move(200, 400);
  // Scrolls up by 200 pixels in all. The distance then exceeds 200 only if text is still added
  // below while the list stays put.
  for (let step = 0; step < 5; step++) await page.mouse.wheel(0, -40);
  await page.waitForTimeout(1000);
  expect(await toEnd(page)).toBeGreaterThan(200);
});

test('typing draws no message', async ({ page, person }) => {
  await countDraws(page);
  await openHome(page, person);
  await write(page, 'Explain the tides');
  await expect(page.getByText('back before lunch')).toBeVisible();
  // The suggestion is awaited as well, so that its arrival can't cause a draw after the counters
  // are emptied.
  await expect(page.getByRole('button', { name: 'Think about the two lighthouses' })).toBeVisible();
  await takeDraws(page);
  await page.getByRole('textbox').pressSequentially('What about low tide?');
  expect((await takeDraws(page)).messages).toBe(0);
});

test('a failed reply can be tried again', async ({ page, person }) => {
  await openHome(page, person);
  await write(page, 'Show me an error');
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByText('Thinking')).toBeVisible();
  // Trying again must not add a second copy of the question.
  await expect(page.getByText('Show me an error')).toHaveCount(1);
  await expect(page.getByText('The model is overloaded')).toHaveCount(1);
});
