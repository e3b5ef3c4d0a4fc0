import { topButton } from '../../support/button';
import { composerField, sendButton } from '../../support/composer';
import { drawer, openDrawer } from '../../support/drawer';
import { followLink } from '../../support/followLink';
import type { Action, Scene } from '../action';
import { rows } from '../count';

async function prepareChat({ ask }: Scene, message: string) {
  const chatId = crypto.randomUUID();
  // Answered with events, not JSON.
  await ask('POST', '/api/chat/harness', { chatId, chatMinted: true, message }).catch(() => {});
  return chatId;
}

export default [
  {
    name: 'a message',
    failedOnce: ['another screen', 'lost answer'],
    open: ({ page }) => followLink(page, '/'),
    write: ({ page, text }) => composerField(page).fill(text),
    send: ({ page }) => sendButton(page).click(),
    request: 'POST /api/chat/harness',
    count: rows('messages?role=eq.user'),
  },
  {
    name: 'a message in an open chat',
    failedOnce: ['another screen', 'reload'],
    prepare: (scene) => prepareChat(scene, 'Hello'),
    open: ({ page, record }) => followLink(page, `/chat/${record}`),
    write: ({ page, text }) => composerField(page).fill(text),
    send: ({ page }) => sendButton(page).click(),
    request: 'POST /api/chat/harness',
    count: rows('messages?role=eq.user'),
  },
  {
    name: 'an answer to a question',
    prepare: (scene) => prepareChat(scene, 'What now?'),
    open: ({ page, record }) => followLink(page, `/chat/${record}`),
    write: ({ page }) => page.getByRole('button', { name: 'Write to the crew' }).click(),
    isInForm: async ({ page }) =>
      (await page.getByRole('button', { name: 'Write to the crew', pressed: true }).count()) > 0,
    send: ({ page }) => page.getByRole('button', { name: 'Start selected step' }).click(),
    request: 'POST /api/chat/harness',
    // The first is the question's own.
    count: async (scene) => (await rows('messages?role=eq.user')({ ...scene, text: '"role"' })) - 1,
  },
  {
    name: 'a step of a plan',
    failedOnce: ['another screen', 'lost answer'],
    async prepare({ ask }) {
      const chatId = crypto.randomUUID();
      for (const message of ['A roadmap, please', '- How many of you will sail: A family'])
        await ask('POST', '/api/chat/harness', { chatId, chatMinted: true, message }).catch(() => {});
      return chatId;
    },
    async open({ page, record }) {
      await followLink(page, `/chat/${record}`);
      await topButton(page, /^Edit step 2/).click();
    },
    write: ({ page, text }) => page.getByRole('textbox', { name: 'Title' }).fill(text),
    // What could not be saved stays in the plan, with a way to try again.
    send: ({ page }) => topButton(page, /^(Save|Retry)$/).click(),
    request: 'POST /api/chat/plan/persist',
    count: rows('messages?role=eq.assistant'),
  },
  {
    name: 'a link to a chat',
    prepare: (scene) => prepareChat(scene, 'Hello'),
    async open({ page }) {
      await followLink(page, '/');
      await openDrawer(page);
      await drawer(page)
        .getByRole('button', { name: /^New Chat/ })
        .click({ button: 'right' });
      await topButton(page, 'Share').click();
    },
    write: ({ page, text }) => page.getByLabel('Password (optional)').fill(text),
    send: ({ page }) => topButton(page, 'Create link').click(),
    request: 'POST /api/chats',
    count: async ({ ask, record }) =>
      (await ask<{ shares: unknown[] }>('GET', `/api/chats/${record}/share`)).shares.length,
    failedOnce: ['another screen', 'background', 'lost answer'],
  },
] satisfies Action[];
