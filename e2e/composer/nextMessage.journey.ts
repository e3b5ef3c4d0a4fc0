/*
 * Checks how long the choices for an unsent message last. A draft for a new chat, with its folder,
 * context and file, is hidden in other chats and returns with the new one, whereas a recipe stays
 * visible wherever the user goes. Both tests move between screens, reload in between and finally
 * send, comparing the request with what was chosen.
 */
import type { Page } from '@playwright/test';
import { button, topButton } from '../support/button';
import { chooseTool, composerField, sendAndRead, toolsSheet } from '../support/composer';
import { pickFiles } from '../support/contexts';
import { readTable } from '../support/conversation';
import { goByDrawer } from '../support/drawer';
import { expect, expectAccessible, test } from '../test';

/**
 * The checkbox is toggled, so the context must not be chosen yet, or this would remove it. Waiting
 * for the sheet to close keeps it from covering the caller's next press.
 */
async function chooseContext(page: Page, name: string) {
  await chooseTool(page, 'Context');
  await toolsSheet(page).getByRole('checkbox', { name }).click();
  await toolsSheet(page).getByRole('button', { name: 'Done' }).click();
  await expect(toolsSheet(page)).toBeHidden();
}

test('everything that was chosen for a new chat is still there after visiting another chat and a reload', async ({
  page,
  open,
  look,
}) => {
  const history = { chats: 2, numbered: true, folders: ['Trips'] };
  const person = await open('/', { contexts: true, pace: 0, history });
  await goByDrawer(page, 'Folders');
  await button(page, /^Trips/).click();
  await button(page, 'New chat in this folder').click();
  await composerField(page).fill('Repeat: which papers?');
  await chooseContext(page, 'Boat papers');
  await chooseTool(page, 'Attach files');
  await pickFiles(page, { 'boats.csv': 'Tern,30' }, 'Document');
  await expect(page.getByText('boats.csv')).toBeVisible();
  await look('next message');
  await expectAccessible(page);

  await goByDrawer(page, 'Show all chats');
  await button(page, /^Reply to the harbour office/).click();
  await expect(button(page, 'Remove Trips')).toBeHidden();
  await expect(button(page, 'Attached sources: Boat papers')).toBeHidden();
  // The reload discards what the page holds in memory, so the draft must have been stored by the
  // end of this pause.
  await page.waitForTimeout(1500);
  await page.reload();
  await expect(page).toHaveTitle(/^Reply to the harbour office/);
  await goByDrawer(page, 'Start new chat');

  // Used twice, because the draft has to survive both the reload and a later visit to another chat
  // without one.
  const expectWhole = async () => {
    await expect(composerField(page)).toHaveValue('Repeat: which papers?');
    for (const name of ['Remove Trips', 'Attached sources: Boat papers', 'Remove attachment'])
      await expect(button(page, name)).toBeVisible();
  };
  await expectWhole();
  await goByDrawer(page, 'Show all chats');
  await button(page, /^Reply to the harbour office/).click();
  await goByDrawer(page, 'Start new chat');
  await expectWhole();
  const { chatId, selectedProjectIds, attachments } = await sendAndRead(page);
  // The inner lists have one entry each, so a source or file that was sent twice would fail.
  expect([selectedProjectIds, attachments]).toEqual([[expect.any(String)], [expect.any(Object)]]);
  const [chat] = await readTable<object>(
    page,
    person,
    `chats?select=chat_folders(folder_id)&id=eq.${chatId}`,
  );
  // The quote after the colon matters: it requires a real id, and neither null nor an empty list
  // of folders would match.
  expect(JSON.stringify(chat)).toContain('"folder_id":"');
  await expect(button(page, 'Remove Trips')).toBeHidden();
});

test('a chosen recipe stays in the composer in lists and other chats until it is sent', async ({
  page,
  open,
  look,
}) => {
  const ownRecipes = [{ title: 'Sum', prompt_template: 'Repeat: the sum' }];
  await open('/', { pace: 0, ownRecipes, history: { chats: 2, numbered: true } });
  await goByDrawer(page, 'Recipes');
  await topButton(page, /^Sum/).click();
  await topButton(page, 'Run recipe').click();
  // The locator is looked up afresh at each use, so it also works after the reload and stands for
  // “the recipe is still chosen”.
  const dismiss = button(page, 'Remove recipe');
  await dismiss.waitFor();
  await composerField(page).fill('Mention the fog.');
  await goByDrawer(page, 'Show all chats');
  await expect(page.getByText('2 chats')).toBeVisible();
  await expect(dismiss).toBeVisible();
  await look('recipe beside a list');
  await button(page, /^Reply to the harbour office/).click();
  await expect(dismiss).toBeVisible();
  await page.waitForTimeout(1500);
  await page.reload();
  await expect(dismiss).toBeVisible();
  await goByDrawer(page, 'Start new chat');
  // The recipe's prompt comes first and the typed words last. The s flag allows line breaks
  // between them.
  expect((await sendAndRead(page)).message).toMatch(/^Repeat: the sum.*Mention the fog\.$/s);
  await expect(dismiss).toBeHidden();
});
