/*
 * Checks the chat as a phone with a touchscreen uses it: swiping, tapping, typing with an
 * on-screen keyboard and going back. Most steps are taps through Playwright, but swipes are sent
 * as raw touch events, and the back button is imitated by a script that is installed before the
 * app loads. Where something must not happen, or must happen by a certain distance, the tests
 * measure positions first and compare them afterwards.
 */
import { button, topButton } from './support/button';
import { composerField, expectTurnEnded, say, toolsSheet } from './support/composer';
import { conversation } from './support/conversation';
import { drawer, openDrawer } from './support/drawer';
import { expect, test } from './test';

// Holds for all tests in this file. Without `hasTouch`, Playwright's `tap` throws an error.
test.use({ hasTouch: true, isMobile: true });

test('a swipe on code scrolls the chat, also during the reply, and long lines sideways', async ({
  page,
  open,
  prepare,
}) => {
  const person = await open();
  // Each line has over 100 characters, such as 8 for "berth-0:" and 20 times 5 for "-free", so it
  // is wider than the screen.
  const lines = Array.from({ length: 90 }, (_, line) => `berth-${line}:${'-free'.repeat(20)}`);
  await prepare('POST', 'replies', { for: person.id, text: `\`\`\`\n${lines.join('\n')}\n\`\`\`` });
  await say(page, 'Which berths are free?\n'.repeat(20));
  // Playwright's touchscreen can tap but not drag, so the swipes use Chromium's own protocol.
  const thumb = await page.context().newCDPSession(page);
  // Moves one finger from (300, 500) in ten steps. With `up: 200`, y goes 480, 460 and so on to
  // 300; a negative number moves it down.
  async function swipe({ left = 0, up = 0 }) {
    const at = (part: number) => [{ x: 300 - left * part, y: 500 - up * part }];
    await thumb.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(0) });
    for (let step = 1; step <= 10; step++)
      await thumb.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: at(step / 10) });
    await thumb.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  }

  // The long question gives the chat something to scroll. The pattern accepts 14 to 99 lines with
  // "Generating", so the swipe begins while the reply is still being written.
  const question = conversation(page).getByText('Which berths are free?');
  await conversation(page)
    .getByText(/^(1[4-9]|[2-9]\d) lines · Generating/)
    .waitFor();
  const { y: before = 0 } = (await question.boundingBox()) ?? {};
  await swipe({ up: -100 });
  // Half of the finger's way is enough, as a browser uses up a part of it before it starts to
  // scroll. The growing reply must not pull the chat back either.
  await expect.poll(async () => (await question.boundingBox())?.y).toBeGreaterThan(before + 50);
  await expectTurnEnded(page);

  const code = conversation(page).getByText('berth-0:');
  await topButton(page, /^Expand/).tap();
  await expect(code).toBeInViewport();
  // One measurement serves both swipes, since the first changes y and the second x.
  const { x = 0, y = 0 } = (await code.boundingBox()) ?? {};
  await swipe({ up: 200 });
  await expect.poll(async () => (await code.boundingBox())?.y).toBeLessThan(y - 100);
  await swipe({ left: 200 });
  await expect.poll(async () => (await code.boundingBox())?.x).toBeLessThan(x - 100);
});

test('Enter adds a line to a message', async ({ page, open }) => {
  await open();
  await composerField(page).tap();
  await page.keyboard.type('one');
  await page.keyboard.press('Enter');
  await page.keyboard.type('two');
  await expect(composerField(page)).toHaveValue('one\ntwo');
});

test('"@" only opens the tools, again and again, and isn’t left in the message', async ({ page, open }) => {
  await open('/', { contexts: true });
  const field = composerField(page);
  await field.tap();
  await page.keyboard.type('Ask @');
  await toolsSheet(page).getByRole('button', { name: 'Done' }).tap();
  await expect(toolsSheet(page)).toBeHidden();
  // Only the "@" is taken out. The space before it has to stay.
  await expect(field).toHaveValue('Ask ');

  await field.tap();
  await page.keyboard.type('@');
  await topButton(page, 'Back').tap();
  await toolsSheet(page).getByRole('button', { name: /^Mode/ }).tap();
  await toolsSheet(page)
    .getByRole('button', { name: /^Image/ })
    .tap();
  await expect(toolsSheet(page)).toBeHidden();
  await expect(field).toHaveValue('Ask ');
});

test('a tap beside the list of chats closes it, and doesn’t reach the field below', async ({
  page,
  open,
}) => {
  await open();
  // Measured while the field is still uncovered. The tap then goes to bare coordinates, because a
  // tap on the field itself would wait until nothing covers it.
  const { x = 0, y = 0, width = 0 } = (await composerField(page).boundingBox()) ?? {};
  await openDrawer(page);
  await page.touchscreen.tap(x + width - 5, y + 10);
  await expect(drawer(page)).toBeHidden();
  // The check below passes at once if the field has no focus yet, so a late focus needs time to
  // show.
  await page.waitForTimeout(300);
  await expect(composerField(page)).not.toBeFocused();
});

test('a field keeps the focus when the on-screen keyboard halves the window', async ({ page, open }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await open('/', { pace: 0 });
  await say(page, 'A roadmap, please');
  const field = page.getByRole('textbox', { name: 'Answer: How many of you will sail?' });
  await field.tap();
  await page.setViewportSize({ width: 360, height: 370 });
  // The ten letters take about half a second, so losing the focus shortly after the resize would
  // cut the text.
  await page.keyboard.type('Five of us', { delay: 50 });
  await expect(field).toHaveValue('Five of us');
  await topButton(page, 'Generate plan (1/3)').tap();
  await expect(page.getByText('Answers locked into the plan')).toBeVisible();
});

/** A phone's back button asks the newest `CloseWatcher`. Browsers without these, such as Safari, go back at once. */
const backButtons = {
  'a watcher': () => {
    // `extends` still finds the browser's own class, as it is evaluated before the assignment.
    // Each new watcher overwrites `pressBack`, which therefore asks the newest one.
    window.CloseWatcher = class extends CloseWatcher {
      constructor() {
        super();
        Object.assign(window, { pressBack: () => this.requestClose() });
      }
    };
  },
  'no watcher': () => Object.assign(window, { CloseWatcher: undefined, pressBack: () => history.back() }),
};
for (const [watcher, install] of Object.entries(backButtons))
  test(`the phone’s back button closes open menus and panels one by one, with ${watcher}`, async ({
    page,
    open,
  }) => {
    await page.addInitScript(install);
    await open('/', { history: { chats: 1, numbered: true } });
    await openDrawer(page);
    const chat = drawer(page).getByRole('button', { name: / 1$/ });
    await chat.click();
    await expect(page).toHaveTitle(/ 1 · Marrowtide$/);
    await openDrawer(page);
    await chat.click({ button: 'right' });
    await expect(button(page, 'Rename')).toBeVisible();
    // Given as text, because TypeScript doesn't know the global `pressBack`.
    await page.evaluate('pressBack()');
    await expect(button(page, 'Rename')).toBeHidden();
    await expect(drawer(page)).toBeVisible();
    await page.evaluate('pressBack()');
    await expect(drawer(page)).toBeHidden();
    await expect(page).toHaveTitle(/ 1 · Marrowtide$/);
    // One real step back has to reach the earlier chat, so the closed menu and drawer must not
    // have left entries in the history.
    await page.evaluate('history.back()');
    await expect(page).toHaveTitle(/^New chat/);
  });
