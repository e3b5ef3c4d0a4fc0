import { expect, type Page } from '@playwright/test';
import { topButton } from './button';
import { say } from './composer';
import type { Person } from './openAs';

export const codeEditor = (page: Page) => page.getByRole('textbox', { name: 'Code editor' });
export const documentEditor = (page: Page) => page.frameLocator('iframe[title="Document editor"]');
export const canvasPage = (page: Page, title: string) =>
  page.frameLocator(`iframe[title="${title}"]`).frameLocator('iframe');

export const expectSaveStatus = (page: Page, status: string) =>
  expect(page.getByRole('dialog').getByRole('status')).toHaveText(status);

export async function chooseInMenu(page: Page, entry: string) {
  await topButton(page, 'More').click();
  await page.getByLabel(entry, { exact: true }).last().click();
}

/**
 * Chooses a view, and waits until the menu has returned the focus. A page that is clicked before that would lose the
 * focus again.
 */
export async function chooseView(page: Page, view: string) {
  await chooseInMenu(page, view);
  await expect(page.getByRole('radio', { name: view })).toBeHidden();
  await expect(topButton(page, 'More')).toBeFocused();
}

/** Changes the active tab in the code editor. */
export async function editCode(page: Page, change: (code: string) => string) {
  await topButton(page, 'Edit').click();
  await codeEditor(page).fill(change(await codeEditor(page).inputValue()));
  await topButton(page, 'Done').click();
}

/** Closes the canvas and waits until it has disappeared. Until then, it covers the composer. */
export async function closeCanvas(page: Page) {
  await topButton(page, 'Close canvas').click();
  await expect(topButton(page, 'Close canvas')).toBeHidden();
}

export async function askFromCanvas(page: Page, text: string) {
  await closeCanvas(page);
  await say(page, text);
}

/** Has the assistant write a text with a picture that only this user may see. Returns the picture's address. */
export async function makePrivatePicture(page: Page) {
  await say(page, 'Start a logbook');
  await topButton(page, 'Edit').click();
  const text = await codeEditor(page).inputValue();
  return /!\[The harbour at dusk\]\((.*?)\)/.exec(text)?.[1] ?? '';
}

type Tab = { type: string; title: string; code: string; token?: string; previewUrl?: string };

/** Creates a chat on the service, whose canvas is open with these tabs. */
export async function prepareCanvas(
  page: Page,
  { email, password, region }: Person,
  wantedTabs: Tab[],
  turns = 1,
) {
  const session = await page.request.post(`/backend/${region}/auth/v1/token?grant_type=password`, {
    data: { email, password },
  });
  const headers = { Authorization: `Bearer ${(await session.json()).access_token}` };
  const chatId = crypto.randomUUID();
  for (let turn = 0; turn < turns; turn++)
    await expect(
      await page.request.post('/api/chat/harness', {
        headers,
        data: { chatId, chatMinted: true, message: 'Hello' },
      }),
    ).toBeOK();

  const tabs = wantedTabs.map((tab, index) => ({ id: `tab-${index}`, ...tab }));
  const path = `/api/chats/${chatId}/canvas`;
  await expect(
    await page.request.put(path, { headers, data: { workspace: { tabs, isOpen: true }, version: 0 } }),
  ).toBeOK();
  return {
    chatId,
    address: `/?chatId=${chatId}`,
    deleteChat: async () => expect(await page.request.delete(`/api/chats/${chatId}`, { headers })).toBeOK(),
    savedCode: async (): Promise<string> =>
      (await (await page.request.get(path, { headers })).json()).draft.workspace.tabs[0].code,
  };
}
