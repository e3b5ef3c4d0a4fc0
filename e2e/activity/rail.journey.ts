/*
 * Checks in a browser what a chat shows of the assistant's work: the running tool, its thinking,
 * steps in other apps and requests for approval. `open` gives the person whose id the `prepare`
 * calls carry, so that they act on this person's chat. The first three tests name a tool in
 * `lingersAt`, check the page while the turn is still at work, and then post `go-on` and wait for
 * the end. The last one needs no such stop, because an approval holds up the turn by itself.
 */
import { expectTurnEnded, say, sendButton } from '../support/composer';
import { chooseRecipe } from '../support/recipes';
import { expect, test } from '../test';

test('a turn shows which tool is running, and afterwards a list of all steps', async ({
  page,
  open,
  prepare,
  look,
}) => {
  const person = await open('/', { pace: 0.2, lingersAt: ['memory.recall'] });
  await say(page, 'Use your tools');
  await expect(page.getByRole('button', { name: 'Looking around' })).toBeVisible();
  await look('at work');
  // Has to come after the checks above. Once the turn goes on, the button with the running tool
  // may be gone before it is seen.
  await prepare('POST', 'go-on', { for: person.id });
  await expectTurnEnded(page);

  await expect(page.getByRole('button', { name: 'Plan a day on the islands' })).toBeVisible();
  // The button counts single steps, while the list puts similar ones together: seven rows, of
  // which "Read 3 documents" stands for three, make nine.
  const summary = page.getByRole('button', { name: /^9 steps/ });
  // Measured before the click, to prove below that the list unfolds without moving the button away
  // from the pointer.
  const before = await summary.boundingBox();
  await summary.click();
  // With an array, the number and order of the rows have to match too. A row's label and detail
  // have no space between them, hence "memoryboat".
  await expect(page.getByRole('list').first().getByRole('listitem')).toHaveText([
    'Checked memoryboat, Saturday, who is coming',
    'Read 3 documents',
    'Read a pageharbour.example',
    "Couldn't read a pageweather.example",
    'Searched the webmarine forecast North Sound Saturday',
    'Ran code',
    'Recorded a note',
  ]);
  // The open list pushes this button out of the window. `toBeVisible` would still pass then, as it
  // ignores scrolling.
  await expect(page.getByRole('button', { name: 'Plan a day on the islands' })).not.toBeInViewport();
  expect(await summary.boundingBox()).toEqual(before);
  await look('steps');
});

test('the assistant’s thinking is visible during the turn, and folded afterwards', async ({
  page,
  open,
  prepare,
  look,
}) => {
  const person = await open('/', { pace: 0, lingersAt: ['research.web_search'] });
  await say(page, 'Research the ferries');
  const thinking = page.getByText(/Timetables change in summer/);
  await expect(thinking).toBeVisible();
  await expect(page.getByRole('button', { name: 'Searching the web' })).toBeVisible();
  await look('thinking');
  await prepare('POST', 'go-on', { for: person.id });
  await expectTurnEnded(page);
  await expect(thinking).toBeHidden();

  // Two searches and three pages make five, so the thought is named but not counted as a step.
  await page.getByRole('button', { name: /^5 steps · .*thought$/ }).click();
  await expect(thinking).toBeVisible();
  await expect(page.getByRole('list').first().getByRole('listitem')).toHaveText([
    'Searched the web ×2',
    'Read 3 pages',
  ]);
});

test('an agent’s steps in other apps are visible during the turn and afterwards', async ({
  page,
  open,
  prepare,
  look,
}) => {
  const ownRecipes = [{ title: 'Mail', prompt_template: 'What is in my inbox', mode: 'agent' }];
  const person = await open('/', { pace: 0, lingersAt: ['GMAIL_FETCH_EMAILS'], ownRecipes });
  await chooseRecipe(page, 'Mail');
  await sendButton(page).click();
  await expect(page.getByRole('button', { name: 'Reading your mail' })).toBeVisible();
  await look('agent at work');
  await prepare('POST', 'go-on', { for: person.id });
  await expect(page.getByText(/Fourteen new mails/)).toBeVisible();
  await expectTurnEnded(page);

  // The reply is drawn again when it gets its stored id, and its steps are folded then.
  await expect(async () => {
    // Matches only a folded list, so another try doesn't close a list that is already open.
    const folded = page.getByRole('button', { name: /^2 steps/, expanded: false });
    if (await folded.isVisible()) await folded.click();
    // The short timeout ends a failed try early, so that `toPass` can unfold the list again.
    await expect(page.getByRole('list').first().getByRole('listitem')).toHaveText(
      ['Fetch emailsFound 14 unread mails', 'Create email draftDrafted a reply to Ines'],
      { timeout: 2000 },
    );
  }).toPass();
  await look('agent steps');
});

test('a step that needs approval waits for it, also if sending the answer has failed', async ({
  page,
  open,
  prepare,
  look,
}) => {
  const person = await open('/', { pace: 0 });
  await say(page, 'Send an invitation');
  await expect(page.getByRole('heading', { name: 'Needs your go-ahead' })).toBeVisible();
  await look('approval');

  // Planted just before the first press, which has to fail visibly and leave the button in place.
  // The second press has to get through.
  await prepare('POST', 'faults', { for: person.id, path: '/api/chat/harness/answer', status: 500 });
  await page.getByRole('button', { name: 'Send it' }).click();
  const failure = page.getByRole('alert').filter({ hasText: 'Please try again' });
  await expect(failure).toBeVisible();
  await page.getByRole('button', { name: 'Send it' }).click();

  await expect(page.getByRole('heading', { name: 'Let it answer questions about the trip?' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Allow for this task' })).toBeVisible();
  // The old error must not stay beside the next request.
  await expect(failure).toBeHidden();
  await page.getByRole('button', { name: 'Skip this' }).click();
  await expect(page.getByText('I leave the dog to you.')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Skip this' })).toBeHidden();

  // Two approvals in one turn, answered differently. Playwright refuses to click if two buttons
  // match, so they can't both offer "Send it" at that moment.
  await say(page, 'Two letters');
  await expect(page.getByText('They only wait for you.')).toBeVisible();
  await expect(page.getByText('Write to the harbour office.')).toBeVisible();
  await page.getByRole('button', { name: 'Send it' }).click();
  await expect(page.getByText('Write to the insurance.')).toBeVisible();
  await page.getByRole('button', { name: 'Skip this' }).click();
  await expect(page.getByText('Nothing goes to the insurance.')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Skip this' })).toBeHidden();
});
