import { button } from '../../support/button';
import type { Action } from '../action';

export default [
  {
    name: 'the first conversation',
    user: { onboarding: 'needed', name: 'Asha Rao' },
    isBeforeHome: true,
    failedOnce: ['back', 'reload', 'lost answer'],
    async open({ page }) {
      const again = button(page, 'Try again');
      await again.or(button(page, 'Continue')).waitFor();
      if (await again.isVisible()) await again.click();
      await button(page, 'Continue').click();
      await button(page, 'Start typing').click();
    },
    async write({ page, text }) {
      await page.getByRole('textbox').fill(`I run a studio, the ${text}`);
      await button(page, 'Send').click();
      await page.getByText(/Shall I build/).waitFor();
    },
    isInForm: ({ page }) => page.getByText(/Shall I build/).isVisible(),
    async send({ page }) {
      await page.getByRole('textbox').fill('Yes');
      await button(page, 'Send').click();
    },
    request: 'POST /api/onboarding/generate',
    // Each generation makes a workspace of its own.
    count: async ({ ask }) => (await ask<{ projects: unknown[] }>('GET', '/api/projects')).projects.length,
  },
] satisfies Action[];
