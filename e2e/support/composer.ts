import { expect, type FileChooser, type Page } from '@playwright/test';

// Helpers for the chat's composer, for journeys and benchmarks.

export const composerField = (page: Page) => page.locator('textarea').last();
/** A plan has such a button too, but the composer's is the last one. */
export const sendButton = (page: Page) => page.getByRole('button', { name: 'Send message' }).last();
export const stopButton = (page: Page) => page.getByRole('button', { name: 'Stop the response?' });

export const expectTurnEnded = (page: Page, timeout = 20_000) =>
  expect(stopButton(page)).toBeHidden({ timeout });

/** During a turn, the message becomes a follow-up to that turn. */
export async function send(page: Page, text: string) {
  await composerField(page).fill(text);
  await sendButton(page).click();
}

/** Sends a message as soon as the previous turn has ended. */
export async function say(page: Page, text: string) {
  await expectTurnEnded(page);
  await send(page, text);
}

export const toolsSheet = (page: Page) => page.getByRole('dialog', { name: 'Tools' });

/** Presses the tool whose name begins with `name`. */
export async function chooseTool(page: Page, name: string) {
  await page.getByRole('button', { name: 'Tools', exact: true }).click();
  await toolsSheet(page)
    .getByRole('button', { name: new RegExp(`^${name}`) })
    .click();
}

export const attached = (page: Page) =>
  page.getByRole('listitem').filter({ has: page.getByLabel('Remove attachment') });

export async function attach(page: Page, source: string, files: Parameters<FileChooser['setFiles']>[0]) {
  await chooseTool(page, 'Attach files');
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: source }).click();
  await (await chooser).setFiles(files);
}

/** Returns the body of the request. */
export async function sendAndRead(page: Page) {
  const sent = page.waitForRequest('**/api/chat/harness');
  await sendButton(page).click();
  return (await sent).postDataJSON();
}
