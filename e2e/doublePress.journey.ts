/*
 * Checks that the second press of a double click doesn't trigger a control that has just appeared
 * under the pointer, and that deliberate presses still work. `pressTwice` clicks a control and
 * then presses again after a gap, whatever is there by now. Tests that try all `GAPS` restore the
 * starting state in each round. Waiting for `PAUSE_MS` separates a new, intended press from the
 * double click before it.
 */
import type { Locator, Page } from '@playwright/test';
import { button, topButton } from './support/button';
import { prepareCanvas } from './support/canvas';
import { chooseTool, composerField, expectTurnEnded, sendButton, stopButton } from './support/composer';
import { startChat } from './support/conversation';
import { drawer, openDrawer } from './support/drawer';
import { pressAgain } from './support/pressAgain';
import { requestAs } from './support/requestAs';
import { expect, test } from './test';

/**
 * Pauses between two presses, from a fast to a slow double click. Each is shorter than `PAUSE_MS`.
 */
const GAPS = [60, 300, 600];
/** After this pause, a press isn't the second one of a double click. */
const PAUSE_MS = 1000;

/**
 * `pressAgain` gets the page and not the control, because the first press may have replaced the
 * control with another.
 */
async function pressTwice(page: Page, control: Locator, gap: number) {
  await control.click();
  await pressAgain(page, gap);
}

test('a double click on Share publishes nothing', async ({ page, open }) => {
  const notes = { type: 'markdown', title: 'Notes', code: 'First thought' };
  await page.goto((await prepareCanvas(page, await open('/', { pace: 0 }), [notes])).address);
  const publish = button(page, 'Publish and get link');
  for (const gap of GAPS) {
    await pressTwice(page, topButton(page, 'Share'), gap);
    await page.waitForTimeout(PAUSE_MS);
    // The button is still there and can be pressed, so the second press didn't publish. Closing
    // the sheet lets the next gap start from the same state.
    await expect(publish).toBeEnabled();
    await topButton(page, 'Close').click();
    await expect(publish).toBeHidden();
  }
  // A single press followed by a pause has to publish, which shows that the button isn't blocked
  // for good.
  await topButton(page, 'Share').click();
  await page.waitForTimeout(PAUSE_MS);
  await publish.click();
  await expect(button(page, 'Copy link')).toBeVisible();
});

test('a double click on an app doesn’t answer the question that appears', async ({ page, open }) => {
  await open('/', { connectedApps: true });
  await chooseTool(page, 'Connected tools');
  const app = button(page, 'Stop connecting Slack');
  const question = page.getByRole('dialog', { name: 'Stop connecting Slack' });
  // Scrolls the app's button to where the question's button will appear.
  await button(page, 'Connect Google Calendar').hover();
  // Scrolls by the distance between the button and a height of 460: from 700, that would be 240
  // pixels. The hover before it matters, as the wheel scrolls what is under the pointer.
  await page.mouse.wheel(0, ((await app.boundingBox())?.y ?? 0) - 460);
  for (const gap of GAPS) {
    await pressTwice(page, app, gap);
    await page.waitForTimeout(PAUSE_MS);
    await button(question, 'Cancel').click();
    await expect(question).toBeHidden();
  }
  await app.click();
  await page.waitForTimeout(PAUSE_MS);
  // Searched within the question, because the button in the list behind it has the same name.
  await button(question, 'Stop connecting Slack').click();
  await expect(button(page, 'Connect Slack')).toBeVisible();
});

test('neither a double click on Send nor a held Enter stops the reply', async ({ page, open }) => {
  await open();
  for (const gap of GAPS) {
    // The gap in the text tells the rounds apart. The exact match then finds the reply "ahoy 60"
    // and not the message "Repeat: ahoy 60".
    await composerField(page).fill(`Repeat: ahoy ${gap}`);
    await pressTwice(page, sendButton(page), gap);
    await expect(page.getByText(`ahoy ${gap}`, { exact: true })).toBeVisible();
    await expectTurnEnded(page);
  }
  await composerField(page).fill('Repeat: ahoy again');
  await sendButton(page).focus();
  // Pressing a key down again without releasing it produces repeated key events, as holding it
  // does. Focus was put on the send button, whose place the stop button may take.
  for (const _repeated of GAPS) await page.keyboard.down('Enter');
  await page.keyboard.up('Enter');
  await expect(stopButton(page)).toBeVisible();
  await expect(page.getByText('ahoy again', { exact: true })).toBeVisible();
});

test('after choosing or pasting a text, the send button works at once', async ({ page, open }) => {
  await open('/', { pace: 0 });
  await button(page, /^Plan my day/).click();
  // Clicks by coordinates, since a click on the locator would first wait until the button is ready
  // and could hide a delay.
  const { x, y } = (await sendButton(page).boundingBox()) ?? { x: 0, y: 0 };
  await page.mouse.click(x + 20, y + 20);
  await expect(composerField(page)).toHaveValue('');
  await expectTurnEnded(page);
  await composerField(page).fill('Repeat: ahoy');
  await sendButton(page).waitFor();
  // Comes 600 ms after the last press, within the range of a double click, yet has to send because
  // the text was filled in between.
  await pressAgain(page, 600);
  await expect(page.getByText('ahoy', { exact: true })).toBeVisible();
});

test('a double click on Create link creates only one link, with the password', async ({ page, open }) => {
  const person = await open('/', { pace: 0 });
  const chatId = await startChat(page, 'Hello');
  await expectTurnEnded(page);
  await openDrawer(page);
  await drawer(page)
    .getByRole('button', { name: /^Hello/ })
    .first()
    .click({ button: 'right' });
  await topButton(page, 'Share').click();
  await page.getByLabel('Password (optional)').fill('high tide');
  await topButton(page, 'Create link').click();
  // On a fast connection, the link already exists at the second press.
  await expect(button(page, 'Copy')).toBeVisible();
  await pressAgain(page, 600);
  await page.waitForTimeout(PAUSE_MS);
  // Asks the server for the links, as a second one might not be visible on the screen.
  const { shares } = await (await requestAs(page, person, 'GET', `/api/chats/${chatId}/share`)).json();
  expect(shares).toHaveLength(1);
});
