/*
 * These browser tests drive a chat through its page, from the first message through streamed
 * replies, long histories, queueing, stopping, retrying and editing. `open` starts the app, and
 * what it returns serves to reopen the newest chat or to read the stored tables, so that a test
 * can compare the page with what was saved. The wording of a message picks the reply: “Repeat:
 * ahoy” is answered with “ahoy”, and “2000 words at 30” with a long text that arrives bit by bit.
 * Scrolling is judged by the distances to both ends of the list. These are polled where the layout
 * is still changing, and read once where nothing may move any more.
 */
import type { Page } from '@playwright/test';
import { countDraws, takeDraws } from '../countDraws';
import { topButton } from '../support/button';
import { composerField, expectTurnEnded, say, send, sendButton, stopButton } from '../support/composer';
import { conversation, openNewestChat, readScroll, readTable, startChat } from '../support/conversation';
import { expect, openAs, test } from '../test';

const toStart = async (page: Page) => (await readScroll(page)).toStart;
const toEnd = async (page: Page) => (await readScroll(page)).toEnd;
/**
 * The match is exact, to tell a reply from the message that asked for it: “ahoy” doesn't find
 * “Repeat: ahoy”.
 */
const shown = (page: Page, text: string) => conversation(page).getByText(text, { exact: true });

/**
 * `message` counts the “Message actions” buttons from zero in page order. After a single question,
 * 0 is the question and 1 is its reply. The action is looked up inside the dialog, so a button of
 * the same name elsewhere on the page can't be hit.
 */
async function chooseAction(page: Page, message: number, action: string) {
  await page.getByRole('button', { name: 'Message actions' }).nth(message).click();
  await page.getByRole('dialog').getByRole('button', { name: action }).click();
}

test('a first message creates a chat with a title, and the reply suggests what to ask next', async ({
  page,
  open,
  look,
}) => {
  const person = await open();
  const chatId = await startChat(page, 'Explain the tides');
  await expect(page.getByText('back before lunch')).toBeVisible();
  const suggestion = page.getByRole('button', { name: 'Think about the two lighthouses' });
  await expect(suggestion).toBeVisible();
  await look('first reply');
  // The comparison covers the whole result, so a second chat created by the same message would
  // fail here too.
  expect(await readTable(page, person, 'chats?select=id,title,model_id')).toEqual([
    { id: chatId, title: 'Why there are two tides a day', model_id: expect.any(String) },
  ]);

  // Pressing the suggestion is enough to send it: nobody presses the send button, yet the next
  // reply arrives.
  await suggestion.click();
  await expect(composerField(page)).toBeFocused();
  await expect(page.getByText('believe that you counted')).toBeVisible({ timeout: 20_000 });

  await page.getByRole('button', { name: 'Create', exact: true }).click();
  await look('create menu');
  await page.getByRole('dialog').getByRole('button', { name: 'New chat' }).click();
  await expect(conversation(page)).toBeHidden();
  await expect(composerField(page)).toBeFocused();
});

test('a link opens a chat or fills the composer, but only once', async ({ page, open }) => {
  await open('/chat/new?initialPrompt=Repeat:%20ahoy&recipeMode=agent&meetingId=all&meetingTitle=All');
  await expect(composerField(page)).toHaveValue('Repeat: ahoy');
  // The prompt has left the address, so loading the page again can't fill the composer a second
  // time.
  await expect(page).toHaveURL('/');
  // When the window gets the focus, the button is disabled for a moment, unless the user has typed the text. It could
  // get the second click of a double click on another page.
  await expect(sendButton(page)).toBeEnabled();
  await page.evaluate(() => dispatchEvent(new Event('focus')));
  await expect(sendButton(page)).toBeDisabled();
  // Playwright waits until a button is enabled before it clicks, so this click goes through as
  // soon as the pause is over, and no fixed delay is needed.
  await sendButton(page).click();
  await expect(shown(page, 'ahoy')).toBeVisible();

  await page.goto('/?chatId=nonsense');
  await expect(page.getByText('This chat link isn’t valid.')).toHaveCount(1);
  await page.goto('/chat/nonsense');
  await page.getByRole('button', { name: 'Go home' }).click();
  await expect(composerField(page)).toBeVisible();
});

test('a long conversation opens at its end, and loading older messages doesn’t move the visible ones', async ({
  page,
  open,
  look,
}) => {
  await openNewestChat(page, await open('/', { history: { messages: 130 } }));
  // The end is reached with a tolerance of 2 pixels, because scroll positions can be fractions.
  await expect.poll(() => toEnd(page)).toBeLessThan(2);
  const loadMore = page.getByRole('button', { name: 'Load more' });
  // Wheel events go to whatever is under the pointer, so it has to be over the list before the
  // first turn of the wheel.
  await page.mouse.move(200, 400);

  for (const _page of ['second', 'third']) {
    // One turn of the wheel may stop short of the start while rows are still being drawn, so it is
    // repeated without a pause. The short timeout inside makes a failed attempt give way quickly
    // to the next one.
    await expect(async () => {
      await page.mouse.wheel(0, -3000);
      await expect(loadMore).toBeInViewport({ ratio: 1, timeout: 100 });
      expect(await toStart(page)).toBeLessThan(2);
    }).toPass({ intervals: [0] });
    await look('start of a page');
    // The handle keeps this very element, so its position can be compared before and after older
    // messages are inserted. If there was no element, the position is NaN, which fails the
    // comparisons below.
    const read = await page.evaluateHandle(() => document.elementFromPoint(150, 300));
    const topOf = () => read.evaluate((element) => element?.getBoundingClientRect().top ?? Number.NaN);
    const before = await topOf();

    await loadMore.click();
    // The distance to the start grows once older messages stand above. Measuring earlier would
    // compare the position with itself.
    await expect.poll(() => toStart(page)).toBeGreaterThan(400);
    expect(Math.abs((await topOf()) - before)).toBeLessThan(2);
    await page.mouse.wheel(0, -300);
    // Turning the wheel up by 300 moves the text down by 300, which shows that the list still
    // scrolls normally. A precision of -1 allows a difference of less than 5: from 250, the top
    // may end between 545 and 555.
    await expect.poll(topOf).toBeCloseTo(before + 300, -1);
  }

  await page.getByRole('button', { name: 'Scroll to bottom' }).click();
  await expect.poll(() => toEnd(page)).toBeLessThan(2);
  await expect(page.getByRole('button', { name: 'Scroll to bottom' })).toBeHidden();
});

test('visible messages don’t jump while those above are drawn for the first time', async ({ page, open }) => {
  await openNewestChat(page, await open('/', { history: { messages: 60 } }));
  await expect.poll(() => toEnd(page)).toBeLessThan(2);
  // The loop runs inside the page, so that it can measure after a fixed number of frames. Calls
  // from the test would arrive at irregular moments.
  const moves = await conversation(page).evaluate(async (list) => {
    const found: number[] = [];
    // Stopping at 300 leaves room for a full step of 200. Closer to the start, the last step would
    // be cut short and look like a jump.
    while (list.scrollTop > 300) {
      const read = document.elementFromPoint(150, 450);
      const topOf = () => Math.round(read?.getBoundingClientRect().top ?? Number.NaN);
      const before = topOf();
      list.scrollBy(0, -200);
      // Four frames give rows that are drawn for the first time the chance to get their real
      // height, and the list the chance to correct its position.
      for (let frame = 0; frame < 4; frame++) await new Promise(requestAnimationFrame);
      found.push(topOf() - before);
    }
    return found;
  });
  // More than 20 steps means that the list was scrolled by over 4000 pixels. Without this check, a
  // short list would pass with nothing measured.
  expect(moves.length).toBeGreaterThan(20);
  // Each step should move the text by 200. A move of 198 is tolerated, while 197 or 260 would be
  // listed in the failure.
  expect(moves.filter((move) => Math.abs(move - 200) > 2)).toEqual([]);
});

test('the list follows a reply, also while the user types, until they scroll up or select text', async ({
  page,
  open,
}) => {
  // Counting is set up before the app is opened, here as in the typing test below.
  await countDraws(page);
  await open();
  await say(page, 'Repeat: ahoy');
  await expect(shown(page, 'ahoy')).toBeVisible();

  // This reply takes longer than this test.
  await say(page, '20000 words at 100');
  // A distance above zero means that the conversation has outgrown the window, so from here on
  // there is something to follow.
  await expect.poll(() => toStart(page), { timeout: 20_000 }).toBeGreaterThan(0);
  await composerField(page).click();
  // The result is dropped: the call makes the next one report what was drawn from this point on.
  await takeDraws(page);
  const followedTo = await toStart(page);
  await expect.poll(() => toStart(page), { timeout: 20_000 }).toBeGreaterThan(followedTo + 300);
  await expect(composerField(page)).toBeFocused();
  // A new paragraph appears a moment before the list scrolls to it.
  await expect.poll(() => toEnd(page)).toBeLessThan(60);
  const draws = await takeDraws(page);
  // The chat holds two questions and two replies, but while one reply grows, the other messages
  // must not be drawn again.
  expect(draws.messages).toBe(1);
  expect(draws.most).toBeGreaterThan(2);

  await page.mouse.move(200, 400);
  await page.mouse.wheel(0, -100);
  // The user has scrolled up by just 100, so a distance above 400 can come only from text that was
  // added below while the list stayed where it was.
  await expect.poll(() => toEnd(page), { timeout: 20_000 }).toBeGreaterThan(400);

  await page.mouse.wheel(0, 5000);
  // Coming back to the end makes the list follow again, which the next step needs as its starting
  // point.
  await expect.poll(() => toEnd(page)).toBeLessThan(60);
  // While the user selects text, the list doesn't move it away from the mouse.
  await page.mouse.down();
  await expect.poll(() => toEnd(page), { timeout: 20_000 }).toBeGreaterThan(400);
  await page.mouse.up();
  // The reply would outlast the test, so it is stopped before the next message is sent.
  await stopButton(page).click();

  // The same if the reply ends before the mouse button is released.
  await say(page, '1000 words at 300');
  await expect(stopButton(page)).toBeVisible();
  await page.mouse.move(200, 400);
  await page.mouse.down();
  await expectTurnEnded(page);
  // The position is read while the button is still held, and must be exactly the same a second
  // after its release.
  const selectedAt = await toStart(page);
  await page.mouse.up();
  // By then, the list would have scrolled to what has appeared below the reply.
  await page.waitForTimeout(1000);
  expect(await toStart(page)).toBe(selectedAt);
});

test('when a reply ends, it moves only once, and its first sentence stays visible', async ({
  page,
  open,
}) => {
  await page.setViewportSize({ width: 375, height: 812 });
  await open();
  await say(page, 'Research the ferries to the islands');
  const beginning = conversation(page).getByText('all three islands in one day');
  await beginning.waitFor();
  // A recorder is started in the page and left running while the reply ends. It notes the top of
  // the first sentence in each frame, so that a jump lasting a single frame is found as well.
  await conversation(page).evaluate((list) => {
    const topOf = () => {
      // Elements come in document order, parents before children, so the last match is the
      // innermost one. The search is repeated for each reading, as the element may be replaced
      // while the reply is drawn.
      const strong = [...list.querySelectorAll('*')].findLast((part) =>
        part.textContent.startsWith('all three islands'),
      );
      return Math.round(strong?.getBoundingClientRect().top ?? Number.NaN);
    };
    const tops = [topOf()];
    const note = () => {
      tops.push(topOf());
      requestAnimationFrame(note);
    };
    note();
    // A position that the list corrects right after the layout was never painted.
    new ResizeObserver(() => tops.splice(-1, 1, topOf())).observe(list.firstElementChild as Element);
    // As a property of the window, the array can be read by the later calls that evaluate “tops”
    // as a plain expression.
    Object.assign(window, { tops });
  });
  // When the reply ends, its steps fold, and suggestions appear.
  await expectTurnEnded(page);
  await expect(page.getByRole('button', { name: 'Plan a day on the islands' })).toBeVisible();
  await expect.poll(() => page.evaluate('tops.at(-1)')).toBeLessThan(100);
  await expect(beginning).toBeInViewport({ ratio: 1 });
  const tops = await page.evaluate<number[]>('tops');
  // A larger value than in the frame before means that the text went down again. 300, 120, 121
  // passes, but 300, 120, 125 would list 125. The first entry has no predecessor and is compared
  // with itself.
  expect(tops.filter((top, frame) => top > (tops[frame - 1] ?? top) + 1)).toEqual([]);
});

test('a growing conversation stays at its end and draws only nearby messages, but all of them for a search or a copy', async ({
  page,
  open,
}) => {
  const person = await open('/', { pace: 0 });
  for (let turn = 1; turn <= 12; turn++) {
    await say(page, `Repeat: ${'wave after wave, '.repeat(30)}turn ${turn}`);
    // Two matches are expected, the question and its reply. Waiting for both keeps the turns in
    // order.
    await expect(conversation(page).getByText(`turn ${turn}`)).toHaveCount(2);
  }
  await expect.poll(() => toEnd(page)).toBeLessThan(2);
  // The early messages are not just out of view but absent from the page.
  await expect(conversation(page).getByText(/turn 2$/)).toHaveCount(0);

  await page.keyboard.press('ControlOrMeta+F');
  // The shortcut of the browser's search makes the list draw everything, since the browser finds
  // only what is in the page: 12 turns with 2 messages each give 24.
  await expect(conversation(page).getByText(/turn \d+$/)).toHaveCount(24);

  // Opening the chat anew brings back a list that draws only what is nearby, so the next step
  // doesn't profit from the search.
  await openNewestChat(page, person);
  await expect(conversation(page).getByText(/turn 12$/)).toHaveCount(2);
  // The row where the user has begun to select stays while they scroll to the other end.
  await conversation(page)
    .getByText(/turn 12$/)
    .last()
    .click();
  // Rows drawn on the way can change the height and move the start away, so scrolling is repeated
  // until the first turn is there. The `$` in the pattern keeps turns 10 to 12 from counting as
  // turn 1.
  await expect(async () => {
    await conversation(page).evaluate((list) => list.scrollTo(0, 0));
    await expect(conversation(page).getByText(/turn 1$/)).toHaveCount(2, { timeout: 1000 });
  }).toPass();
  await expect(conversation(page).getByText(/turn 12$/)).toHaveCount(2);

  await openNewestChat(page, person);
  await expect(conversation(page).getByText(/turn 12$/)).toHaveCount(2);
  // The click puts the user into the conversation, so that the shortcut selects its messages and
  // not the text of the composer.
  await conversation(page).click({ position: { x: 20, y: 200 } });
  await page.keyboard.press('ControlOrMeta+A');
  const selected = await page.evaluate(() => String(getSelection()));
  // Messages 0 and 1 give “turn 1”, and messages 22 and 23 give “turn 12”. Comparing the whole
  // array also proves the order, and that no message is missing or selected twice.
  const turns = Array.from({ length: 24 }, (_, message) => `turn ${Math.floor(message / 2) + 1}`);
  expect(selected.match(/turn \d+/g)).toEqual(turns);
});

test('typing draws no message', async ({ page, open }) => {
  await countDraws(page);
  await open();
  await say(page, 'Explain the tides');
  // The suggestions come after the reply. Waiting for them keeps their drawing out of the count
  // that starts below.
  await expect(page.getByRole('button', { name: 'Think about the two lighthouses' })).toBeVisible({
    timeout: 20_000,
  });
  await takeDraws(page);
  // The keys are pressed one by one, because `fill` would change the text just once and hide a
  // draw for each key.
  await composerField(page).pressSequentially('What about low tide?');
  expect((await takeDraws(page)).messages).toBe(0);
});

test('stopping a reply keeps its text, and returns a queued follow-up to the composer', async ({
  page,
  open,
}) => {
  const person = await open();
  await say(page, '2000 words at 30');
  // The reply has to show some text before it is stopped, or there would be nothing to keep.
  await expect(page.getByText('January')).toBeVisible();
  await send(page, 'And the gulls?');
  await expect(shown(page, 'Queued')).toBeVisible();

  await stopButton(page).click();
  await expect(composerField(page)).toHaveValue('And the gulls?');
  await expect(shown(page, 'And the gulls?')).toBeHidden();
  // The unfinished reply is stored as well, and the queued message got no reply of its own.
  await expect.poll(() => readTable(page, person, 'messages?role=eq.assistant')).toHaveLength(1);
  await expect(page.getByText('January')).toBeVisible();

  await say(page, 'Repeat: ready again');
  await expect(shown(page, 'ready again')).toBeVisible();
});

test('a queued follow-up doesn’t take the reader away from the reply when it is sent', async ({
  page,
  open,
}) => {
  const person = await open();
  await say(page, '600 words at 150');
  await expect.poll(() => toStart(page)).toBeGreaterThan(0);
  await send(page, 'Repeat: and the gulls');
  await expect(shown(page, 'Queued')).toBeVisible();
  await page.mouse.move(200, 400);
  // A line that arrives at the same moment can stop the scrolling just before the start.
  await expect(async () => {
    await page.mouse.wheel(0, -5000);
    await expect.poll(() => toStart(page), { timeout: 1000 }).toBe(0);
  }).toPass();

  // Two stored replies mean that the queued message has been sent and answered. Checking the
  // position earlier would prove nothing.
  await expect.poll(() => readTable(page, person, 'messages?role=eq.assistant')).toHaveLength(2);
  await expectTurnEnded(page);
  expect(await toStart(page)).toBe(0);
});

test('messages that were removed by retrying, regenerating or editing don’t reappear', async ({
  page,
  open,
  look,
}) => {
  const person = await open();
  const chatId = await startChat(page, 'Show me an error');
  await page.getByRole('button', { name: 'OK' }).click();
  await page.getByRole('button', { name: 'Tap to retry' }).click();
  await expect(composerField(page)).toHaveValue('Show me an error');
  await expect(composerField(page)).toBeFocused();

  await say(page, 'Repeat: first');
  await expect(shown(page, 'first')).toBeVisible();
  await expectTurnEnded(page);
  await page.getByRole('button', { name: 'Message actions' }).last().click();
  await look('message actions');
  await page.getByRole('button', { name: 'Regenerate' }).click();
  await expect(shown(page, 'Repeat: first')).toHaveCount(2);
  await expectTurnEnded(page);
  // The regenerated reply has taken the place of the old one. If both were kept, there would be
  // two.
  await expect(shown(page, 'first')).toHaveCount(1);

  await chooseAction(page, 1, 'Edit and resend');
  await expect(composerField(page)).toHaveValue('Repeat: first');
  await expect(composerField(page)).toBeFocused();
  await say(page, 'Repeat: second');
  await expect(shown(page, 'second')).toBeVisible();
  await expectTurnEnded(page);

  // After a message from another device, the list shows what the service has stored.
  const other = await page.context().browser()?.newPage({ baseURL: process.env.MARROWTIDE_ORIGIN });
  if (!other) throw new Error('There is no second device.');
  await openAs(other, person, `/chat/${chatId}`);
  await say(other, 'Repeat: from elsewhere');
  await expect(shown(page, 'from elsewhere')).toBeVisible();
  await expect(shown(page, 'Repeat: from elsewhere')).toHaveCount(1);
  // Both the failed attempt and the messages replaced by the edit must be gone, also after the
  // list was loaded again.
  await expect(conversation(page).getByText(/first|overloaded/)).toHaveCount(0);
  // This page doesn't come from the test's own context, so the test closes it itself.
  await other.close();
});

test('on a small phone, the model’s name is shortened, and “Share code” copies if the browser can’t share', async ({
  page,
  open,
}) => {
  await page.setViewportSize({ width: 390, height: 844 });
  // Stored messages pass through here on their way to the app, and get a model name too long for a
  // narrow screen. The route is set before the app opens, so that the first load is changed too.
  await page.route('**/rest/v1/messages*', async (route) => {
    const response = await route.fetch();
    await route.fulfill({
      response,
      body: (await response.text()).replaceAll('swift-3', 'swift-and-sure-3'),
    });
  });
  const reply = 'So:\n\n```js\nconst tide = "high";\n```';
  await openNewestChat(page, await open('/', { history: { reply } }));
  const actions = await page.getByRole('button', { name: 'Message actions' }).last().boundingBox();
  const time = conversation(page)
    .getByText(/^\d+:\d\d( [AP]M)?$/)
    .last();
  // The time must stay in the same row as the button: a difference of 20 pixels or more would mean
  // that the long name has pushed one of them to another line.
  expect(Math.abs(((await time.boundingBox())?.y ?? 0) - (actions?.y ?? 0))).toBeLessThan(20);
  // A text that is cut off is wider than its box. Zero shows that the time is complete, and that
  // the name is what gives way.
  expect(await time.evaluate((element) => element.scrollWidth - element.clientWidth)).toBe(0);

  await page.getByRole('button', { name: 'Share code' }).click();
  await expect(conversation(page).getByRole('button', { name: 'Copied' })).toBeVisible();
});

test('a screen reader announces the tables and lists of a reply, and the text of a dialog', async ({
  page,
  open,
}) => {
  await open('/?chatId=nonsense');
  await expect(page.getByRole('dialog')).toHaveAccessibleDescription('This chat link isn’t valid.');
  await topButton(page, 'OK').click();
  await say(page, 'Repeat: \n| Boat | Leaves |\n|---|---|\n| Tern | 08:10 |\n\n- ropes\n- lamps');
  await expectTurnEnded(page);
  const reply = conversation(page).getByRole('table').last();
  await expect(reply.getByRole('columnheader')).toHaveText(['Boat', 'Leaves']);
  await expect(reply.getByRole('row').last().getByRole('cell')).toHaveText(['Tern', '08:10']);
  await expect(conversation(page).getByRole('listitem').last()).toContainText('lamps');
});

test('a wide table in Arabic begins at its right end, where the first column is', async ({ page, open }) => {
  const row = (cells: string[]) => `| ${cells.join(' | ')} |`;
  const titles = ['المدينة', 'البلد', 'عدد السكان بالملايين', 'أقرب ميناء للسفن الكبيرة', 'ملاحظات أخرى'];
  // The titles serve as the heading and, after the separator, again as the single row below it.
  const reply = [titles, titles.map(() => '---'), titles].map(row).join('\n');
  await openNewestChat(page, await open('/', { history: { reply } }));
  await expect(page.getByRole('columnheader').first()).toBeInViewport({ ratio: 1 });
  // The last column being out of view proves that the table is wider than the screen. One that
  // fits would pass the check above whichever end it begins at.
  await expect(page.getByRole('columnheader').last()).not.toBeInViewport();
});

test('a reply can be reported', async ({ page, open }) => {
  await open();
  await say(page, 'Repeat: nonsense');
  await expect(shown(page, 'nonsense')).toBeVisible();
  await expectTurnEnded(page);
  await chooseAction(page, 1, 'Report content');
  await page.getByRole('button', { name: 'Inaccurate information' }).click();
  await expect(page.getByText('Report sent')).toBeVisible();
});
