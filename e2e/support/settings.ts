import { expect, type Page } from '@playwright/test';

/** From the chat screen, in English or Hindi. All that journeys know of the way there. */
export async function openSettings(page: Page) {
  await page.getByRole('button', { name: /^(All chats|सभी चैट)$/ }).click();
  await page.getByRole('button', { name: /^(Account|खाता): / }).click();
  await expect(page.getByRole('dialog', { name: /^(Settings|सेटिंग)$/ })).toBeVisible();
}

/** Opens the settings and presses the row whose name begins like this. */
export async function pressSetting(page: Page, row: string) {
  await openSettings(page);
  await page.getByRole('button', { name: new RegExp(`^${row}`) }).click();
}
