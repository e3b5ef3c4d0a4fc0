/*
 * Answers the assistant's questions in the browser: cards with several steps, suggested next
 * steps, render settings and quizzes. A test makes the assistant ask by sending a phrase such as
 * “An outing, please”, and answers through `press` and `field`. Many tests end with `expectNoted`,
 * which reads the reply in which the assistant repeats what it received, so the proof is what
 * arrived and not what the card shows. Faults set with `prepare` can outlast one request, so the
 * tests delete them before they try again.
 */
import type { FileChooser, Page } from '@playwright/test';
import { attach, composerField, expectTurnEnded, say, sendButton } from '../support/composer';
import { conversation, readTable, startChat } from '../support/conversation';
import { expect, expectAccessible, openAs, test } from '../test';

/**
 * Looks only inside the conversation, so a button of the same name elsewhere on the page is not
 * pressed. `exact` applies to strings; a regular expression matches as it is written.
 */
const button = (page: Page, name: string | RegExp) =>
  conversation(page).getByRole('button', { name, exact: true });
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });

/** Expects that the assistant repeats exactly these answers, and only once. */
async function expectNoted(page: Page, answers: string[]) {
  // Between two answers, `\W*` allows line breaks and punctuation but no letter or digit, so an
  // unexpected extra answer makes this fail. The answers become part of the pattern, so a bracket
  // in one would have to be escaped.
  await expect(conversation(page)).toContainText(
    new RegExp(`I have noted:\\W*${answers.join('\\W*')}\\W*That is all`),
  );
  // A second note would mean that the answers were taken twice.
  await expect(page.getByText('This is what I have noted')).toHaveCount(1);
}

/**
 * Clicks one after the other, and each click waits until its button can be used. The same name may
 * therefore be given twice, as in “Next”, “Next”, to pass two steps.
 */
async function press(page: Page, ...names: (string | RegExp)[]) {
  for (const name of names) await button(page, name).click();
}

test('every kind of question is answered, with a reload in between and with files', async ({
  page,
  open,
  look,
}) => {
  await open('/', { pace: 0 });
  const chatId = await startChat(page, 'Arrange an outing');
  await expect(page.getByText('Step 1 of 6')).toBeVisible();
  await look('first step');
  await expectAccessible(page);
  await button(page, 'Our own').press('Enter');
  // Choosing “Our own” adds the question about the skipper, so six steps become seven.
  await expect(page.getByText('Step 2 of 7')).toBeVisible();
  await expect(field(page, 'Who is the skipper?')).toBeFocused();
  // Types into whatever has the focus, so this works only because the new question took it.
  await page.keyboard.type('Ines');
  await press(page, 'Next');
  await expect(page.getByRole('group', { name: 'What goes into the basket?' })).toBeFocused();

  await expect(page.getByText('From last time')).toBeVisible();
  // “Buns” is not pressed here, yet it is among the answers at the end, because it was already
  // ticked when the question opened.
  await press(page, 'Coffee', 'Something else…');
  // An own answer that is still empty can't be passed.
  await expect(button(page, 'Next')).toBeDisabled();
  await field(page, 'Your answer').fill('Liquorice');
  await look('own answer');
  await press(page, 'Next');
  await field(page, 'How many are coming?').fill('8');
  // The first “Next” confirms the crew, and the second passes step 5 untouched, which leads to the
  // files in step 6.
  await press(page, 'Next', 'Next');

  const choose = async (files: Parameters<FileChooser['setFiles']>[0]) => {
    // Waits for the chooser before the click that opens it, since the event could otherwise be
    // missed.
    const chooser = page.waitForEvent('filechooser');
    await press(page, 'choose from your device');
    await (await chooser).setFiles(files);
  };
  const undecodable = Buffer.from('\0\0\0\x18ftypheic\0\0\0\0');
  await choose({ name: 'crew.heic', mimeType: 'image/heic', buffer: undecodable });
  await expect(page.getByText(/^HEIC photos can’t be read here/)).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  // Choosing again must still work after a file was refused.
  await choose([
    'local-service/assistant/files/harbour-at-dusk.jpg',
    'local-service/assistant/files/boats.csv',
  ]);
  await expect(button(page, 'Remove boats.csv')).toBeVisible();

  // After the reload, the card must be at the same step and still hold both files: the next press
  // removes one of them, and the other one is sent.
  await page.goto(`/chat/${chatId}`);
  await expect(page.getByText('Step 6 of 7')).toBeVisible();
  await look('files');
  await press(page, 'Remove harbour-at-dusk.jpg', 'Next');
  await expect(page.getByText('Nothing in this chat to pick from yet.')).toBeVisible();
  await press(page, 'Review answers', 'Edit answer: In which colours?', /^A bright morning/);
  await look('rows');
  // Changes 8 to 9 from the review, so “crew: 9” at the end shows that the later value replaced
  // the earlier one.
  await press(page, 'Review answers', 'Edit answer: How many are coming?');
  await field(page, 'How many are coming?').fill('9');
  await press(page, 'Review answers', 'Add a note');
  await field(page, 'Additional instructions').fill('No shanties');
  await expect(page.getByText('Default: Next Saturday')).toBeVisible();
  await look('review');
  await expectAccessible(page);

  await press(page, 'Book the outing');
  await expectNoted(page, [
    'boat: Our own',
    'skipper: Ines',
    'food: Buns, Coffee, Liquorice',
    'crew: 9',
    'papers: boats.csv',
    'colours: A bright morning at sea',
    'note: No shanties',
    'received boats.csv',
  ]);
  await expect(page.getByText('Review your choices')).toBeHidden();
  await expectTurnEnded(page);
  // Drafts are kept in `localStorage` under this prefix so that they outlast a reload. Once the
  // answers are sent, none may be left behind.
  expect(
    await page.evaluate(() => Object.keys(localStorage).filter((key) => key.startsWith('questionnaire:'))),
  ).toEqual([]);
});

test('text in the composer fills in answers, except for those that the user has chosen, and sends them', async ({
  page,
  open,
  look,
}) => {
  await open('/', { pace: 0 });
  await say(page, 'An outing, please');
  await composerField(page).fill('By a water taxi');
  await expect(page.getByText('From your message')).toBeVisible();
  await expect(button(page, 'A water taxi')).toHaveAttribute('aria-pressed', 'true');
  await look('inferred');
  // What was inferred from the text goes away with the text, and the recommended answer is
  // selected again.
  await composerField(page).fill('');
  await expect(button(page, 'The ferry, Recommended')).toHaveAttribute('aria-pressed', 'true');

  // Pressing the button makes this the user's own choice. The text below names a water taxi, but
  // the ferry must stay, while “Apples” and 5 are still taken from the text.
  await press(page, 'The ferry, Recommended');
  await composerField(page).fill('A water taxi with apples for 5');
  await expect(button(page, 'Apples')).toHaveAttribute('aria-pressed', 'true');
  await sendButton(page).click();
  await expectNoted(page, [
    'boat: The ferry',
    'food: Apples',
    'crew: 5',
    'note: A water taxi with apples for 5',
  ]);
  await expect(composerField(page)).toHaveValue('');
});

test('a note that is typed and sent at once goes together with the ticked answers', async ({
  page,
  open,
}) => {
  await open('/', { pace: 0 });
  await say(page, 'An outing, please');
  await expect(button(page, 'The ferry, Recommended')).toBeVisible();
  await composerField(page).fill('Bring a kite');
  // Sent without waiting for the card to react to the text. The answers ticked beforehand must go
  // along all the same.
  await composerField(page).press('Enter');
  await expectNoted(page, ['boat: The ferry', 'food: Buns', 'note: Bring a kite']);
});

test('if the connection drops while answers are sent, they stay on the card, and arrive only once', async ({
  page,
  open,
  prepare,
}) => {
  const person = await open('/', { pace: 0 });
  await say(page, 'Make a poster');
  await press(page, 'Fine');
  // Fails many times, because browsers repeat a request by themselves if a kept-alive connection breaks.
  await prepare('POST', 'faults', { for: person.id, path: '/api/chat/harness/answer', cut: 0, times: 20 });
  await press(page, 'Use these choices');
  await expect(page.getByRole('alert')).toHaveText("Couldn't reach the server.");
  // Removes what is left of the 20 faults, or the second attempt could fail as well.
  await prepare('DELETE', `faults?for=${person.id}`);
  await press(page, 'Use these choices');
  // “Landscape” was never pressed; it is the answer that the card had selected by itself.
  await expectNoted(page, ['quality: Fine', 'shape: Landscape']);
});

test('if only the response is lost, the app doesn’t ask the same question again', async ({ page, open }) => {
  await open('/', { pace: 0 });
  await say(page, 'Make a poster');
  // `fetch` lets the request reach the server, and `abort` then withholds the response from the
  // page. The server has the answer although the page sees a failure.
  await page.route('**/api/chat/harness/answer', (route) => route.fetch().then(() => route.abort()));
  await press(page, 'Portrait', 'Use these choices');
  await expectNoted(page, ['quality: Standard', 'shape: Portrait']);
  await expect(button(page, 'Use these choices')).toBeHidden();
});

for (const [problem, fault] of Object.entries({
  refused: { status: 500 },
  'cut off': { cut: 0, times: 20 },
})) {
  test(`if the answer to a waiting question is ${problem}, it stays selected, and arrives only once`, async ({
    page,
    open,
    prepare,
  }) => {
    const person = await open('/', { pace: 0 });
    await say(page, 'What now?');
    await expect(page.getByText('Waiting for your answer')).toBeVisible();
    await expectTurnEnded(page);
    await press(page, 'Write to the crew');
    // The turn has ended by now, so the choice is sent as a new turn and not to the `answer` path,
    // which is why the fault is set on this path.
    await prepare('POST', 'faults', { for: person.id, method: 'POST', path: '/api/chat/harness', ...fault });
    await press(page, 'Start selected step');
    await expect(conversation(page).getByRole('alert')).toBeVisible();
    await expect(button(page, 'Write to the crew')).toHaveAttribute('aria-pressed', 'true');

    await prepare('DELETE', `faults?for=${person.id}`);
    await press(page, 'Start selected step');
    await expectNoted(page, ['next: Write to the crew']);
    // One message is “What now?” and the other is the choice. A third would mean that the failed
    // attempt had been stored too.
    expect(await readTable(page, person, 'messages?role=eq.user')).toHaveLength(2);
  });
}

test('suggested next steps are still there after a reload, but not after the user has declined them', async ({
  page,
  open,
  look,
}) => {
  await open('/', { pace: 0 });
  const chatId = await startChat(page, 'What now?');
  await expect(page.getByText('Waiting for your answer')).toBeVisible();
  await page.goto(`/chat/${chatId}`);
  await expect(button(page, 'Start selected step')).toBeDisabled();
  await look('next steps');
  await composerField(page).fill('A long text about something else');
  await press(page, 'Not now');
  await expect(page.getByText('Where next?')).toBeHidden();
  await expect(composerField(page)).toHaveValue('A long text about something else');
  await page.goto(`/chat/${chatId}`);
  // Waits for text that is sure to be there. Without it, the next check could pass on a page that
  // is still empty.
  await expect(page.getByText('The timetable is settled.')).toBeVisible();
  await expect(page.getByText('Where next?')).toBeHidden();
});

test('render settings are saved for later pictures, except for custom values', async ({
  page,
  open,
  look,
}) => {
  await open('/', { pace: 0 });
  await say(page, 'Make a poster');
  await press(page, 'Fine');
  await page.setViewportSize({ width: 360, height: 640 });
  // A ratio of 1 means that the whole button is in view on this small screen, not just its edge.
  await expect(button(page, 'Use these choices')).toBeInViewport({ ratio: 1 });
  // Searches within one question, because another one on the same card may offer a button with
  // this name.
  await page
    .getByRole('group', { name: 'Where will it hang?' })
    .getByRole('button', { name: 'Something else…' })
    .click();
  await field(page, 'Your answer').fill('Round');
  await expect(page.getByText('quality: high · aspectRatio: custom — not saved')).toBeVisible();

  const saved = page.waitForRequest(
    (request) => request.method() === 'PATCH' && request.url().endsWith('/user/profile'),
  );
  await press(page, 'Save render settings for future images');
  // “Fine” is saved as `high`. The custom shape “Round” must be missing, so the comparison is with
  // the whole object.
  expect((await saved).postDataJSON().harness_bench.mediaSettings).toEqual({ image: { quality: 'high' } });
  await expect(page.getByRole('alert')).toHaveText(/^Saved quality/);
  await look('settings');
  await press(page, 'Draft');
  await expect(page.getByRole('alert')).toBeHidden();
});

test('a user takes a quiz, and then practises the questions they had wrong', async ({ page, open, look }) => {
  await open('/', { pace: 0 });
  await page.setViewportSize({ width: 360, height: 640 });
  await say(page, 'A quiz, please');
  await expect(button(page, 'Check answer')).toBeDisabled();
  // The pattern fixes only the end of the name, so something may stand before the answer itself.
  await press(page, 'Show a hint', /Right$/);
  await expect(page.getByText('Both words have four letters.')).toBeVisible();
  await press(page, 'Check answer');
  await expect(page.getByRole('alert')).toHaveText(/Not quite — here’s why\s*Answer: Left/);
  await expect(button(page, /Left$/)).toBeDisabled();
  await expect(button(page, 'Next question')).toBeInViewport({ ratio: 1 });
  await look('checked');
  await expectAccessible(page);

  // These five are right and the first answer was wrong, which gives the 5 of 6 below.
  for (const answer of [/Green/, /Speed/, /At the back/, /At full and new moon/, /The motor boat/]) {
    await press(page, 'Next question', answer, 'Check answer');
  }
  await expect(page.getByText('Batch 2 of 2')).toBeVisible();
  await press(page, 'See results', 'Review missed answers');
  await expect(page.getByText(/^Your answer:/)).toHaveText(['Your answer: Right']);
  await look('results');

  // Answering the missed question correctly now doesn't change the score of the quiz, which is
  // still “5 / 6” afterwards.
  await press(page, 'Practice missed questions', /Left$/, 'Check answer', 'See results');
  await expect(page.getByText('You got them all. Nicely done.')).toBeVisible();
  await press(page, 'Finish quiz');
  await expect(page.getByText('5 / 6')).toBeVisible();
  await press(page, 'Finish quiz');
  await expect(page.getByText(/You had 5 of 6 right in all/)).toBeVisible();
});

test('a test shows no results before its end, and can be ended early', async ({ page, open }) => {
  await open('/', { pace: 0 });
  await say(page, 'The exam, please');
  await expect(page.getByText('Test · 3 questions')).toBeVisible();
  await expect(button(page, 'Show a hint')).toBeHidden();
  // Goes back to replace “Right” with “Left”, then ends at the second question without answering
  // it. The result of 1 in 3 shows that the later answer counts.
  await press(page, /Right$/, 'Next question', 'Back', /Left$/, 'Next question', 'End quiz');
  await expect(page.getByText(/You had 1 of 3 right before you went ashore/)).toBeVisible();
});

test('a user dictates an answer, and chooses a picture from the chat', async ({ page, open, look }) => {
  await open('/', { pace: 0 });
  // The picture has to be in the chat before the questions come, or there would be nothing to
  // choose in the last step.
  await attach(page, 'Photo library', 'local-service/assistant/files/harbour-at-dusk.jpg');
  await say(page, 'An outing, please');
  await expect(page.getByText('Step 1 of 6')).toBeVisible();
  await page.setViewportSize({ width: 360, height: 640 });
  await expect(button(page, 'Next')).toBeInViewport({ ratio: 1 });

  await press(page, 'Something else…');
  await field(page, 'Your answer').fill('Well: ');
  await press(page, 'Record voice message');
  // The text so far is provisional: “we” has a small letter here and a capital one in the final
  // text. What was typed before the dictation must stay in front.
  await expect(field(page, 'Your answer')).toHaveValue(
    /^Well: Book the morning ferry to Skerry\. we are two/,
  );
  await look('dictating an answer');
  // The last words arrive while another question is open, and must be added to this answer.
  await press(page, 'Next', 'Back');
  await expect(field(page, 'Your answer')).toHaveValue(/We are two adults and a dog\.$/);
  // Cancelling the own answer brings back the ferry, and five times “Next” leads from step 1 to
  // step 6.
  await press(page, 'Cancel custom answer', 'Next', 'Next', 'Next', 'Next', 'Next');

  await page
    .getByRole('group', { name: /^Which picture/ })
    .getByRole('button')
    .click();
  await press(page, 'Review answers', 'Add a note', 'Record voice message');
  await expect(field(page, 'Additional instructions')).toHaveValue(/adults and$/);
  // Stops in the middle of the sentence. The words still to come must end up before “Thanks”,
  // which is typed straight away.
  await press(page, 'Stop recording');
  await page.keyboard.type(' Thanks');
  await press(page, 'Book the outing');
  await expectNoted(page, [
    'boat: The ferry',
    'food: Buns',
    'cover: harbour-at-dusk.jpg',
    'note: Book the morning ferry to Skerry. We are two adults and a dog. Thanks',
    'received harbour-at-dusk.jpg',
  ]);
});

test('a question of the assistant appears on the user’s other devices, too', async ({
  page,
  open,
  browser,
  baseURL,
}) => {
  const person = await open('/', { pace: 0 });
  const chatId = await startChat(page, 'Hello');
  await expectTurnEnded(page);
  // A page opened from `browser` has its own context, so it shares no storage with the first page,
  // just as a second device wouldn't.
  const laptop = await browser.newPage({ baseURL, reducedMotion: 'reduce' });
  await openAs(laptop, person, `/chat/${chatId}`);
  await expect(conversation(laptop)).toContainText('Hello');
  await say(page, 'Arrange an outing');
  await expect(page.getByText('Step 1 of 6')).toBeVisible();

  // The laptop has not been reloaded since the question was asked, and must show it after sending
  // a message of its own.
  await say(laptop, 'And bring tea');
  await expect(laptop.getByText('Step 1 of 6')).toBeVisible();
  await laptop.close();
});
