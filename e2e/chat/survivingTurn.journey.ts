/*
 * Plays chat turns that get interrupted by a dropped connection, a reload, a hidden page, an
 * offline browser or a refusing service, and checks that questions and replies are neither lost
 * nor doubled. The usual path is to open a person, arrange a fault or cut the network, send
 * through the composer helpers, and then compare the screen with the rows of the messages table.
 * Faults must be registered before the request they are meant to hit. Waits for a request are
 * likewise begun before the action that causes it, because a wait that starts later would miss it.
 */
import type { Page } from '@playwright/test';
import { button } from '../support/button';
import {
  attach,
  composerField,
  expectTurnEnded,
  say,
  send,
  sendButton,
  stopButton,
} from '../support/composer';
import { conversation, openNewestChat, readTable, startChat } from '../support/conversation';
import { goByDrawer } from '../support/drawer';
import { setVisibility } from '../support/setVisibility';
import { untilNotRequested } from '../support/untilNotRequested';
import { expect, type Person, test } from '../test';

/**
 * Sent as the user's question. expectStoredReply expects at least 900 words in the answer, so the
 * two numbers must change together.
 */
const LONG_REPLY = '900 words at 100';
/**
 * The tests below look for the bare name boats.csv, on the screen and in the stored attachment.
 */
const BOATS = 'local-service/assistant/files/boats.csv';

/**
 * Makes drawn and stored text comparable: line breaks differ between the two, and the # of a
 * Markdown heading isn't drawn. A stored "# May 1" and a drawn "May 1" both become "May1".
 */
const withoutSpaces = (text: string) => text.replace(/\s|#/g, '');

async function expectQuestion(page: Page) {
  // Retries: distant rows aren't drawn, and the list may still be following the reply to its end.
  await expect(async () => {
    // Scrolls again in each attempt, because a list that follows a growing reply would pull the
    // view back down.
    await conversation(page).evaluate((list) => list.scroll({ top: 0 }));
    // The short timeout ends a futile attempt quickly, so that the list is scrolled again. The
    // text is matched as a part, so the longer question of the reload test is found too.
    await expect(conversation(page).getByText(LONG_REPLY)).toBeVisible({ timeout: 1000 });
  }).toPass({ timeout: 30_000 });
}

/** Expects that the screen shows the stored reply completely and only once, below its question. */
async function expectStoredReply(page: Page, person: Person) {
  // The table is read just once below, so the turn must be over first, or the row could be absent
  // or incomplete.
  await expectTurnEnded(page);
  const replies = await readTable<{ content: string }>(page, person, 'messages?role=eq.assistant');
  expect(replies).toHaveLength(1);
  const stored = replies[0]?.content ?? '';
  // Stops a shortened reply from passing merely because screen and table agree. It also rules out
  // an empty text, at which the split below would cut the screen into single characters.
  expect(stored.split(/\s+/).length).toBeGreaterThanOrEqual(900);

  await expectQuestion(page);
  // Cuts the screen's text wherever the stored reply occurs. Shown once, it leaves the question
  // before it and the rest after it. Shown twice, as in Q R R T, it leaves Q, an empty piece and
  // T, so that T ends up in "more".
  const [before = '', after = '', ...more] = withoutSpaces(await conversation(page).innerText()).split(
    withoutSpaces(stored),
  );
  expect(more).toEqual([]);
  expect(before).toContain(withoutSpaces(LONG_REPLY));
  // The rest is the name, the times and the suggestions.
  expect(before.length + after.length).toBeLessThan(200);
}

/**
 * Must be called before the action that breaks the connection, and awaited after it. The pattern
 * needs one more path segment after "stream", so the request that starts a turn doesn't match.
 */
const rejoining = (page: Page) => page.waitForRequest('**/api/chat/harness/stream/*');

test('the complete reply appears after the connection has dropped', async ({ page, open, prepare }) => {
  const person = await open();
  await prepare('POST', 'faults', { for: person.id, method: 'POST', path: '/api/chat/harness', cut: 2500 });
  const rejoined = rejoining(page);
  await say(page, LONG_REPLY);
  // Without this wait, the test would also pass if the reply had arrived over an uncut first
  // connection.
  await rejoined;
  await expectStoredReply(page, person);
});

test('the complete reply appears after the page was reloaded', async ({ page, open }) => {
  const person = await open();
  // Waiting for an approval keeps the run alive until a slow page has loaded.
  await say(page, `${LONG_REPLY}, then wait`);
  // Part of the reply is on the screen, so the reload falls into the middle of the turn.
  await expect(page.getByText('January')).toBeVisible();

  const rejoined = rejoining(page);
  await page.reload();
  await rejoined;
  // The turn must still be running after the reload; otherwise the test would just see a finished
  // reply loaded from storage.
  await expect(stopButton(page)).toBeVisible();
  const goAhead = page.getByRole('button', { name: 'Send it' });
  await goAhead.waitFor({ timeout: 20_000 });
  await expectQuestion(page);
  // expectQuestion has left the list at its top, where a button below the long reply may not be
  // drawn.
  await conversation(page).evaluate((list) => list.scroll({ top: list.scrollHeight }));
  await goAhead.click();
  await expectStoredReply(page, person);
});

test('the complete reply appears after the app has lost its connection in the background', async ({
  page,
  open,
  prepare,
  look,
}) => {
  const person = await open();
  await prepare('POST', 'faults', { for: person.id, method: 'POST', path: '/api/chat/harness', cut: 3000 });
  // The test on the end of the address leaves out the requests that rejoin a stream, which
  // continue after "harness".
  const lost = page.waitForEvent('requestfailed', (request) => request.url().endsWith('/api/chat/harness'));
  // Hides the page at the moment the message is about to leave, so it is already in the background
  // when the connection is cut.
  await page.route('**/api/chat/harness', async (route) => {
    await setVisibility(page, 'hidden');
    await route.continue();
  });
  await say(page, LONG_REPLY);
  await lost;
  // What had arrived before the cut must stay on the screen, together with the notice.
  await expect(page.getByText('January')).toBeVisible();
  await expect(page.getByText('Waiting for a connection…')).toBeVisible();
  await look('cut off');

  // Begun after the loss, so an attempt made while the page was hidden wouldn't count. It has to
  // be the return to the foreground that makes the app rejoin.
  const rejoined = rejoining(page);
  await setVisibility(page, 'visible');
  await rejoined;
  await expectStoredReply(page, person);
});

test('a message that is written offline is sent once, as soon as there is a connection', async ({
  page,
  open,
  context,
  look,
}) => {
  const person = await open();
  await say(page, 'Repeat: ashore');
  // Exact, because the question "Repeat: ashore" contains the word as well. Only the reply
  // consists of nothing else.
  await expect(page.getByText('ashore', { exact: true })).toBeVisible();
  // Going offline earlier would interrupt this first turn instead of holding back the next
  // message.
  await expectTurnEnded(page);
  await context.setOffline(true);
  await say(page, 'Repeat: at sea');
  await expect(page.getByText('Waiting for a connection…')).toBeVisible();
  await expect(page.getByText('You’re offline')).toBeVisible({ timeout: 10_000 });
  await look('offline');

  await context.setOffline(false);
  await expect(page.getByText('at sea', { exact: true })).toBeVisible({ timeout: 25_000 });
  // The reply on the screen proves that the message was sent; the number of rows proves that it
  // wasn't sent twice.
  expect(await readTable(page, person, 'messages?content=eq.Repeat: at sea')).toHaveLength(1);

  // A second page of the same context shares its storage and its offline state. It is closed with
  // its message still unsent, so the first page has to find and send that message.
  const other = await context.newPage();
  await openNewestChat(other, person);
  await context.setOffline(true);
  await say(other, 'Repeat: cut off');
  await expect(other.getByText('Waiting for a connection…')).toBeVisible();
  await other.close();
  await context.setOffline(false);
  await page.goto('/');
  // Polled, because the app sends the message in its own time after loading, and nothing on this
  // page marks the moment.
  const sent = () => readTable(page, person, 'messages?content=eq.Repeat: cut off');
  await expect.poll(sent, { timeout: 25_000 }).toHaveLength(1);
});

test('a message that wasn’t sent hours ago is only sent if the user wants it', async ({
  page,
  open,
  context,
}) => {
  const person = await open();
  await say(page, 'Repeat: ashore');
  await expect(page.getByText('ashore', { exact: true })).toBeVisible();
  await expectTurnEnded(page);
  await context.setOffline(true);
  await say(page, 'Repeat: order a taxi for six');
  await expect(page.getByText('Waiting for a connection…')).toBeVisible();
  // Leaves the app before the connection returns, so that it can't send the message right away.
  await page.goto('about:blank');
  await context.setOffline(false);
  // Puts the page's clock 4 × 3,600,000 ms, or four hours, ahead. This has to happen before the
  // app is loaded again, so that it sees the message as old from the start.
  await page.clock.install({ time: Date.now() + 4 * 3_600_000 });
  await page.goto('/');
  await expect(page.getByRole('dialog')).toContainText('order a taxi for six', { timeout: 15_000 });
  expect(await readTable(page, person, 'messages?content=eq.Repeat: order a taxi for six')).toEqual([]);
  // Opening the chat doesn't send the message either: it waits there behind a retry button.
  await button(page, 'Open').click();
  await expect(button(page, 'Tap to retry')).toBeVisible();
});

test('if a chat’s older messages fail to load, the chat says so, and new ones can be sent', async ({
  page,
  open,
  prepare,
  look,
}) => {
  const person = await open('/', { pace: 0, history: { texts: ['Ahoy', 'Who is there?'] } });
  const [chat] = await readTable<{ id: string }>(page, person, 'chats?select=id');
  const path = `/backend/${person.region}/rest/v1/messages`;
  // The high number keeps the fault in force through the app's own repeated attempts, until it is
  // deleted below.
  await prepare('POST', 'faults', { for: person.id, path, status: 500, times: 1000 });
  await page.goto(`/?chatId=${chat?.id}`);
  await expect(button(page, 'Tap to retry')).toBeVisible();
  await say(page, 'Repeat: only me');
  await expect(page.getByText('only me', { exact: true })).toBeVisible();
  await expectTurnEnded(page);
  await expect(page.getByText('Something went wrong. Please try again.')).toBeVisible();
  await look('without its past');
  // If the app were still trying by itself when the fault is removed, it could load the messages
  // first, and the retry button might be gone before the click.
  await untilNotRequested(page, path);
  await prepare('DELETE', `faults?for=${person.id}`);
  await button(page, 'Tap to retry').click();
  await expect(page.getByText('Who is there?')).toBeVisible();
  await expect(page.getByText('Something went wrong. Please try again.')).toBeHidden();
});

test('if the service refuses a first message, it is in the composer after a reload, with its file', async ({
  page,
  open,
  prepare,
  look,
}) => {
  const person = await open();
  await prepare('POST', 'faults', {
    for: person.id,
    method: 'POST',
    path: '/api/chat/harness',
    status: 503,
  });
  await attach(page, 'Document', BOATS);
  await send(page, 'Repeat: all aboard');
  await expect(button(page, 'Tap to retry')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await look('unsent');

  await page.reload();
  await expect(composerField(page)).toHaveValue('Repeat: all aboard');
  await expect(page.getByText('boats.csv')).toBeVisible();
  await sendButton(page).click();
  await expect(page.getByText('all aboard', { exact: true })).toBeVisible();
  // Takes the first user message apart from any others, so that one comparison checks both the
  // file's name and that the refused attempt left no second row.
  const [asked, ...others] = await readTable<{ attachments: { name: string }[] }>(
    page,
    person,
    'messages?role=eq.user',
  );
  expect([asked?.attachments[0]?.name, others]).toEqual(['boats.csv', []]);
});

test('an unsent message that returns late doesn’t replace what the user is typing', async ({
  page,
  open,
  prepare,
}) => {
  const person = await open();
  const fault = { for: person.id, path: '/api/chat/harness' };
  await prepare('POST', 'faults', { ...fault, method: 'POST', status: 503 });
  await send(page, 'Repeat: all aboard');
  await page.getByRole('button', { name: 'OK' }).click();

  // Slows down reading the messages, which gives the user time to type before the unsent message
  // can return.
  await prepare('POST', 'faults', {
    for: person.id,
    path: `/backend/${person.region}/rest/v1/messages`,
    delay: 3000,
    times: 9,
  });
  await page.reload();
  await composerField(page).pressSequentially('Repeat: who is there?');
  // Longer than the delay of 3000 ms, so a late message would have had time to overwrite the
  // field.
  await page.waitForTimeout(5000);
  await expect(composerField(page)).toHaveValue('Repeat: who is there?');
  await sendButton(page).click();
  await expect(page.getByText('who is there?', { exact: true })).toBeVisible();
  // The message that was held back isn't lost: it appears once the composer is free in a new chat.
  await goByDrawer(page, 'Start new chat');
  await expect(composerField(page)).toHaveValue('Repeat: all aboard');
});

/** Opens an address while a sent file is being uploaded. */
async function reloadDuringUpload(page: Page, address: string) {
  await attach(page, 'Document', BOATS);
  const upload = page.waitForRequest('**/api/attachments/**');
  await send(page, 'Repeat: all aboard');
  await upload;
  // Waits until the device has stored its own copy of the file.
  await page.waitForTimeout(1000);
  // The app may ask whether to leave during an upload, and the navigation can't go on until that
  // is answered. The handler therefore has to be there before goto.
  page.once('dialog', (question) => question.accept());
  await page.goto(address);
}

test('a message isn’t lost if the page is reloaded while its file is uploaded', async ({
  page,
  open,
  prepare,
}) => {
  const person = await open('/', { pace: 0 });
  const chatId = await startChat(page, 'Repeat: one');
  await expectTurnEnded(page);
  // Several, because Firefox aborts the first upload early, and the app tries again.
  await prepare('POST', 'faults', { for: person.id, path: '/api/attachments', delay: 20_000, times: 4 });
  // A message of an existing chat is shown in that chat.
  await reloadDuringUpload(page, `/chat/${chatId}`);
  await expect(button(page, 'Tap to retry')).toBeVisible();
  await expect(conversation(page).getByText('boats.csv')).toBeVisible();
  // The composer starts out empty, so the check below would pass at once. The pause gives a
  // wrongly returned text time to show up.
  await page.waitForTimeout(1000);
  await expect(composerField(page)).toHaveValue('');

  // A message without a chat returns to the composer.
  await goByDrawer(page, 'Start new chat');
  await reloadDuringUpload(page, '/');
  await expect(page.getByText('boats.csv')).toBeVisible();
  await expect(composerField(page)).toHaveValue('Repeat: all aboard');
});
