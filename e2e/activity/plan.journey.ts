/*
 * Runs a plan of six steps and checks that the user can take part while it works: pause and edit
 * it, send a message into it, or lose the connection. The tools named in `lingersAt` hold the run
 * until the test posts `go-on`, so the test decides how far the plan has got when it looks. That
 * request carries the id of the person for whom the test opened the app.
 */
import type { Page } from '@playwright/test';
import { expectTurnEnded, send } from '../support/composer';
import { conversation, startChat } from '../support/conversation';
import { expect, expectAccessible, test } from '../test';

/**
 * Returns once the answer endpoint has responded, so the caller knows that the message went out
 * during the plan. The working button has to be there first, because before that there is no plan
 * to write into.
 */
async function writeIntoPlan(page: Page) {
  await startChat(page, 'Plan a day on the islands');
  await expect(page.getByRole('button', { name: /^Tasks. Working/ })).toBeVisible();
  // Listens before sending, as a quick response could otherwise be missed.
  const accepted = page.waitForResponse('**/api/chat/harness/answer');
  await send(page, 'We bring a dog');
  await accepted;
}

test('a plan is paused, edited after a reload, and continued', async ({ page, open, prepare, look }) => {
  const person = await open('/', { pace: 0, lingersAt: ['research.web_search'] });
  const chatId = await startChat(page, 'Plan a day on the islands');
  await page.getByRole('button', { name: 'Tasks. Working. 0 of 6. Check the boats' }).click();
  const accepted = page.waitForResponse('**/api/chat/harness/answer');
  await page.getByRole('button', { name: 'Pause' }).click();
  await accepted;
  await expect(page.getByText(/Pausing… · 0 of 6\sfinishing this step, then you can edit/)).toBeVisible();
  // The pause waits for the running step, which is held at the web search. Letting it go on ends
  // step 1 and makes the steps editable.
  await prepare('POST', 'go-on', { for: person.id });
  await expect(page.getByRole('textbox', { name: 'step 1 of 6' })).toHaveValue('Check the boats');

  await page.goto(`/chat/${chatId}`);
  await expect(page.getByText('Paused · 1 of 6')).toBeVisible();
  await look('held');
  await expectAccessible(page);
  await page.getByRole('textbox', { name: 'step 2 of 6' }).fill('Ask the harbour office');
  // Leaves the chat and comes back, so the edited text can't simply be what was still in the open
  // page.
  await page.goto('/');
  await page.goto(`/chat/${chatId}`);
  await expect(page.getByRole('textbox', { name: 'step 2 of 6' })).toHaveValue('Ask the harbour office');
  // Blank steps are dropped: of the seven, steps 3 to 6 go and 1, 2 and 7 remain, which gives “3
  // of 3” below.
  for (const step of [3, 4, 5, 6]) await page.getByRole('textbox', { name: `step ${step} of 6` }).fill(' ');
  await page.getByRole('button', { name: 'Add a step' }).click();
  await page.getByRole('textbox', { name: 'step 7 of 7' }).pressSequentially('Feed the gulls');

  // Fails one request, so the first “Continue” shows the alert and the second one goes through
  // with the same edits.
  await prepare('POST', 'faults', { for: person.id, path: '/api/chat/harness/answer', status: 500 });
  await page.getByRole('button', { name: 'Continue' }).click();
  await expect(page.getByRole('alert')).toHaveText(/didn't go through/);
  await page.getByRole('button', { name: 'Continue' }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await page.getByRole('button', { name: 'Tasks. Done. 3 of 3' }).click();
  await expect(page.getByRole('dialog').getByText('Feed the gulls')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Pause' })).toBeHidden();
  await look('done');
});

test('a message during a plan reaches the assistant, and the plan’s picture appears only once', async ({
  page,
  open,
  prepare,
  look,
}) => {
  const person = await open('/', { pace: 0, lingersAt: ['research.web_search', 'media.generate_image'] });
  await writeIntoPlan(page);
  await expect(page.getByText('Queued')).toBeVisible();
  // The message stays “Queued” while the search is held. It comes into context once the run moves
  // on.
  await prepare('POST', 'go-on', { for: person.id });
  await expect(page.getByText('In context')).toBeVisible();
  await expect(page.getByText(/Got it: “We bring a dog”/)).toBeVisible();

  // While the picture is being painted, it takes up only one line, because it is a step of a plan.
  await expect(page.getByRole('button', { name: /Working. 3 of 6. Paint the invitation/ })).toBeVisible();
  const placeholder = conversation(page).getByRole('progressbar', { name: /image/i });
  expect((await placeholder.boundingBox())?.height).toBeLessThan(80);
  await look('painting');

  await prepare('POST', 'go-on', { for: person.id });
  await expectTurnEnded(page);
  await expect(placeholder).toBeHidden();
  await expect(conversation(page).locator('img')).toHaveCount(1);
});

test('after a lost connection, a plan shows what its run has done meanwhile', async ({
  page,
  open,
  prepare,
  context,
}) => {
  const person = await open('/', { pace: 0, lingersAt: ['research.web_search', 'code.run'] });
  await writeIntoPlan(page);
  await context.setOffline(true);
  await expect(page.getByText('Waiting for a connection…')).toBeVisible();
  // One `go-on` for each tool in `lingersAt`. The pause gives the run time to reach the second
  // tool before that one is released.
  for (let tool = 0; tool < 2; tool++) {
    await prepare('POST', 'go-on', { for: person.id });
    await page.waitForTimeout(500);
  }

  await context.setOffline(false);
  await expect(page.getByText('In context')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Tasks. Done. 6 of 6' })).toBeVisible();
  await expectTurnEnded(page);
});
