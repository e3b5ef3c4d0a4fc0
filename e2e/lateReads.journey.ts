/*
 * Most of these browser tests slow down the service's reads, so that a read made right after a
 * change still returns the state before it. They check that the app keeps showing the change, and
 * that a second change is built on the first and not on the old data. The usual path is to make a
 * change, wait for the response that shows it was sent or read again, and then check the screen
 * within a short time or after a reload. A wait for a response is created before the press that
 * causes it, as Playwright doesn't report responses that came earlier.
 */
import type { Locator, Page } from '@playwright/test';
import { button, topButton } from './support/button';
import { codeEditor, editCode, prepareCanvas } from './support/canvas';
import { expectTurnEnded } from './support/composer';
import { openTab } from './support/contexts';
import { conversation, startChat } from './support/conversation';
import { drawer, openDrawer } from './support/drawer';
import { requestAs } from './support/requestAs';
import { pressSetting } from './support/settings';
import { expect, test } from './test';

/**
 * The canvas test doesn't use these options, because it turns the lag on after its canvas has been
 * opened.
 */
const LATE = { readsLag: 1500, pace: 0 };
/** Shorter than the time after which the app fetches its lists again. */
const SOON = { timeout: 4000 };

/** Waits for the next response with this path, which still contains the old data. */
const afterReading = (page: Page, path: string) =>
  page.waitForResponse((response) => response.request().method() === 'GET' && response.url().includes(path));

test('a new chat is listed from its first message on, and isn’t undone after renaming or deleting', async ({
  page,
  open,
}) => {
  await open('/', LATE);
  const chatId = await startChat(page, 'Repeat: ahoy');
  await expect(conversation(page).getByText('ahoy', { exact: true })).toBeVisible();
  // The turn has to be over first, so that the reload further down can't interrupt the answer.
  await expectTurnEnded(page);
  await openDrawer(page);
  // Either title will do here, since the title may still be on its way. What counts is that the
  // chat is listed at all.
  await expect(button(drawer(page), /^(New Chat|An echo)$/)).toBeVisible(SOON);
  // A full page load drops what the page held in memory, so the messages have to appear without
  // it.
  await page.goto(`/chat/${chatId}`);
  await expect(conversation(page).getByText('Repeat: ahoy')).toBeVisible(SOON);
  await openDrawer(page);
  await expect(button(page, 'An echo')).toBeVisible();

  await button(page, 'An echo').click({ button: 'right' });
  await button(page, 'Rename').click();
  await page.getByRole('textbox', { name: 'Chat title' }).fill('Landfall');
  let read = afterReading(page, '/chats?');
  await button(page, 'Save chat title').click();
  await read;
  // The old list has arrived by now. If the app simply took it over, the title would be "An echo"
  // again.
  await expect(button(page, 'Landfall')).toBeVisible(SOON);

  await button(page, 'Landfall').click();
  await expect(drawer(page)).toBeHidden();
  await expect(conversation(page).getByText('ahoy', { exact: true })).toBeVisible();
  await openDrawer(page);
  await button(page, 'Landfall').click({ button: 'right' });
  await button(page, 'Delete').click();
  // This has to be a new promise, because the one from the renaming is already settled. It starts
  // before the confirmation, not before the menu entry, which just opens the dialog.
  read = afterReading(page, '/chats?');
  await topButton(page, 'Delete').click();
  await read;
  await expect(button(page, 'Landfall')).toBeHidden(SOON);
});

test('a chat that was started with a project shows the project at once', async ({ page, open }) => {
  await open('/library', { ...LATE, library: true });
  await page.getByRole('tab', { name: 'Projects' }).click();
  await button(page, 'More options: Festival site').click();
  await button(page, 'Start a chat with this project').click();
  // The label contains the number of attached projects, so a chat without the link would not
  // match.
  await expect(button(page, 'Projects in this chat: 1')).toBeVisible(SOON);
});

test('a new context opens at once, and a second change doesn’t undo the first', async ({ page, open }) => {
  await open('/projects', LATE);
  await topButton(page, /^(New context|Create your first context)/).click();
  await page.getByRole('textbox', { name: /name/i }).fill('Regatta');
  await topButton(page, /^Create/).click();
  await expect(page.getByRole('heading', { name: 'Regatta' })).toBeVisible();

  await openTab(page, 'Discussion');
  await page.getByRole('textbox', { name: 'Add a comment' }).fill('Who brings the rope?');
  await topButton(page, 'Post comment').click();
  await expect(page.getByText('Who brings the rope?')).toBeVisible(SOON);

  await openTab(page, 'Instructions');
  await topButton(page, 'Instructions').click();
  // The second instruction is saved while reads may still lack the first. If it were added to such
  // an old state, the page would show "1 set" again instead of "2 set".
  for (const count of [1, 2]) {
    await topButton(page, /^Add instruction:/).click();
    await topButton(page, 'Save').click();
    await expect(page.getByText(`${count} set`)).toBeVisible();
  }

  await openTab(page, 'Brand Kit');
  await topButton(page, 'Create Brand Kit').click();
  // Name and description are saved by separate requests. A second request built on an old read
  // would send the description with an empty name.
  for (const [field, text] of [
    ['Name', 'Harbour'],
    ['Description', 'Boats and brass bands'],
  ] as const) {
    await button(page, 'Identity').click();
    await page.getByRole('textbox', { name: field, exact: true }).fill(text);
    // Going back is what saves the field, so the wait has to be in place before it.
    const saved = page.waitForResponse((response) => response.request().method() === 'PUT');
    await topButton(page, 'Back').click();
    await saved;
  }
  await page.reload();
  await expect(page.getByText('Boats and brass bands').first()).toBeVisible();
  // The description is on the screen by now. With just half a second left, the name has to come
  // with the same data and can't be supplied by a later read.
  await expect(page.getByText('Harbour', { exact: true })).toBeVisible({ timeout: 500 });
});

test('after a reload, saved settings and the consent are still there, and a second change doesn’t undo them', async ({
  page,
  open,
  prepare,
}) => {
  const person = await open('/', { ...LATE, consent: false });
  await topButton(page, 'Accept AI processing and continue').click();
  await expect(page).toHaveURL('/');
  await page.reload();
  await pressSetting(page, 'Notifications');
  // Changes one control and saves it, and returns once the service has answered. A reload before
  // that could cut the request off.
  async function choose(control: Locator) {
    await control.click();
    const saved = page.waitForResponse((response) => response.request().method() === 'PATCH');
    await topButton(page, 'Save notification settings').click();
    await saved;
  }
  const quietHours = page.getByRole('switch', { name: 'Use quiet hours' });
  await choose(quietHours);
  await page.reload();
  // The locator is evaluated anew after the reload, so this checks the switch of the new page.
  await expect(quietHours).toBeChecked(SOON);
  await choose(page.getByRole('checkbox', { name: /30/ }));

  // Without the lag, the request below reads what is really stored, and not an older state.
  await prepare('PUT', 'reads-lag', { for: person.id, readsLag: 0 });
  const { settings } = await (await requestAs(page, person, 'GET', '/api/notifications/settings')).json();
  // The test ticks 30 itself, while 10 was selected before. Both have to be there, next to the
  // quiet hours from the first save.
  expect(settings).toMatchObject({ quiet_hours_enabled: true, meeting_reminder_minutes: [10, 30] });
});

test('an edit on the canvas is still there if the page is reloaded at once', async ({
  page,
  open,
  prepare,
}) => {
  const person = await open('/', { pace: 0 });
  const tabs = [{ type: 'markdown', title: 'Notes', code: 'First thought' }];
  const { address } = await prepareCanvas(page, person, tabs);
  await page.goto(address);
  // The button shows that the canvas has loaded. The lag starts after that, so it affects the
  // edits and not the preparation.
  await expect(topButton(page, 'Edit')).toBeVisible();
  await prepare('PUT', 'reads-lag', { for: person.id, readsLag: 3000 });
  for (const thought of ['Second thought', 'Third thought']) {
    const saved = page.waitForResponse((response) => response.request().method() === 'PUT');
    // The new code is derived from what the editor contains. If the page showed old code in the
    // second pass, "Second thought" would be missing from the final text.
    await editCode(page, (code) => `${code}\n\n${thought}`);
    await saved;
    await page.goto(address);
  }
  await topButton(page, 'Edit').click();
  await expect(codeEditor(page)).toHaveValue('First thought\n\nSecond thought\n\nThird thought');
});
