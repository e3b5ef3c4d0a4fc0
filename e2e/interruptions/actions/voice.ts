/*
 * Covers words spoken in a live voice call, a message typed during one, and a persona created from
 * the call's settings. Spoken words don't come from the page: `write` posts them to a local
 * endpoint, and the caption shows when they have arrived. A call or its screen can outlast an
 * interruption, so the last two actions check which controls are visible before they start one.
 */
import type { Page } from '@playwright/test';
import { topButton } from '../../support/button';
import { followLink } from '../../support/followLink';
import { chooseCallOption, chooseCaptions, startCall } from '../../support/liveCall';
import type { Action, Scene } from '../action';
import { countEntries, countRows } from '../count';

/**
 * Searches only the call's dialog, so the same words in the chat behind it don't count. Takes the
 * first match, as the words may appear more than once.
 */
const caption = (page: Page, text: string) =>
  page.getByRole('dialog', { name: 'Live voice' }).getByText(text).first();
const callMessage = (page: Page) => page.getByRole('textbox', { name: 'Message to the assistant' });
const hangUp = ({ page }: Scene) => topButton(page, 'End session').click();

export default [
  {
    name: 'a voice call',
    failedOnce: ['pressed twice', 'lost response'],
    userOptions: { callHears: [] },
    async prepare({ page }) {
      // `write` and `isInForm` both look for the caption, so they depend on this choice. It is
      // made before the app opens.
      await chooseCaptions(page, 'full');
      return '';
    },
    async open({ page }) {
      await followLink(page, '/');
      await startCall(page);
    },
    async write({ page, person, text }) {
      // The person's id tells the endpoint whose call hears the text.
      await page.request.post('/local/gemini-live', { data: { for: person.id, hears: text } });
      await caption(page, text).waitFor();
    },
    isInForm: ({ page, text }) => caption(page, text).isVisible(),
    send: hangUp,
    request: 'POST /api/gemini-live/save',
    count: countRows('messages?role=eq.user'),
  },
  {
    name: 'a text for a call',
    isLostOnReload: true,
    failedOnce: ['lost response', 'unavailable'],
    userOptions: { liveVoice: 'gpt-live', callHears: [] },
    async open({ page }) {
      await followLink(page, '/');
      const start = topButton(page, 'Live voice');
      // Waits until one of the two buttons is there, because the `isVisible` checks below answer
      // at once. `last` keeps the locator to one element if both are.
      await start.or(topButton(page, 'More options')).last().waitFor();
      const running = topButton(page, 'Open live voice');
      if (await running.isVisible()) {
        // A second call would end the one with the text. The first press on the call's bar opens its chat, and the
        // second one the call.
        await running.click();
        // Gives the chat time to open before the second press.
        await page.waitForTimeout(1000);
        await running.click();
      } else if (await start.isVisible()) await startCall(page);
      // The message field may still be open from before, and the option is chosen only if it
      // isn't.
      if (!(await callMessage(page).isVisible())) await chooseCallOption(page, 'Type a message');
    },
    write: ({ page, text }) => callMessage(page).fill(text),
    send: ({ page }) => topButton(page, 'Send message').click(),
    request: 'POST /api/gpt-live/context',
    count: countRows('messages?role=eq.user'),
  },
  {
    name: 'a persona',
    userOptions: { callHears: [] },
    async open({ page }) {
      await followLink(page, '/');
      // The call's screen may still be open from before.
      const start = topButton(page, 'Live voice');
      await start.or(topButton(page, 'More options')).last().waitFor();
      // If no call is on the screen, starts one and ends it at once. Either way, the next step
      // goes on from the call's options.
      if (await start.isVisible()) {
        await startCall(page);
        await topButton(page, 'End session').click();
      }
      await chooseCallOption(page, 'Voice and persona settings');
      await topButton(page, /^Voice persona: /).click();
      await page.getByRole('textbox', { name: /^Search personas/ }).fill('Coach');
      await topButton(page, 'Create a persona for “Coach”').click();
    },
    async write({ page, text }) {
      // Playwright matches a name given as a string by any part of it and ignores case, so several
      // fields may fit. The last one is used.
      const field = (name: string) => page.getByRole('textbox', { name }).last();
      // Another name than the one that was searched for, as the search still offers to create that persona afterwards.
      await field('NAME').fill('Herald');
      // The count searches the whole entry, so it finds the text within the instructions. A
      // persona that was saved twice gives 2.
      await field('INSTRUCTIONS').fill(`Cheer for the ${text}, and keep it short.`);
    },
    send: ({ page }) => topButton(page, 'Save persona').click(),
    request: 'POST /api/voice/personas',
    count: countEntries('/api/voice/personas'),
  },
] satisfies Action[];
