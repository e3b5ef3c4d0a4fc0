/*
 * Works with chat folders and their default contexts: creating, filling, searching, renaming and
 * deleting them, and handing the contexts on to new chats. The steps within a test build on each
 * other, so the expected counts follow from what was added and removed before. The counts on the
 * page also serve as signals that a change has gone through before the next step begins. The last
 * test makes loading and saving fail, to show that stored defaults survive.
 */
import type { Page } from '@playwright/test';
import { button } from '../support/button';
import { conversation, readTable, startChat } from '../support/conversation';
import { goByDrawer } from '../support/drawer';
import { untilNotRequested } from '../support/untilNotRequested';
import { expect, expectAccessible, test } from '../test';

const dialog = (page: Page, name: string) => page.getByRole('dialog', { name, exact: true });

/**
 * Clicks toggle, so a name that is already selected would be deselected. beforeClosing runs while
 * the picker is still open, for checks that need it. An empty list of names just opens and closes
 * the picker.
 */
async function pickContexts(page: Page, names: string[], beforeClosing?: () => Promise<void>) {
  await button(page, 'Add context').click();
  for (const name of names) await page.getByRole('checkbox', { name }).click();
  await beforeClosing?.();
  await dialog(page, 'Default contexts').getByRole('button', { name: 'Close' }).click();
}

/**
 * Serves the dialogs for new and for renamed items alike. It waits until the dialog has gone,
 * because the dialog would otherwise cover what the caller clicks next.
 */
async function name(page: Page, title: string, text: string) {
  await dialog(page, title).getByRole('textbox').fill(text);
  await page.keyboard.press('Enter');
  await expect(dialog(page, title)).toBeHidden();
}

test('default contexts are replaced quickly, even on a slow connection', async ({ page, open, prepare }) => {
  const person = await open('/', { contexts: true, pace: 0 });
  await goByDrawer(page, 'Folders');
  await button(page, 'Create a folder').click();
  await name(page, 'New folder', 'Trips');
  await button(page, 'Trips. 0 chats').click();
  await pickContexts(page, ['Boat papers', 'Coastal navigation', 'Brand voice']);
  // The three contexts must be in place before saving is slowed down, so that the delays fall on
  // the changes below.
  await expect(page.getByText('0 chats · 3 contexts')).toBeVisible();

  const path = '/api/chat-folders/';
  // One delay for each of the three changes that follow: two removals and one new selection.
  await prepare('POST', 'faults', { for: person.id, method: 'PATCH', path, delay: 1000, times: 3 });
  await button(page, 'Remove Boat papers').click();
  // Comes while the first removal is still being saved. If it started from the stored list instead
  // of the one on the screen, it would bring "Boat papers" back.
  await button(page, 'Remove Coastal navigation').click();
  await pickContexts(page, ['Boat papers'], async () => {
    // Both removals have been saved.
    await expect(page.getByText('0 chats · 1 context')).toBeVisible();
    // Three contexts less two removed leave "Brand voice"; "Boat papers", picked again, makes two.
    await expect(page.getByText('2/5 selected')).toBeVisible();
  });
  await expect(page.getByText('0 chats · 2 contexts')).toBeVisible();
  await expect(button(page, 'Remove Boat papers')).toBeVisible();
  await expect(button(page, 'Remove Coastal navigation')).toBeHidden();
});

test('a new chat takes over the default contexts of its folder', async ({ page, open, look }) => {
  const person = await open('/', { contexts: true, pace: 0, history: { chats: 30, numbered: true } });
  await goByDrawer(page, 'Folders');
  await expect(page.getByText('No folders yet')).toBeVisible();
  await button(page, 'Create a folder').click();
  await name(page, 'New folder', ' Trips ');
  await expect(page.getByText('1 folder · 0 chats')).toBeVisible();
  await look('folders');
  await button(page, 'Trips. 0 chats').click();
  await expect(page.getByText('This folder is empty')).toBeVisible();

  await pickContexts(page, ['Boat papers', 'Coastal navigation', 'Brand voice'], async () => {
    await expect(page.getByText('3/5 selected')).toBeVisible();
    await expectAccessible(page);
    await look('picker');
  });
  await expect(page.getByText('0 chats · 3 contexts')).toBeVisible();
  await button(page, 'Remove Brand voice').click();
  await expect(page.getByText('0 chats · 2 contexts')).toBeVisible();

  await button(page, 'Add chats').click();
  const sheet = dialog(page, 'Add chats');
  for (const number of [1, 2, 3]) {
    await sheet.getByRole('button', { name: new RegExp(` ${number}$`) }).click();
    // A chat that has been added can't be chosen again, so the number of disabled buttons rises
    // with each round. Waiting for it keeps the additions from overtaking each other.
    await expect(sheet.getByRole('button', { disabled: true })).toHaveCount(number);
  }
  await look('adding');
  await sheet.getByRole('textbox').fill(' 29');
  await sheet.getByRole('button', { name: / 29$/ }).click();
  await expect(sheet.getByRole('button', { name: / 29$/ })).toBeDisabled();
  await sheet.getByRole('button', { name: 'Go back' }).click();
  // The three chats from the loop and number 29.
  await expect(page.getByText('4 chats · 2 contexts')).toBeVisible();
  await look('folder');

  // So low that the last chat is only visible after scrolling.
  await page.setViewportSize({ width: 412, height: 400 });
  const search = page.getByRole('textbox', { name: 'Search this folder…' });
  await search.fill('e');
  // A locator is looked up at each use. After the return it finds the last match anew, so the
  // check below covers both the kept search and the kept scroll position.
  const last = button(page, /^Open /).last();
  await last.click();
  await expect(conversation(page)).toBeVisible();
  await button(page, 'Home').click();
  await expect(last).toBeInViewport();
  await expect(search).toHaveValue('e');
  await page.setViewportSize({ width: 412, height: 915 });
  // Otherwise the search would hide the new chat.
  await search.fill('');
  await startChat(page, 'Ahoy');
  await button(page, 'Home').click();
  await expect(search).toHaveValue('');

  await search.fill(' 29');
  // Waits until the search has narrowed the list to one chat. Otherwise the next click could open
  // the options of another.
  await expect(button(page, 'Chat options')).toHaveCount(1);
  await button(page, 'Chat options').click();
  await button(page, 'Remove from folder').click();
  await expect(page.getByText('No results for “29”')).toBeVisible();
  await button(page, 'Clear search').click();
  await button(page, 'Chat options').first().click();
  await button(page, 'Rename').click();
  await name(page, 'Rename chat', 'Ferry plans');
  await button(page, 'Open Ferry plans').click();
  await expect(conversation(page)).toBeVisible();
  await button(page, 'Home').click();

  await button(page, 'New chat in this folder').click();
  await expect(page.getByRole('tab', { name: 'For you' })).toBeVisible();
  const chatId = await startChat(page, 'Repeat: ahoy');
  const readChat = async () =>
    JSON.stringify(
      await readTable(page, person, `chats?select=selected_projects,chat_folders(folder_id)&id=eq.${chatId}`),
    );
  // The order matters: the query names the contexts before the folder, and the pattern expects
  // them that way round. The contexts must be the two that remain after "Brand voice" was removed.
  await expect.poll(readChat).toMatch(/Boat papers.*Coastal navigation.*"folder_id":"/);

  await goByDrawer(page, 'Folders');
  // Four chats, plus "Ahoy", less number 29, plus the new chat make five.
  await button(page, 'Trips. 5 chats · 2 contexts').click();
  // Coming back from a chat keeps the search, but entering the folder afresh starts without one.
  await expect(search).toHaveValue('');
  await button(page, 'Manage folder').click();
  await button(page, 'Rename').click();
  await name(page, 'Rename folder', 'Voyages');
  await expect(page.getByRole('heading', { name: 'Voyages' })).toBeVisible();
  await button(page, 'Manage folder').click();
  await button(page, 'Delete').click();
  await dialog(page, 'Delete folder').getByRole('button', { name: 'Delete', exact: true }).click();
  await expect(page.getByText('No folders yet')).toBeVisible();

  await goByDrawer(page, 'Show all chats');
  // The 30 seeded chats and the two begun here. Deleting the folder has not deleted its chats.
  await expect(page.getByText('32 chats')).toBeVisible();
  await look('all chats');
  // Neither capitals nor the spaces around the words may matter.
  await page.getByRole('textbox', { name: 'Search chats…' }).fill(' FERRY PLANS ');
  // Exact, because "1 result" is also a part of "21 results".
  await expect(page.getByText('1 result', { exact: true })).toBeVisible();
  await goByDrawer(page, 'Start new chat');
  await expect(page.getByRole('tab', { name: 'For you' })).toBeVisible();
});

test('the back button stays visible above a long list of folders', async ({ page, open }) => {
  await open('/', { history: { folders: Array.from({ length: 15 }, (_, index) => `Trip ${index}`) } });
  await goByDrawer(page, 'Folders');
  await button(page, 'Create a folder').scrollIntoViewIfNeeded();
  // Proves that the page really has scrolled; otherwise the back button would be in view anyway.
  // Among the names Trip 0 to Trip 14, the pattern fits just the first.
  await expect(button(page, /^Trip 0/)).not.toBeInViewport();
  await expect(button(page, 'Go back')).toBeInViewport();
});

test('folders that fail to load are neither shown as empty nor overwritten', async ({
  page,
  open,
  prepare,
}) => {
  const { email, region } = await open('/', { contexts: true, history: { chats: 2, folders: ['Trips'] } });
  const fail = (path: string) => prepare('POST', 'faults', { for: email, path, status: 500, times: 1000 });
  const mend = () => prepare('DELETE', `faults?for=${email}`);
  await goByDrawer(page, 'Folders');
  await button(page, 'Trips. 0 chats').click();
  await pickContexts(page, ['Boat papers']);
  await expect(page.getByText('0 chats · 1 context')).toBeVisible();

  await fail('/api/chat-folders');
  await page.reload();
  await goByDrawer(page, 'Folders');
  await expect(page.getByText("Couldn't load this list")).toBeVisible();
  // Waits for the app's own attempts to end, so that it is the retry button that brings the
  // folders back.
  await untilNotRequested(page, '/api/chat-folders');
  await mend();
  await button(page, 'Tap to retry').click();
  await expect(button(page, /^Trips/)).toBeVisible();

  // With the slash at the end, the fault is aimed at requests for a single folder, so the page of
  // folders can stay as it is.
  await fail('/api/chat-folders/');
  await fail(`/backend/${region}/rest/v1/chats`);
  await button(page, /^Trips/).click();
  await expect(page.getByText('Failed to load folder defaults')).toBeVisible();
  await expect(page.getByText('Couldn’t load your chats')).toBeVisible();
  await untilNotRequested(page, `/backend/${region}/rest/v1/chats`);
  await mend();
  // The defaults are still unknown here, so this press loads them again and doesn't open the
  // picker. A choice made on a list that looked empty would replace the stored "Boat papers".
  await button(page, 'Add context').click();
  await expect(button(page, 'Remove Boat papers')).toBeVisible();
  await expect(dialog(page, 'Default contexts')).toBeHidden();
  await button(page, 'Tap to retry').click();
  await expect(page.getByText('This folder is empty')).toBeVisible();

  await fail('/api/chat-folders/');
  await pickContexts(page, ['Brand voice']);
  await expect(page.getByText('Failed to save folder defaults')).toBeVisible();
  // The failed save keeps the new choice on the screen: the stored context and "Brand voice" make
  // two.
  await expect(page.getByText('2/5', { exact: true })).toBeVisible();
  await mend();
  // Closing the picker without a change is enough to save the pending choice, now that the service
  // answers again.
  await pickContexts(page, []);
  await expect(page.getByText('0 chats · 2 contexts')).toBeVisible();
});
