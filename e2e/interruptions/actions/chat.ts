/*
 * Describes what a user does in and around chats: sending several kinds of message, answering a
 * question, sharing or renaming a chat, and creating a folder. Actions that need an existing chat
 * create it with `prepareChat`, and its id returns as `recordId` for links, paths and counts.
 * Sharing and renaming reach their chat through the drawer's menu instead of a link. Most counts
 * look for a text in stored rows or entries, but `countWhole` also checks that nothing attached to
 * the message was lost.
 */
import { expect, type Page } from '@playwright/test';
import { topButton } from '../../support/button';
import { chooseTool, composerField, sendButton, toolsSheet } from '../../support/composer';
import { pickFiles } from '../../support/contexts';
import { drawer, goByDrawer, openDrawer } from '../../support/drawer';
import { followLink } from '../../support/followLink';
import type { Action, Scene } from '../action';
import { countEntries, countRows } from '../count';

/**
 * The id is chosen here and sent with the message, so the caller gets it without reading the
 * response.
 */
async function prepareChat({ sendRequest }: Scene, message: string) {
  const chatId = crypto.randomUUID();
  await sendRequest('POST', '/api/chat/harness', { chatId, chatMinted: true, message });
  return chatId;
}

/** Refreshes the drawer's list first, as another device has created the chat. */
async function openMenuOf(page: Page, title: RegExp) {
  await followLink(page, '/');
  await openDrawer(page);
  await topButton(page, 'Refresh').click();
  // The right click opens the chat's menu. If several titles match the pattern, `first()` takes
  // the one that comes first in the list.
  await drawer(page).getByRole('button', { name: title }).first().click({ button: 'right' });
}

/** Counts the chats that contain the text, its file, its context and its folder. */
async function countWhole({ sendRequest, person, text }: Scene) {
  // Asks for the messages and the folder within each chat, so that a single request brings
  // everything to compare.
  const select = 'messages(role,content,attachments),selected_projects,chat_folders(folder_id)';
  const path = `/backend/${person.region}/rest/v1/chats?select=${select}`;
  // A failed request gives null, which then counts as no chats.
  const chats = (await sendRequest<object[]>('GET', path)) ?? [];
  // The last part ends with the opening quote of a value. A chat without a folder has
  // `"folder_id":null` or no such key, and so doesn't match.
  const parts = [text, 'boats.csv', 'Boat papers', '"folder_id":"'];
  // All four parts have to occur in the same chat. A message that arrived without its file
  // therefore gives 0, and two complete chats give 2.
  return chats.filter((chat) => parts.every((part) => JSON.stringify(chat).includes(part))).length;
}

const inChat = {
  pathToDelete: ({ recordId }: Scene) => `/api/chats/${recordId}`,
};

export default [
  {
    name: 'a message',
    failedOnce: ['another screen', 'lost response'],
    open: ({ page }) => followLink(page, '/'),
    write: ({ page, text }) => composerField(page).fill(text),
    send: ({ page }) => sendButton(page).click(),
    request: 'POST /api/chat/harness',
    count: countRows('messages?role=eq.user'),
  },
  {
    name: 'a spoken message',
    open: ({ page }) => followLink(page, '/'),
    async write({ page, text }) {
      // Typed before the recording starts. The check below looks only at the end of the field, so
      // it also passes with this text in front of the spoken words.
      await composerField(page).fill(text);
      await topButton(page, 'Record voice message').click();
      // The user goes on speaking during the interruption.
      await expect(composerField(page)).toHaveValue(/two adults and$/);
    },
    async send({ page }) {
      // After being offline, the app only transcribes the last words when the user presses this.
      const again = topButton(page, 'Try again');
      // A click would wait for a button that is missing if nothing has failed, so its visibility
      // is checked first.
      if (await again.isVisible()) await again.click();
      await sendButton(page).click();
    },
    request: 'POST /api/chat/harness',
    count: countRows('messages?role=eq.user&content=like.*two adults and*'),
    needsIdleChat: true,
  },
  {
    ...inChat,
    name: 'a message in an open chat',
    chatId: ({ recordId }) => recordId,
    failedOnce: ['another screen', 'reload'],
    prepare: (scene) => prepareChat(scene, 'Hello'),
    open: ({ page, recordId }) => followLink(page, `/chat/${recordId}`),
    write: ({ page, text }) => composerField(page).fill(text),
    send: ({ page }) => sendButton(page).click(),
    request: 'POST /api/chat/harness',
    count: countRows('messages?role=eq.user'),
  },
  {
    name: 'a message with a file, a context and a folder',
    userOptions: { contexts: true, history: { chats: 1, folders: ['Trips'] } },
    failedOnce: ['back', 'reload'],
    open: ({ page }) => followLink(page, '/'),
    // The chat has to be started from within the folder to belong to it. The text, the context and
    // the file are then added in the same composer.
    async write({ page, text }) {
      await goByDrawer(page, 'Folders');
      await topButton(page, /^Trips/).click();
      await topButton(page, 'New chat in this folder').click();
      await composerField(page).fill(text);
      await chooseTool(page, 'Context');
      await toolsSheet(page).getByRole('checkbox', { name: 'Boat papers' }).click();
      await toolsSheet(page).getByRole('button', { name: 'Done' }).click();
      // The next step chooses another tool, so the sheet from this one has to be gone first.
      await toolsSheet(page).waitFor({ state: 'hidden' });
      await chooseTool(page, 'Attach files');
      await pickFiles(page, { 'boats.csv': 'Tern,30' }, 'Document');
      await topButton(page, 'Remove attachment').waitFor();
      // Until the device has stored the file, the browser asks whether to lose it.
      await page.waitForFunction(() => JSON.stringify(localStorage).includes('boats.csv'));
    },
    send: ({ page }) => sendButton(page).click(),
    request: 'POST /api/chat/harness',
    count: countWhole,
  },
  {
    name: 'a message with a recipe',
    userOptions: { ownRecipes: [{ title: 'Sum', prompt_template: 'Add it up.' }] },
    failedOnce: ['reload'],
    open: ({ page }) => followLink(page, '/'),
    // The recipe is in place before the text is written, as its remove button shows. The count
    // below looks for messages that begin with "Add it up", so one sent without its recipe isn't
    // counted.
    async write({ page, text }) {
      await goByDrawer(page, 'Recipes');
      await topButton(page, /^Sum/).click();
      await topButton(page, 'Run recipe').click();
      await topButton(page, 'Remove recipe').waitFor();
      await composerField(page).fill(text);
    },
    send: ({ page }) => sendButton(page).click(),
    request: 'POST /api/chat/harness',
    count: countRows('messages?role=eq.user&content=like.Add it up*'),
  },
  {
    ...inChat,
    name: 'an answer to a question',
    // The reply to this message has to offer the step "Write to the crew", which `write` then
    // selects.
    prepare: (scene) => prepareChat(scene, 'What now?'),
    open: ({ page, recordId }) => followLink(page, `/chat/${recordId}`),
    write: ({ page }) => page.getByRole('button', { name: 'Write to the crew' }).click(),
    // The user's choice shows in the button's pressed state, not in a text field. `count()`
    // doesn't wait, so a missing button gives 0 and thus false.
    isInForm: async ({ page }) =>
      (await page.getByRole('button', { name: 'Write to the crew', pressed: true }).count()) > 0,
    send: ({ page }) => page.getByRole('button', { name: 'Start selected step' }).click(),
    request: 'POST /api/chat/harness',
    // The assistant's reply repeats each answer.
    count: (scene) => countRows('messages?role=eq.assistant')({ ...scene, text: 'next: Write to the crew' }),
  },
  {
    ...inChat,
    name: 'a link to a chat',
    isLostOnReload: true,
    // The chat gets a title of its own, by which `open` finds it in the drawer.
    async prepare(scene) {
      const id = await prepareChat(scene, 'Hello');
      const path = `/backend/${scene.person.region}/rest/v1/chats?id=eq.${id}`;
      await scene.sendRequest('PATCH', path, { title: 'Worth sharing' });
      return id;
    },
    async open({ page }) {
      await openMenuOf(page, /^Worth sharing/);
      await topButton(page, 'Share').click();
    },
    write: ({ page, text }) => page.getByLabel('Password (optional)').fill(text),
    send: ({ page }) => topButton(page, 'Create link').click(),
    request: 'POST /api/chats',
    // The text is a password here, so the shares themselves are counted. If the request fails, the
    // result is 0.
    count: async ({ sendRequest, recordId }) =>
      (await sendRequest<{ shares: unknown[] } | null>('GET', `/api/chats/${recordId}/share`))?.shares
        .length ?? 0,
    failedOnce: ['another screen', 'background', 'lost response'],
  },
  {
    name: 'a chat’s name',
    prepare: (scene) => prepareChat(scene, 'Hello'),
    async open({ page }) {
      // `prepareChat` sets no title, so the chat is found under the name "New Chat".
      await openMenuOf(page, /^New Chat/);
      await topButton(page, 'Rename').click();
    },
    write: ({ page, text }) => page.getByRole('textbox', { name: 'Chat title' }).fill(text),
    // Enter goes to whatever has the focus, which is the title's field right after `fill`.
    send: ({ page }) => page.keyboard.press('Enter'),
    request: 'PATCH /backend',
    count: countRows('chats'),
    failedOnce: ['another screen', 'back', 'reload', 'lost response'],
  },
  {
    name: 'a new folder',
    async open({ page }) {
      await followLink(page, '/');
      await goByDrawer(page, 'Folders');
      await topButton(page, 'Create a folder').click();
    },
    write: ({ page, text }) => page.getByRole('textbox').last().fill(text),
    send: ({ page }) => page.keyboard.press('Enter'),
    request: 'POST /api/chat-folders',
    count: countEntries('/api/chat-folders'),
    failedOnce: ['another screen', 'back', 'reload', 'lost response'],
  },
] satisfies Action[];
