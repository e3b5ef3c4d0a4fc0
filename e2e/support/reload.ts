import { expect, type Page } from '@playwright/test';

/** Expects that the browser asks before it reloads the page, and cancels the reload. */
export async function expectReloadAsks(page: Page) {
  const dialogShown = page.waitForEvent('dialog');
  void page.evaluate(() => location.reload());
  const question = await dialogShown;
  expect(question.type()).toBe('beforeunload');
  await question.dismiss();
}
