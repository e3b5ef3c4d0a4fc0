/*
 * Covers what users do to a plan around its run: editing steps, comparing approaches, typing
 * requests and answers, and cancelling. The tests begin with a chat whose first words decide which
 * plan the service drafts, and wait until the turn has ended before they touch the card. Several
 * then create a race on purpose, with a second tab, a delayed answer or a lost connection, and
 * check that no typed text disappears. The order of the steps in these races is the point of the
 * tests, so it must be kept.
 */
import type { Page } from '@playwright/test';
import { topButton } from '../support/button';
import { expectTurnEnded } from '../support/composer';
import { startChat } from '../support/conversation';
import { followLink } from '../support/followLink';
import { expect, expectAccessible, test } from '../test';

const LONG = { timeout: 30_000 };

/**
 * Waits for the end of the turn as well as for the button, because the plan can be visible while
 * the reply is still going on. Returns the chat's id, with which callers open the same plan again
 * or in another tab.
 */
async function draft(page: Page, word: string) {
  const chatId = await startChat(page, word);
  await expect(topButton(page, 'Run plan')).toBeVisible(LONG);
  await expectTurnEnded(page);
  return chatId;
}

test('an edited plan runs with its changes, also without realtime messages from the service', async ({
  page,
  open,
}) => {
  // The pattern matches every address, so each socket is closed at once. It has to be in place
  // before the app opens its first one.
  await page.routeWebSocket(/./, (socket) => socket.close());
  await open();
  const otherId = await startChat(page, 'Hello');
  await expectTurnEnded(page);
  await page.goto('/');
  const chatId = await draft(page, 'shaky');
  // Waiting until the card is hidden makes sure that the first chat has really been left. What the
  // card shows afterwards is therefore built anew, not kept from before.
  const visitAnotherChat = async () => {
    await followLink(page, `/chat/${otherId}`);
    await expect(page.getByTestId('plan-card')).toBeHidden();
    await followLink(page, `/chat/${chatId}`);
  };

  // Cancelling must not add an empty step, because the run would carry it out.
  const steps = page.getByRole('button', { name: /^Edit step/ });
  const count = await steps.count();
  await topButton(page, 'Add · Plan').click();
  await topButton(page, 'Cancel').click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(steps).toHaveCount(count);
  await topButton(page, 'Add · Plan').click();
  await page.getByRole('textbox').last().fill('Paint the hull');
  // Unlike the empty step above, this one has text, so cancelling has to ask before the text is
  // lost.
  await topButton(page, 'Cancel').click();
  await topButton(page, 'Keep editing').click();
  await topButton(page, 'Save').click();
  await expect(steps).toHaveCount(count + 1);

  await topButton(page, /^Edit step 1/).click();
  await page.getByRole('textbox', { name: 'Title' }).fill('Mine');
  // Escape must lead to the same question as "Cancel" when the title has been changed.
  await page.keyboard.press('Escape');
  await topButton(page, 'Keep editing').click();
  const saved = page.waitForResponse('**/api/chat/plan/persist');
  await topButton(page, 'Save').click();
  // Without this wait, the visit to the other chat could begin before the change is stored.
  await saved;
  await visitAnotherChat();
  await expect(topButton(page, 'Edit step 1: Mine')).toBeVisible();

  const started = page.waitForRequest('**/api/chat/plan/execute');
  await topButton(page, 'Run plan').click();
  // The run receives the plan in its own request, so the edited title has to be in there and not
  // just on the card.
  expect((await started).postDataJSON().plan.steps[0].title).toBe('Mine');
  await topButton(page, 'Call once more').click(LONG);
  await expect(topButton(page, 'Wait for me — stop the countdown')).toBeHidden();
  await topButton(page, 'Continue (1/1)').click();
  await expect(page.getByTestId('plan-state')).toHaveText('Completed', LONG);
  // The result stays where the user has watched it, and is above the steps the next time.
  const stepsBelowResult = page.getByText(/^How this was built/i);
  await expect(stepsBelowResult).toBeHidden();
  await visitAnotherChat();
  await expect(page.getByTestId('plan-state')).toHaveText('Completed');
  await expect(stepsBelowResult).toBeVisible();
});

test('a plan doesn’t take the focus while the user types, and announces what it waits for', async ({
  page,
  open,
  prepare,
}) => {
  const person = await open();
  await startChat(page, 'roadmap');
  await topButton(page, 'Skip — plan with best guesses').click(LONG);
  await expect(topButton(page, 'Run plan')).toBeVisible(LONG);
  await expectTurnEnded(page);
  const sheet = page.getByRole('dialog');
  const card = page.getByTestId('plan-card');
  // Presses a button by keyboard alone. The button disappears as a result, and the focus must then
  // be on an element inside the card, or keyboard users would be thrown back to the top of the
  // page.
  const pressByKey = async (name: string) => {
    // After another key, the app doesn't take a quick second Enter for a mistake.
    await topButton(page, name).press('Shift');
    await page.keyboard.press('Enter');
    await expect(topButton(page, name)).toBeHidden(LONG);
    await expect(card.locator(':focus')).toHaveCount(1);
  };

  // The delay keeps the answer away until the alternatives are closed and the user has started
  // typing.
  await prepare('POST', 'faults', { for: person.id, path: '/api/chat/plan/variants', delay: 4000 });
  const answered = page.waitForResponse('**/api/chat/plan/variants');
  await topButton(page, 'Compare alternative approaches to this plan').click();
  await topButton(page, 'Close alternatives').click();
  await expect(sheet).toBeHidden();
  const amendment = page.getByRole('textbox', { name: 'Plan', exact: true });
  await amendment.pressSequentially('Call');
  // The typing is split around this moment, so the answer arrives with "Call" in the field. The
  // sheet is expected again only after the field has been emptied below.
  await answered;
  await expect(topButton(page, 'Compare alternative approaches to this plan')).toHaveText(
    'Compare approaches',
  );
  await amendment.pressSequentially(' first');
  await expect(amendment).toHaveValue('Call first');
  await amendment.fill('');
  await expect(sheet.getByText('With a second look')).toBeVisible();
  await topButton(page, 'Close alternatives').click();
  await expect(sheet).toBeHidden();

  await pressByKey('Run plan');
  // Reads the live region directly under the body, which is what a screen reader announces.
  await expect(page.locator('body > [aria-live]')).toHaveText(
    /Continuing with the assumptions below in 90s/,
    LONG,
  );
  await pressByKey('Wait for me — stop the countdown');
  await expectAccessible(page);
  await pressByKey('Cancel');
});

test('text that came too late for a run in another tab stays visible, so that it can be copied', async ({
  page,
  open,
  look,
}) => {
  await open();
  const chatId = await draft(page, 'shaky');
  // A page of the same browser context shares the sign-in, so both tabs show the same person's
  // plan.
  const tab = await page.context().newPage();
  await tab.goto(`/?chatId=${chatId}`);
  await expect(topButton(tab, 'Run plan')).toBeVisible(LONG);
  const late = page.getByRole('status').filter({ hasText: 'This came too late' });

  // The editor has to be open before the other tab starts the run, so that the change is still
  // unsaved when the plan moves on.
  await topButton(page, /^Edit step 3/).click();
  await page.getByRole('textbox', { name: 'Title' }).fill('Sail on Sunday');
  await topButton(tab, 'Run plan').click();
  await topButton(tab, 'Call once more').click(LONG);
  await topButton(page, 'Save').click();
  await expect(late).toBeVisible(LONG);
  // The text must appear once: in the notice, and not also as a step that seems to have been
  // accepted.
  await expect(page.getByText('Sail on Sunday')).toHaveCount(1);
  await topButton(page, 'Close').click();
  await expect(late).toBeHidden();

  // The answer is typed here but not sent, while the other tab continues without it.
  await page.getByRole('textbox', { name: /^Answer: / }).fill('Write to them');
  await topButton(tab, 'Continue (1/1)').click();
  await expect(late).toBeVisible(LONG);
  await expect(page.getByText('Write to them')).toBeVisible();
  await look('late words');
  await expect(page.getByTestId('plan-state')).toHaveText('Completed', LONG);
  // Checked again after the run has completed, because the change of state must not remove words
  // that the user may still want to copy.
  await expect(page.getByText('Write to them')).toBeVisible();
});

test('a request that missed the start of a run can still be sent, and a cancelled plan can be edited again', async ({
  page,
  open,
  look,
}) => {
  await open('/', { pace: 6 });
  const chatId = await draft(page, 'shaky');
  const wish = page.getByRole('textbox', { name: 'Plan', exact: true });
  const direction = page.getByRole('textbox', { name: 'Steering note for the running plan' });
  const state = page.getByTestId('plan-state');
  // Matches both notices, because the wording depends on what is known: whether the plan has gone
  // on without the text, or just hasn't taken it up.
  const late = page.getByRole('status').filter({ hasText: /came too late|hasn’t taken this up/ });

  await wish.fill('Keep it cheap');
  // Goes offline before the run is started, so the app can't yet know whether the request came too
  // late. The notice gets its definite wording once the plan is running.
  await page.context().setOffline(true);
  await topButton(page, 'Run plan').click();
  await expect(state).toHaveText('Waiting for a connection…', LONG);
  await expect(late).toHaveText('The plan hasn’t taken this up.');
  await look('waiting for a connection');
  await page.context().setOffline(false);
  await expect(state).toHaveText('Running — step 1 of 3', LONG);
  await expect(late).toHaveText('This came too late. The plan has gone on without it.');
  await topButton(page, 'Edit and send').click(LONG);
  // "Edit and send" moves the words from the plan's field into the field for the running plan,
  // where they can still be changed.
  await expect(direction).toHaveValue('Keep it cheap');
  await expect(late).toBeHidden();

  await topButton(page, 'Cancel').click();
  await expect(state).toHaveText('Failed');
  // Cancelling happens while the moved text is still unsent, so the notice has to return with it.
  await expect(late).toHaveText('The plan hasn’t taken this up.');
  await look('stopped at once');
  await expectAccessible(page);
  await topButton(page, 'Close').click();
  // Loads the chat afresh, so that editing again depends on the stored plan and not on what the
  // page remembers.
  await page.goto(`/?chatId=${chatId}`);
  await topButton(page, 'Edit plan').click(LONG);
  await expect(wish).toBeEditable();
  await expect(topButton(page, 'Run plan')).toBeEnabled();
});
