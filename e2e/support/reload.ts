import { expect, type Page } from '@playwright/test';

/** The browser asks before it loads the page anew, and the answer is no. */
export async function expectReloadAsks(page: Page) {
  const asked = page.waitForEvent('dialog');
  void page.evaluate(() => location.reload());
  const question = await asked;
  expect(question.type()).toBe('beforeunload');
  await question.dismiss();
}
