import type { Page } from '@playwright/test';
import { button } from '../../support/button';
import type { Action } from '../action';

const question = (page: Page) => page.getByText(/Shall I build/);

async function reply(page: Page, words: string) {
  await page.getByRole('textbox').fill(words);
  await button(page, 'Send').click();
}

async function tellOfWork(page: Page) {
  await reply(page, 'I run a studio');
  await question(page).waitFor();
}

export default [
  {
    name: 'the first conversation',
    user: { onboarding: 'needed', name: 'Asha Rao' },
    isBeforeHome: true,
    failedOnce: ['reload', 'lost answer'],
    async open({ page }) {
      const again = button(page, 'Try again');
      await again.or(button(page, 'Continue')).waitFor();
      if (await again.isVisible()) await again.click();
      await button(page, 'Continue').click();
      await button(page, 'Start typing').click();
    },
    write: ({ page }) => tellOfWork(page),
    isInForm: ({ page }) => page.getByRole('textbox').isVisible(),
    async send({ page }) {
      // After a way back it begins anew.
      if (!(await question(page).isVisible())) await tellOfWork(page);
      await reply(page, 'Yes');
    },
    request: 'POST /api/onboarding/generate',
    // Each generation makes a workspace of its own.
    count: async ({ ask }) => (await ask<{ projects: unknown[] }>('GET', '/api/projects')).projects.length,
  },
] satisfies Action[];
