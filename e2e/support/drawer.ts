/*
 * Opens the drawer of all chats and goes elsewhere through one of its buttons, waiting each time
 * until the drawer is visibly open or gone.
 */
import { expect, type Page } from '@playwright/test';

export const drawer = (page: Page) => page.getByRole('dialog', { name: 'All chats' });

export async function openDrawer(page: Page) {
  await page.getByRole('button', { name: 'All chats', exact: true }).click();
  await expect(drawer(page).getByRole('button', { name: 'Library', exact: true })).toBeVisible();
}

export async function goByDrawer(page: Page, name: string | RegExp) {
  await openDrawer(page);
  // `exact` only affects a string; a regular expression matches as it is written.
  await drawer(page).getByRole('button', { name, exact: true }).click();
  await expect(drawer(page)).toBeHidden();
}
