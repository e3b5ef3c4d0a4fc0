/*
 * Takes multi-step plans through their life in the browser: answering questions, editing, running,
 * recovering from failures and redoing part of the output. A journey opens the app, starts a chat
 * whose first words decide which plan appears, and then addresses the plan's steps by key. Two
 * journeys also compare the body of the execute request with what was set on the page, so a
 * setting that is displayed but not sent makes them fail. Waits for such a request begin before
 * the click that sends it.
 */
import type { Page } from '@playwright/test';
import { countDraws, takeStepDraws } from '../countDraws';
import { topButton } from '../support/button';
import { editCode, expectSaveStatus } from '../support/canvas';
import { expectTurnEnded } from '../support/composer';
import { readTable, startChat } from '../support/conversation';
import { expect, expectAccessible, needsFairWeather, test } from '../test';

const state = (page: Page) => page.getByTestId('plan-state');
const step = (page: Page, key: string) => page.getByTestId(`plan-step-${key}`);
/**
 * Clicks the first button inside the step, so the one that opens and closes it has to come first
 * there. It flips whatever state the step is in, so a caller has to know whether the step is open.
 */
const toggle = (page: Page, key: string) => step(page, key).getByRole('button').first().click();
const LONG = { timeout: 30_000 };

/**
 * Returns only when the plan can be run and the chat's turn is over. The returned id lets a caller
 * come back to the same plan by its address after a reload.
 */
async function draft(page: Page, word: string) {
  const chatId = await startChat(page, word);
  await expect(topButton(page, 'Run plan')).toBeVisible(LONG);
  await expectTurnEnded(page);
  return chatId;
}

test('a plan asks questions, runs and creates a document, whose edits are still there after a reload', async ({
  page,
  open,
  prepare,
  look,
}) => {
  needsFairWeather('if the app can only poll the run, it doesn’t open steps that end between two polls');
  const person = await open();
  // Doesn't use draft(), because that waits for "Run plan", and this plan asks its questions
  // first.
  const chatId = await startChat(page, 'A roadmap, please');
  await expect(page.getByText('3 quick questions — answer below')).toBeVisible(LONG);
  await topButton(page, 'A family').click();
  // Folding the questions away and back must keep the answer just given: the button below still
  // counts one of three.
  await topButton(page, 'Minimize questions').click();
  await topButton(page, '3 quick questions before I plan — expand').click();
  // Has to be in place before the file is chosen. The delay of 1.5 seconds leaves time to see the
  // disabled button while the upload is under way.
  await prepare('POST', 'faults', { for: person.id, path: '/api/attachments/upload', delay: 1500 });
  // Starts listening before the click, because the event could otherwise pass unnoticed.
  const chooser = page.waitForEvent('filechooser');
  await topButton(page, 'Attach a file to this answer').click();
  await (await chooser).setFiles({
    name: 'berth.pdf',
    mimeType: 'application/pdf',
    buffer: Buffer.from('%PDF-1.4'),
  });
  // During the upload, this button would create the plan without the file.
  await expect(topButton(page, 'Generate plan (1/3)')).toBeDisabled();
  // The file's content, "%PDF-1.4", is eight characters long, hence 8 B.
  await expect(page.getByText('8 B · attached')).toBeVisible();
  await look('interview');
  await expectAccessible(page);

  // The message is compared as a whole, so the third question, which stays unanswered, must not
  // appear in it.
  const sent = page.waitForRequest('**/api/chat/harness');
  await topButton(page, 'Generate plan (2/3)').click();
  expect((await sent).postDataJSON()).toMatchObject({
    message: '- How many of you will sail: A family\n- Do you have a berth already: (attached: berth.pdf)',
    attachments: [{ name: 'berth.pdf' }],
  });
  await expect(page.getByText('Answers locked into the plan')).toBeVisible();

  await topButton(page, 'Edit step 2: Find boats for sale').click(LONG);
  // The spaces around the title are deliberate: the execute request below must contain "Find a
  // boat" without them.
  await page.getByRole('textbox', { name: 'Title' }).fill(' Find a boat ');
  await page.getByRole('radio', { name: 'Thorough' }).click();
  await look('editor');
  await expectAccessible(page);
  await topButton(page, 'Save').click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(topButton(page, 'Open: berth.pdf')).toBeVisible();
  await look('draft');
  await topButton(page, 'Compare alternative approaches to this plan').click();
  await expect(page.getByText('With a second look')).toBeVisible();
  await look('variants');
  // The other approach changes the order of the steps, and must keep the edits made before it was
  // chosen. The request below shows both: the new title, and the step depending on "berth".
  await page.getByRole('button', { name: /^Use One after the other/ }).click();
  await expect(page.getByText('RUNS IN PARALLEL')).toBeHidden();

  const started = page.waitForRequest('**/api/chat/plan/execute');
  await topButton(page, 'Run plan').click();
  // The index counts from zero, so this is the step edited above as step 2. "Thorough" arrives as
  // fast: false.
  expect((await started).postDataJSON().plan.steps[1]).toMatchObject({
    title: 'Find a boat',
    depends_on: ['berth'],
    research_config: { fast: false },
  });
  // Comes first, because writing a note, taking a picture and checking accessibility could outlast
  // the countdown.
  await topButton(page, 'Wait for me — stop the countdown').click(LONG);
  await page.getByRole('textbox', { name: 'Steering note for the running plan' }).fill('Keep it cheap');
  await page.keyboard.press('Enter');
  await expect(page.getByText('YOUR DIRECTION · APPLIES TO THE NEXT STEP')).toBeVisible();
  await topButton(page, 'Up to 10,000').click();
  await look('question');
  await expectAccessible(page);
  await topButton(page, 'Continue (1/1)').click();

  await expect(page.getByRole('dialog').getByText('Paint the hull.')).toBeVisible(LONG);
  // The edit is made without waiting for the run to complete, so the end of the run must not bring
  // the old text back. The last line of this journey checks that after a reload.
  await editCode(page, (code) => code.replace('Paint the hull.', 'Paint the hull blue.'));
  await expectSaveStatus(page, 'Saved');
  await expect(state(page)).toHaveText('Completed', LONG);
  await expect(step(page, 'season').getByText('YOU STEERED THIS STEP')).toBeVisible();
  await expect(step(page, 'season').getByText(/^Checked: Names each month/)).toBeVisible();
  // Other notifications may exist too, so the list only has to contain this one. Selecting just
  // the type keeps each row equal to the expected object.
  expect(await readTable(page, person, 'notifications?select=type')).toContainEqual({
    type: 'plan_completed',
  });

  // Loads the app anew, so everything from here on has to come from what was stored, not from the
  // page's memory.
  await page.goto(`/?chatId=${chatId}`);
  await topButton(page, 'Close canvas').click();
  await expect(page.getByText('Answers locked into the plan')).toBeVisible();
  await look('completed');
  await toggle(page, 'budget');
  await expect(step(page, 'budget').getByText('Up to 10,000')).toBeVisible();
  await look('output');
  await toggle(page, 'berth');
  await topButton(page, 'Ran 2 actions. Show activity').click();
  await look('agent');
  await expectAccessible(page);
  await toggle(page, 'season');
  await topButton(page, 'Open in canvas: The first season').click();
  await expect(page.getByRole('dialog').getByText('Paint the hull blue.')).toBeVisible();
});

test('a run continues after a lost connection and a reload, and its failed step is retried', async ({
  page,
  open,
  prepare,
  look,
}) => {
  const person = await open();
  const chatId = await draft(page, 'shaky');
  let starts = 0;
  // The listener belongs to the page object, so it goes on counting after the page loads another
  // address. Number() turns true into 1 and false into 0.
  page.on('request', (request) => (starts += Number(request.url().endsWith('/plan/execute'))));
  await prepare('POST', 'faults', { for: person.id, path: '/api/chat/plan/execute', cut: 600 });
  await topButton(page, 'Run plan').click();
  await expect(page.getByText('"Call the harbour office" failed')).toBeVisible(LONG);
  await expect(topButton(page, 'Continue (0/1)')).toBeDisabled();

  // The run is still waiting for an answer here, and the reloaded page has to be able to stop it.
  await page.goto(`/?chatId=${chatId}`);
  await topButton(page, 'Stop the run').click();
  await expect(state(page)).toHaveText('Failed', LONG);
  // Neither the broken connection nor the reload may send a second execute request, which would
  // start the run again.
  expect(starts).toBe(1);
  await look('failed');
  await expectAccessible(page);

  await topButton(page, 'Edit plan').click();
  // Cancelling the warning must leave the earlier results alone, so that after the reload the plan
  // can still be resumed at the failed step.
  await topButton(page, 'Run plan').click();
  await expect(page.getByText('The new results will replace the current ones.')).toBeVisible();
  await topButton(page, 'Cancel').click();
  await page.goto(`/?chatId=${chatId}`);
  await topButton(page, 'Resume “Call the harbour office”').click();
  await expect(state(page)).toHaveText('Completed', LONG);
  await topButton(page, 'Turn this plan into a reusable recipe').click();
  await expect(page.getByText('2 VARIABLES')).toBeVisible();
  await look('recipe');
  await topButton(page, 'Create this recipe').click();
  await expect(page).toHaveURL(/\/recipe\/[\da-f-]{36}/);
  await expect(page.getByText('Your recipe · 0 uses')).toBeVisible();
});

test('media steps have their own settings, and one of several pictures can be made again', async ({
  page,
  open,
  look,
}) => {
  await open('/', { pace: 0.2 });
  await draft(page, 'trailer');
  await toggle(page, 'stills');
  await page.getByRole('radio', { name: 'Exactly…' }).click();
  // The request below has a count of 3, so the exact number starts at 4 and one click lowers it.
  await topButton(page, 'One fewer').click();
  await page.getByRole('radio', { name: '9:16' }).click();
  await look('images');
  await expectAccessible(page);
  await toggle(page, 'voice');
  await topButton(page, 'Choose a persona').click();
  // Searches for a word other than the persona's name, so the search has to look at more than
  // names.
  await page.getByPlaceholder('Search personas, tags...').fill('firm');
  await look('voices');
  await page.getByRole('radio', { name: /^Orus/ }).click();
  await toggle(page, 'clip');
  await topButton(page, 'Longer').click();
  await topButton(page, 'Later').click();
  await look('video');
  await expectAccessible(page);
  // The model is changed after the duration and the offset were set, and both must survive that:
  // the request below still has 10 and 0.3.
  await topButton(page, 'Change model').click();
  await page.getByRole('dialog').getByRole('radio').first().click();
  await toggle(page, 'cut');
  await topButton(page, 'Remove input 2').click();
  await expect(page.getByText('Needs a video input followed by an audio input.')).toBeVisible();
  await look('workbench');
  await expectAccessible(page);
  // Adding a step by a written wish must not reset the settings made by hand in the other steps.
  await page.getByRole('textbox', { name: 'Plan', exact: true }).fill('Add closing titles');
  await page.keyboard.press('Enter');
  await expect(topButton(page, 'Edit step 6: Add closing titles')).toBeVisible();

  const started = page.waitForRequest('**/api/chat/plan/execute');
  await topButton(page, 'Run plan').click();
  // Takes the second to the fourth step, which are "stills", "voice" and "clip". Arrays must agree
  // in length, so the clip may have only one input. Which model comes first in the dialog doesn't
  // matter, so any id will do.
  expect((await started).postDataJSON().plan.steps.slice(1, 4)).toMatchObject([
    { fanout_override: { count: 3 }, image_config: { aspect_ratio: '9:16' } },
    { audio_config: { voice: 'Orus' } },
    {
      model_id: expect.any(String),
      video_config: { duration: 10, inputs: [{ frame_selection: { offset_seconds: 0.3 } }] },
    },
  ]);
  await expect(state(page)).toHaveText('Completed', LONG);
  await toggle(page, 'stills');
  // Three pictures were ordered, but the second is missing. Item 3 is therefore the second of the
  // two that can be viewed.
  await topButton(page, 'Open item 3 full size').click();
  await expect(page.getByText('2 of 2')).toBeVisible();
  await topButton(page, 'Close').click();
  await look('fan-out');
  await expectAccessible(page);

  const retried = page.waitForRequest('**/api/chat/plan/execute');
  await topButton(page, 'Retry item 2').click();
  // The later steps run again, too.
  await expect(page.getByText('The new results will replace the current ones.')).toBeVisible();
  await topButton(page, 'Run plan').click();
  // Only the missing picture is ordered again, and the run begins at its step. The key 1 picks the
  // second step without describing the others.
  expect((await retried).postDataJSON()).toMatchObject({
    startAtKey: 'stills',
    plan: { steps: { 1: { fanout_only: ['shot-2'] } } },
  });
  await expect(state(page)).toHaveText('Completed', LONG);
  await toggle(page, 'stills');
  await expect(topButton(page, 'Open item 2 full size')).toBeEnabled();
  await toggle(page, 'clip');
  await expect(step(page, 'clip').getByRole('button', { name: 'Play video' })).toBeVisible();
});

test('in a running plan of 30 steps, a new word redraws only one step', async ({ page, open }) => {
  await countDraws(page);
  await open();
  await draft(page, 'marathon');
  await topButton(page, 'Run plan').click();
  const progress = page.getByRole('progressbar', { name: 'Plan progress' });
  const countDone = async () => Number(await progress.getAttribute('aria-valuenow'));
  await expect.poll(countDone, LONG).toBeGreaterThan(0);
  await expect(state(page)).toHaveText(/^Running — step \d+ of 30$/);
  // Read before the draws are counted, and again after they were taken, so that no step can end
  // within the measurement without being included in "ended".
  const doneBefore = await countDone();
  // Throws away the draws so far, so that the next call returns only those of the measured time.
  await takeStepDraws(page);
  await expect.poll(countDone, LONG).toBeGreaterThan(doneBefore + 2);
  const draws = await takeStepDraws(page);
  const ended = (await countDone()) - doneBefore;
  await topButton(page, 'Cancel').click();

  // Two steps may only be drawn together when one ends and the next begins.
  const together = draws.filter((count) => count > 1);
  // If 3 steps ended, at most 4 may be drawn at once, and at most 8 draws may include more than
  // one step.
  expect(Math.max(...draws)).toBeLessThanOrEqual(1 + ended);
  expect(together.length).toBeLessThanOrEqual(2 * (ended + 1));
  // Keeps the checks above from passing on too little data: the maximum of an empty list is
  // -Infinity, which is below every limit. At least five draws must be of a single step.
  expect(draws.length).toBeGreaterThan(together.length + 4);
  await expect(state(page)).toHaveText('Failed');
});
