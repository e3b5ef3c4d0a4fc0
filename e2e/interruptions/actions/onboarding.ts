/*
 * Describes three actions that come before the home screen: the first conversation, a file for the
 * new workspace, and the consent. The first two go through the same conversation, in which
 * `tellOfWork` gets the app to ask its question and the reply "Yes" accepts. Their `open` has to
 * cope with whichever stage is on the screen, since an interruption may have left the user at any
 * of them.
 */
import type { Page } from '@playwright/test';
import { button } from '../../support/button';
import { pickFiles } from '../../support/contexts';
import type { Action } from '../action';
import { countEntries } from '../count';

const accept = (page: Page) => button(page, 'Accept AI processing and continue');
/** Searches only in the app, because another element repeats the text for screen readers. */
const question = (page: Page) => page.locator('#root').getByText(/Shall I build/);

async function reply(page: Page, typedText: string) {
  await page.getByRole('textbox').fill(typedText);
  await button(page, 'Send').click();
}

async function tellOfWork(page: Page) {
  await reply(page, 'I run a studio');
  // The next reply answers this question, so it must not be sent before the question is there.
  await question(page).waitFor();
}

export default [
  {
    name: 'the first conversation',
    userOptions: { onboarding: 'needed', name: 'Asha Rao' },
    isBeforeHome: true,
    failedOnce: ['reload', 'lost response'],
    async open({ page }) {
      const again = button(page, 'Try again');
      const field = page.getByPlaceholder('Type your reply…');
      const isMade = button(page, 'Open Marrowtide');
      // Waits for whichever stage appears first. The checks below don't wait, so without this they
      // could all run on an empty screen.
      await again.or(field).or(button(page, 'Continue')).or(isMade).waitFor();
      // The workspace exists already, so there is no conversation left to open.
      if (await isMade.isVisible()) return;
      // After a failure, the conversation continues with what the user has already said.
      if (await again.isVisible()) return again.click();
      if (await field.isVisible()) return;
      await button(page, 'Continue').click();
      await button(page, 'Start typing').click();
    },
    write: ({ page }) => tellOfWork(page),
    isInForm: ({ page }) => page.getByPlaceholder('Type your reply…').isVisible(),
    async send({ page }) {
      await reply(page, 'Yes');
    },
    request: 'POST /api/onboarding/generate',
    // Generating the workspace twice would create two contexts.
    count: async ({ sendRequest }) =>
      (await sendRequest<{ projects: unknown[] }>('GET', '/api/projects')).projects.length,
  },
  {
    name: 'a file for the new workspace',
    isLostOnReload: true,
    userOptions: { onboarding: 'needed' },
    isBeforeHome: true,
    isSentAtOnce: true,
    failedOnce: ['lost response'],
    async open({ page }) {
      const source = button(page, 'Add a source: My work');
      await source.or(button(page, 'Continue')).waitFor();
      // If no source can be added yet, the whole conversation is gone through first. The click
      // below then waits until the workspace offers the button.
      if (!(await source.isVisible())) {
        await button(page, 'Continue').click();
        await button(page, 'Start typing').click();
        await tellOfWork(page);
        await reply(page, 'Yes');
      }
      await source.click();
    },
    isInForm: async () => false,
    send: ({ page, text }) => pickFiles(page, { [`${text}.md`]: '# Rules' }),
    request: 'POST /api/projects/',
    // The file is looked for in the first context of the list. Without a context there can't be a
    // document, so the count is 0.
    async count(scene) {
      const [project] =
        (await scene.sendRequest<{ projects: { id: string }[] }>('GET', '/api/projects'))?.projects ?? [];
      // `countEntries` returns a function, which is called at once because the path is only known
      // here.
      return project ? countEntries(`/api/projects/${project.id}/documents`)(scene) : 0;
    },
  },
  {
    name: 'the consent',
    userOptions: { consent: false },
    isBeforeHome: true,
    failedOnce: ['lost response', 'refused token'],
    // The consent appears by itself, so there is nothing to press, only to wait for.
    open: ({ page }) => accept(page).waitFor(),
    isInForm: ({ page }) => accept(page).isVisible(),
    send: ({ page }) => accept(page).click(),
    request: 'POST /api/user/consent',
    count: async ({ sendRequest }) =>
      (await sendRequest<{ consents: unknown[] }>('GET', '/api/user/consent'))?.consents.length ?? 0,
  },
] satisfies Action[];
