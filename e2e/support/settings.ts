import { expect, type Page } from '@playwright/test';

/** Opens the settings from the chat screen, in English or Hindi. */
export async function openSettings(page: Page) {
  await page.getByRole('button', { name: /^(All chats|सभी चैट)$/ }).click();
  await page.getByRole('button', { name: /^(Account|खाता): / }).click();
  await expect(page.getByRole('dialog', { name: /^(Settings|सेटिंग)$/ })).toBeVisible();
}

/** Opens the settings, and presses the row whose name begins with `row`. */
export async function pressSetting(page: Page, row: string) {
  await openSettings(page);
  await page.getByRole('button', { name: new RegExp(`^${row}`) }).click();
}
