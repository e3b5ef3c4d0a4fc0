/*
 * Drives the drawer that lists a user's chats: browsing, searching, changing single chats,
 * refreshing and swiping. Most tests start with a seeded history whose titles end in a number; row
 * finds a chat by that number, and choose opens its actions and presses one. Failures come from
 * faults registered for the person, which last until they are used up or deleted. The tests by
 * touch send raw touch events through a CDP session, which needs a Chromium browser.
 */
import type { Page } from '@playwright/test';
import { button } from '../support/button';
import { expectTurnEnded, say } from '../support/composer';
import { conversation, readTable } from '../support/conversation';
import { drawer, goByDrawer, openDrawer } from '../support/drawer';
import { requestAs } from '../support/requestAs';
import { expect, expectAccessible, openAs, type Person, test } from '../test';

/**
 * The space and the end anchor keep 1 from finding 11 or 21. A renamed chat is still found if its
 * new title ends in a space and the same number, which the titles used below respect.
 */
const row = (page: Page, number: number) =>
  drawer(page).getByRole('button', { name: new RegExp(` ${number}$`) });

/**
 * Looks for the entry on the whole page, because the actions open above the drawer and not
 * necessarily inside it.
 */
async function choose(page: Page, chat: ReturnType<typeof row>, entry: string) {
  await chat.click({ button: 'right' });
  await button(page, entry).click();
}

test('a user browses and searches 300 chats, and stars, renames, moves and deletes one', async ({
  page,
  open,
  look,
}) => {
  const person = await open('/', { history: { chats: 300, numbered: true, folders: ['Trips'] } });
  await openDrawer(page);
  await expect(row(page, 1)).toBeVisible();
  await expectAccessible(page);
  await look('drawer');

  const search = page.getByRole('textbox', { name: 'Search chats…' });
  // The spaces around the word must not count: the message below quotes it without them.
  await search.fill(' Kraken ');
  await expect(page.getByRole('status').filter({ hasText: 'No results for “Kraken”' })).toBeVisible();
  await expect(button(page, 'Recipes')).toBeHidden();
  await button(page, 'Clear search').click();

  const list = page.getByTestId('drawer-list');
  // One scroll just reaches the end of what has been loaded so far, and that makes the app fetch
  // more. Short attempts in quick succession carry on until the last of the 300 chats is drawn.
  await expect(async () => {
    await list.evaluate((element) => element.scrollBy(0, element.scrollHeight));
    await expect(row(page, 300)).toBeVisible({ timeout: 300 });
  }).toPass({ intervals: [50] });
  await expect(button(page, 'Load more')).toBeHidden();

  await search.fill(' 287');
  await expect(page.getByRole('heading', { name: 'Matches' })).toBeVisible();
  // Holds the mouse button down until the actions appear, which shows that a long press opens them
  // as a right click does. The release afterwards must not press an entry or close them.
  await row(page, 287).hover();
  await page.mouse.down();
  await expect(button(page, 'Star')).toBeVisible();
  await page.mouse.up();
  await look('actions');
  await button(page, 'Star').click();
  await expect(page.getByRole('heading', { name: 'Starred matches' })).toBeVisible();
  await button(page, 'Clear search').click();
  // The count may be set apart from the word by spacing or by nothing, and the pattern accepts
  // both.
  await expect(button(page, 'Starred')).toHaveText(/Starred\s*1/);
  await expect(row(page, 287)).toBeHidden();
  // Starring has moved the chat out of the ordinary list. Its row can be reached again once this
  // section is open.
  await button(page, 'Starred').click();

  await choose(page, row(page, 287), 'Rename');
  const title = page.getByRole('textbox', { name: 'Chat title' });
  await expect(title).toBeFocused();
  await look('renaming');
  // A title of nothing but spaces is refused, and the field stays open for another try.
  await title.fill('  ');
  await title.press('Enter');
  await expect(page.getByText('Invalid title')).toBeVisible();
  await button(page, 'OK').click();
  // Spaces at the ends are removed and inner runs shrink to one, giving "Ferry plans 287". The
  // number stays at the end so that row(page, 287) keeps working.
  await title.fill('  Ferry   plans 287 ');
  await button(page, 'Save chat title').click();
  await expect(button(page, 'Ferry plans 287')).toBeVisible();

  // Looks the chat up by its tidied title, so it also proves how the title was stored. It reads
  // afresh at each call and serves again at the end, when the chat must be gone.
  const readChat = () =>
    readTable(page, person, 'chats?select=is_starred,chat_folders(folder_id)&title=eq.Ferry plans 287');
  await choose(page, row(page, 287), 'Move to folder');
  await button(page, 'Trips').click();
  // Both facts must hold in the same answer. The quote after "folder_id": demands a real id, since
  // null would be written without one.
  await expect.poll(async () => JSON.stringify(await readChat())).toMatch(/"is_starred":true.*"folder_id":"/);
  // Retries, because the row only knows its folder after the lists have been fetched again.
  await expect(async () => {
    // A failed attempt leaves the actions open without the entry for removal. They are closed
    // first, so that the right click opens them anew with the current folder.
    if (await button(page, 'Rename').isVisible()) await page.keyboard.press('Escape');
    await row(page, 287).click({ button: 'right' });
    await button(page, 'Remove from folder').click({ timeout: 1500 });
  }).toPass();
  await expect(page.getByText('Removed from folder')).toBeVisible();

  await row(page, 287).click();
  await expect(conversation(page)).toBeVisible();
  await expect(drawer(page)).toBeHidden();
  await openDrawer(page);
  await choose(page, row(page, 287), 'Delete');
  await page
    .getByRole('dialog', { name: 'Delete chat' })
    .getByRole('button', { name: 'Delete', exact: true })
    .click();
  // Deleting the chat that is open also has to leave its conversation.
  await expect(conversation(page)).toBeHidden();
  // It was the one starred chat, so the section disappears with it.
  await expect(button(page, 'Starred')).toBeHidden();
  expect(await readChat()).toEqual([]);
});

test('a chat moves to the top of the list when the user writes in it', async ({ page, open }) => {
  await open('/', { history: { chats: 9, numbered: true } });
  await openDrawer(page);
  await row(page, 9).click();
  await expect(drawer(page)).toBeHidden();
  await say(page, 'Repeat: ahoy');
  await expectTurnEnded(page);
  await openDrawer(page);
  // Picks the topmost numbered chat and passes over the drawer's other buttons. The pattern allows
  // a single digit, which is enough for nine chats but would skip a tenth.
  await expect(drawer(page).getByRole('button', { name: / \d$/ }).first()).toHaveAccessibleName(/ 9$/);
});

test('a chat of ten short messages appears completely in windows of any height', async ({ page, open }) => {
  await open('/', { history: { texts: Array.from({ length: 10 }, (_, index) => `Message ${index}.`) } });
  // Loads the page anew for each height, so that the list has to work out from scratch how many
  // rows fill the window.
  for (const height of [1400, 915]) {
    await page.setViewportSize({ width: 412, height });
    await page.goto('/');
    await openDrawer(page);
    await button(page, 'A reply').click();
    await expect(drawer(page)).toBeHidden();
    // Counts the messages present in the page, whether scrolled into view or not, so a list that
    // draws too few rows falls short of ten.
    await expect(conversation(page).getByText(/^Message \d\.$/)).toHaveCount(10);
  }
});

test.describe('by touch', () => {
  test.use({ hasTouch: true });

  test('a long press that opens a chat’s actions doesn’t press one of them', async ({ page, open }) => {
    await open('/', { history: { chats: 12, numbered: true } });
    await openDrawer(page);
    const touch = await page.context().newCDPSession(page);
    // The sheet with the actions opens next to the first chat, and on top of the second.
    for (const number of [2, 9]) {
      const box = await row(page, number).boundingBox();
      // A point a little inside the row's top left corner. If the row had no box, the point would
      // fall back to 60, 20.
      const at = { x: (box?.x ?? 0) + 60, y: (box?.y ?? 0) + 20 };
      await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [at] });
      // The finger is still down here: the actions must open during the press, not on release.
      await expect(button(page, 'Rename')).toBeVisible();
      await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
      // Gives a click that wrongly follows the release time to take effect. If it had pressed an
      // entry, "Rename" would no longer be there to tap.
      await page.waitForTimeout(500);
      await button(page, 'Rename').tap();
      // Ends the renaming, so that the next round starts from an ordinary list.
      await button(page, 'Cancel editing chat title').tap();
    }
  });
});

test('a user who moves a chat can load failed folders again, and sees if the move fails', async ({
  page,
  prepare,
}) => {
  const history = { chats: 3, numbered: true, folders: ['Trips'] };
  // Creates the person without opening the app, so that the fault for the folders is in place
  // before the app first asks for them.
  const person = await prepare<Person>('POST', 'users', { history });
  await prepare('POST', 'faults', { for: person.id, path: '/api/chat-folders', status: 503, times: 2 });
  await openAs(page, person);
  await openDrawer(page);
  await choose(page, row(page, 2), 'Move to folder');
  await button(page, 'Try again').click();
  await prepare('POST', 'faults', {
    for: person.id,
    method: 'PATCH',
    path: '/api/chats',
    status: 503,
    times: 2,
  });
  await button(page, 'Trips').click();
  await expect(page.getByText("We couldn't complete this action. Please try again.")).toBeVisible();
  await button(page, 'OK').click();
});

test('the drawer keeps its chats while the service fails, and undoes refused changes', async ({
  page,
  open,
  prepare,
  look,
}) => {
  const { email, region } = await open('/', { history: { chats: 3, numbered: true } });
  // Reading the list and changing a chat use different paths, so each has to be made to fail
  // separately. The high number outlasts the app's own repeated attempts.
  const fail = (path: string) => prepare('POST', 'faults', { for: email, path, status: 500, times: 1000 });
  // Names no path, and so lifts the faults of both paths with one request.
  const mend = () => prepare('DELETE', `faults?for=${email}`);
  const chats = `/backend/${region}/rest/v1/chats`;
  const failure = page.getByText('Couldn’t load your chats');

  await fail(chats);
  await openDrawer(page);
  await expect(failure).toBeVisible();
  // A failed load must not be presented as an empty list.
  await expect(page.getByText('No chats yet')).toBeHidden();
  await look('failed');
  await mend();
  await button(page, 'Tap to retry').click();
  await expect(row(page, 2)).toBeVisible();

  await fail(chats);
  await fail('/api/chats');
  await button(page, 'Refresh').click();
  await expect(failure).toBeVisible();
  // The list couldn't be refreshed, yet its rows must still be there and usable.
  await choose(page, row(page, 2), 'Delete');
  await page
    .getByRole('dialog', { name: 'Delete chat' })
    .getByRole('button', { name: 'Delete', exact: true })
    .click();
  await expect(page.getByText('Couldn’t delete the chat.')).toBeVisible();
  await button(page, 'OK').click();
  // Finding the row again shows that the refused deletion was undone.
  await choose(page, row(page, 2), 'Rename');
  const title = page.getByRole('textbox', { name: 'Chat title' });
  await title.fill('Kept 2');
  await title.press('Enter');
  await expect(page.getByText('Couldn’t update the chat title.')).toBeVisible();
  await button(page, 'OK').click();
  // The refused title stays in the field, so pressing Enter once the service works saves it
  // without typing it again.
  await expect(title).toHaveValue('Kept 2');

  await mend();
  await title.press('Enter');
  await expect(button(page, 'Kept 2')).toBeVisible();
  // The notice goes away although nobody pressed the retry button, so the successful change must
  // have cleared it.
  await expect(failure).toBeHidden();
});

test('a refresh at the end of a long list finds a chat that was begun on another device', async ({
  page,
  open,
}) => {
  const person = await open('/', { history: { chats: 100, numbered: true } });
  await openDrawer(page);
  await expect(row(page, 1)).toBeVisible();
  const list = page.getByTestId('drawer-list');
  await expect(async () => {
    await list.evaluate((element) => element.scrollBy(0, element.scrollHeight));
    await expect(row(page, 80)).toBeVisible({ timeout: 300 });
  }).toPass({ intervals: [50] });

  // Goes straight to the service and not through the drawer, so the open page learns nothing of
  // the new chat until it refreshes.
  await requestAs(page, person, 'POST', '/api/chats', { title: 'Begun on the phone' });
  await button(page, 'Refresh').click();
  // Row 80 vanishes when the list starts again from its beginning. Waiting for that makes sure the
  // search below looks at the refreshed list.
  await expect(row(page, 80)).toBeHidden();
  await expect(async () => {
    await list.evaluate((element) => element.scrollTo(0, 0));
    await expect(button(page, 'Begun on the phone')).toBeVisible({ timeout: 300 });
  }).toPass();
});

test('a chat is added to a context, and a failed try keeps the selection', async ({
  page,
  open,
  prepare,
}) => {
  const { email } = await open('/', { contexts: true, history: { chats: 1, numbered: true } });
  await prepare('POST', 'faults', { for: email, path: '/api/context/save-chat', status: 500, times: 2 });
  await openDrawer(page);
  await choose(page, row(page, 1), 'Add to context');
  await page.getByRole('checkbox', { name: 'Boat papers' }).click();
  await button(page, 'Add to 1 context').click();
  await expect(page.getByText('Couldn’t add the chat to the context.')).toBeVisible();
  await button(page, 'OK').click();
  // Pressed again without touching the checkbox: the label still says 1 context, so the selection
  // has survived the failure.
  await button(page, 'Add to 1 context').click();
  await expect(page.getByText('The chat was added to 1 context')).toBeVisible();
  await button(page, 'OK').click();
  await expect(page.getByText('Add Chat to Context')).toBeHidden();
  await expect(row(page, 1)).toBeVisible();
});

test('selecting a title with the mouse doesn’t move the drawer, and a row can be clicked after a search', async ({
  page,
  open,
}) => {
  await open('/', { history: { chats: 3, numbered: true } });
  await openDrawer(page);
  await choose(page, row(page, 1), 'Rename');
  const title = page.getByRole('textbox', { name: 'Chat title' });
  await title.fill('Ferry plans for the summer');
  await title.hover({ position: { x: 180, y: 12 } });
  // Falls back to 0, 0 if the field has no box, which keeps the types simple.
  const { x = 0, y = 0 } = (await title.boundingBox()) ?? {};
  await page.mouse.down();
  // Drags to the left in ten small moves, much like the swipe that closes the drawer. Here it must
  // do no more than select text, and the next click needs the drawer to be where it was.
  await page.mouse.move(x, y + 12, { steps: 10 });
  await page.mouse.up();
  await button(page, 'Cancel editing chat title').click();

  await page.getByRole('textbox', { name: 'Search chats…' }).fill('2');
  await expect(button(page, 'Recipes')).toBeHidden();
  await row(page, 2).click();
  await expect(conversation(page)).toBeVisible();
});

test.describe('by touch', () => {
  test.use({ hasTouch: true });

  test('the drawer follows swipes, and opens the other screens', async ({ page, open }) => {
    await open();
    // The strip that receives the swipe has to exist before the first touch, or the gesture would
    // go unnoticed.
    await page.getByTestId('drawer-edge').waitFor();
    await expect(button(page, 'All chats')).toBeVisible();
    const finger = await page.context().newCDPSession(page);
    // Moves a finger in eight equal steps: from 4 to 220 it passes 31, 58, 85 and so on, 27 pixels
    // at a time. With 60 ms after each step, the swipe takes about half a second.
    async function swipe(from: number, to: number) {
      const touch = (type: 'touchStart' | 'touchMove', x: number) =>
        finger.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x, y: 420 }] });
      await touch('touchStart', from);
      for (let step = 1; step <= 8; step++) {
        await touch('touchMove', from + ((to - from) * step) / 8);
        await page.waitForTimeout(60);
      }
      await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
    }

    // Distance decides. 76 pixels are too few to open the drawer and 216 are enough; on the way
    // back, 60 pixels leave it open and 220 close it.
    await swipe(4, 80);
    await expect(drawer(page)).toBeHidden();
    await swipe(4, 220);
    await expect(page.getByText('No chats yet')).toBeVisible();
    await swipe(280, 220);
    // The whole button must be in view, which means that the drawer has sprung back completely and
    // not stopped halfway.
    await expect(button(page, 'Close sidebar')).toBeInViewport({ ratio: 1 });
    await swipe(280, 60);
    await expect(drawer(page)).toBeHidden();

    await openDrawer(page);
    await page.keyboard.press('Escape');
    await expect(drawer(page)).toBeHidden();
    await goByDrawer(page, 'Meetings');
    await expect(page).toHaveURL('/meetings');
  });
});
