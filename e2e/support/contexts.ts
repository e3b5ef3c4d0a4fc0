/*
 * Steps that open a context from a list, switch its tabs, answer a file chooser and pick an entry
 * in a dialog.
 */
import { expect, type Page } from '@playwright/test';
import { topButton } from './button';

export const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click();

/** Opens a context from the list, and returns its id. */
export async function openContext(page: Page, name: string, tab?: string) {
  await page.getByRole('button', { name: new RegExp(`^${name}`) }).click();
  await expect(page).toHaveURL(/\/project\//);
  if (tab) await openTab(page, tab);
  // For a URL ending in `/project/abc` this is `abc`. The check above makes sure that the
  // navigation has happened before the URL is read.
  return page.url().split('/').at(-1);
}

export async function pickFiles(
  page: Page,
  files: Record<string, string | Buffer>,
  opener: string | RegExp = 'Select files',
) {
  // Starts waiting before the click, because a chooser that opens while nobody listens would be
  // missed.
  const chooser = page.waitForEvent('filechooser');
  await topButton(page, opener).click();
  await (await chooser).setFiles(
    Object.entries(files).map(([name, content]) => ({ name, mimeType: '', buffer: Buffer.from(content) })),
  );
}

export const chooseInMenu = (page: Page, name: string) =>
  page.getByRole('dialog').last().getByText(name, { exact: true }).click();
