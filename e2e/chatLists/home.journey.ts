/*
 * Walks through the home screen as two kinds of user see it: one with meetings and earlier chats
 * in the morning, and a new one at night. The time zone of each group decides the local hour,
 * while the data passed to open decides which rows and suggestions appear. Each journey is one
 * chain in a single page, so a step relies on the screen that the step before it left behind.
 */
import type { Page } from '@playwright/test';
import { zoneAt } from '../../scripts/lib/zoneAt';
import { composerField } from '../support/composer';
import { conversation } from '../support/conversation';
import { drawer, openDrawer } from '../support/drawer';
import { findHomeRow } from '../support/home';
import { expect, test } from '../test';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

test.describe('in the morning', () => {
  // The browser takes its time zone when its context is created, so this is an option of the group
  // and can't be a step inside the test.
  test.use({ timezoneId: zoneAt(9) });

  test('the home screen offers the next meeting and the last chat', async ({ page, open, look }) => {
    await open('/', { name: 'Maya Lindqvist', calendar: true, contexts: true, history: { chats: 2 } });
    await expect(page.getByRole('heading', { name: 'Good morning, Maya' })).toBeVisible();
    const meeting = await findHomeRow(page, /^Prep for Crew briefing/);
    await look('morning');
    await meeting.click();
    // The row fills in a draft and doesn't send it. The date is matched loosely because it changes
    // with the day of the run.
    await expect(composerField(page)).toHaveValue(/upcoming meeting “Crew briefing” on .+\. Review/);
    await expect(composerField(page)).toBeFocused();
    await expect(page.getByText(/^All meetings$/i)).toBeVisible();

    await page.getByRole('tab', { name: 'Upcoming' }).click();
    // The call, and an event that lasts the whole day.
    await expect(page.getByText(/ · In progress$/)).toHaveCount(2);
    // Two entries are in progress but there is one Join button, so having started isn't enough to
    // get one.
    await expect(button(page, /^Join/)).toHaveCount(1);
    await look('agenda');
    await button(page, /^Second quote for the pier, /).click();
    await expect(page).toHaveURL('/meetings');
    await page.goto('/');
    await (await findHomeRow(page, /^Resume “/)).click();
    await expect(conversation(page)).toBeVisible();
  });
});

test.describe('at night', () => {
  test.use({ timezoneId: zoneAt(23) });

  test('the home screen of a new user offers general suggestions', async ({ page, open, look }) => {
    await open('/', { name: 'Tomas Berg' });
    await expect(page.getByRole('heading', { name: 'Hello, Tomas' })).toBeVisible();
    await expect(button(page, /^(Plan my day|Research a topic|Write something)/)).toHaveCount(3);
    await button(page, 'Ways to start').click();
    await look('ways to start');
    // The home screen has a suggestion that starts with the same words, so the search is limited
    // to the dialog.
    await page
      .getByRole('dialog')
      .getByRole('button', { name: /^Write something/ })
      .click();
    await expect(page.getByRole('dialog')).toBeHidden();
    await expect(composerField(page)).toHaveValue(/first draft/);
    await expect(composerField(page)).toBeFocused();

    await page.getByRole('tab', { name: 'Upcoming' }).click();
    await expect(page.getByText('Nothing coming up')).toBeVisible();
    await look('night');
    await button(page, 'New meeting').click();
    await expect(page.getByRole('dialog')).toBeVisible();
  });

  test('the home screen’s glow pauses while it is covered, and then continues from there', async ({
    page,
    open,
  }) => {
    // Under reduced motion the glow stands still, as the last step shows, so motion must be asked
    // for first.
    await page.emulateMedia({ reducedMotion: 'no-preference' });
    await open();
    // Waiting for ready lets a pending play or pause take effect before the time is read. Without
    // an animation the state is undefined and the time is NaN, which fails the comparisons, so a
    // poll simply tries again.
    const readDrift = () =>
      page.getByTestId('home-glow').evaluate(async (glow) => {
        const drift = await glow.getAnimations()[0]?.ready;
        return { state: drift?.playState, time: Number(drift?.currentTime) };
      });
    const stateOfDrift = () => expect.poll(async () => (await readDrift()).state);
    // The glow must be well past its start, or a restart from zero couldn't be told from a
    // continuation.
    await expect.poll(async () => (await readDrift()).time).toBeGreaterThan(1500);

    await openDrawer(page);
    await stateOfDrift().toBe('paused');
    const rested = await readDrift();
    expect(rested.time).toBeGreaterThan(1500);
    await button(page, 'Close sidebar').click();
    await stateOfDrift().toBe('running');
    // Had the glow rested at 1600 and then restarted, this reading would be near 0 and fail.
    expect((await readDrift()).time).toBeGreaterThanOrEqual(rested.time);
    await expect(drawer(page)).toBeHidden();

    await page.emulateMedia({ reducedMotion: 'reduce' });
    await stateOfDrift().toBe('paused');
  });
});
