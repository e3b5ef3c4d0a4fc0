/*
 * Holds live voice calls against two simulated engines and checks both ends of each call. A test
 * opens the app as a new user of one engine, starts a call, and then steers it from outside with
 * commands for that user, such as words to hear or a fault in the connection. What the call does
 * is read from the captions on the page, from the engine's list of sessions and, where saving
 * matters, from the stored messages. Hooks watch the microphone's tracks from before the app loads
 * and require that none is live at the end.
 */
import type { Page } from '@playwright/test';
import { button, topButton } from '../support/button';
import { send } from '../support/composer';
import { conversation, readTable } from '../support/conversation';
import { goByDrawer } from '../support/drawer';
import { followLink } from '../support/followLink';
import {
  chooseCallOption,
  chooseCaptions,
  endCall,
  expectConnected,
  MICROPHONE_MUTED,
  MICROPHONE_ON,
  startCall,
  typeIntoCall,
} from '../support/liveCall';
import { openPublishedRecipe } from '../support/recipes';
import { expectReloadAsks } from '../support/reload';
import { setVisibility } from '../support/setVisibility';
import { SPEECH_CYCLE_MS, speakingMicrophone } from '../support/speakingMicrophone';
import { expectNoLiveTrack, refuseMicrophone, watchTracks } from '../support/tracks';
import { expect, needsFairWeather, type Person, test } from '../test';

/**
 * One connection as the engine saw it. A resumed connection is a new entry, so the tests find the
 * first at index 0 and the resumed one at index 1.
 */
type Session = { isEnded: boolean; isResumed?: boolean; sounds: number; frames?: number; notes: string[] };

/** The simulated service hears only the words that the test gives it, and only while the microphone sends sound. */
const simulatedService = (engine: 'gemini-live' | 'gpt-live') => ({
  engine,
  silentUser: { liveVoice: engine, callHears: [], pace: 0 },
  // The check makes a refused command fail here, and not later as a caption that never appears.
  command: async (page: Page, { id }: Person, order: object) =>
    expect(await page.request.post(`/local/${engine}`, { data: { for: id, ...order } })).toBeOK(),
  // Returns the state of this moment without waiting, so callers poll it for anything that takes
  // time.
  sessionsOf: async (page: Page, { id }: Person): Promise<Session[]> =>
    (await page.request.get(`/local/${engine}?for=${id}`)).json(),
});

/**
 * These two differ only in the engine's name, which is at once the user's setting and the address
 * of the commands.
 */
const gemini = simulatedService('gemini-live');
const gpt = simulatedService('gpt-live');

/** Only an interruption can end this story during the test. */
const STORY = 'A story, 999 words.';

/**
 * The same words can be on the page more than once, for which Playwright would refuse a single
 * locator, so the last one counts. The long timeout leaves time to connect and to speak.
 */
const expectCaption = (page: Page, text: string | RegExp) =>
  expect(page.getByText(text).last()).toBeVisible({ timeout: 45_000 });

test.use(speakingMicrophone);
// Both run before a test calls `open`, so they are already in place when the app loads.
test.beforeEach(async ({ page }) => {
  await watchTracks(page);
  await chooseCaptions(page, 'full');
});
// The page is still open here, since Playwright runs hooks before it tears down the fixtures. A
// test that leaves its call or a recording running therefore fails.
test.afterEach(({ page }) => expectNoLiveTrack(page));

// Each title begins with the engine, because Playwright doesn't accept two tests of the same title
// in one file.
for (const { engine, silentUser, command, sessionsOf } of [gemini, gpt]) {
  test(`${engine}: a call has captions, can be interrupted, accepts typed text, and is saved in its chat`, async ({
    page,
    open,
    look,
  }) => {
    // Comes after the spread, so it replaces the empty `callHears` of `silentUser`. The call then
    // hears its first words without a command.
    const person = await open('/', { ...silentUser, callHears: [STORY] });
    await startCall(page);
    await expectCaption(page, STORY);
    await expectCaption(page, /Once upon a time/);
    await look('speaking');
    await expectReloadAsks(page);

    const orb = button(page, /is speaking\. Tap to interrupt$/);
    if (engine === 'gemini-live') await orb.click();
    else {
      // With this engine, the orb's name depends on the sound's volume, and could change before a real click.
      await orb.dispatchEvent('click');
      // The note proves that the interruption has reached the engine before the next words are
      // sent.
      await expect
        .poll(async () => (await sessionsOf(page, person))[0]?.notes)
        .toContain('Stop speaking and listen.');
    }
    await command(page, person, { hears: 'Not that one.' });
    await expectCaption(page, 'You said: Not that one.');
    // GPT-Live must store typed text only once, even if the response is lost.
    const lostAnswer = { for: person.id, path: '/api/gpt-live/context', loseAnswer: true };
    await page.request.post('/local/faults', { data: lostAnswer });
    await typeIntoCall(page, 'Hello');
    await expectCaption(page, /What shall we do today\?/);
    await endCall(page);

    // Ordered by time, because the comparison below is with a list in which the order counts.
    const stored = () =>
      readTable<{ content: string }>(page, person, 'messages?select=content&order=created_at');
    // Polls because messages may still be saved after the call has ended. The pattern rejects a
    // story that got as far as “The end”, so it also proves the interruption. An extra row fails
    // too: if “Hello” were stored twice, the list would have seven entries, not six.
    await expect
      .poll(async () => (await stored()).map(({ content }) => content))
      .toEqual([
        STORY,
        expect.stringMatching(/^Once upon a time(?!.*The end)/),
        'Not that one.',
        'You said: Not that one.',
        'Hello',
        'Hello, this is Marin. What shall we do today?',
      ]);
    // A reply that the chat kept from the call and also loaded from the stored messages would
    // count as 2.
    await expect(conversation(page).getByText('You said: Not that one.')).toHaveCount(1);
    // `toMatchObject` also compares the length of a list, so this requires exactly one session,
    // and that it has ended.
    await expect.poll(() => sessionsOf(page, person)).toMatchObject([{ isEnded: true }]);
    await look('saved');
  });

  test(`${engine}: a task is started and approved by voice`, async ({ page, open, look }) => {
    needsFairWeather('the user has to restart a call that could not begin');
    const person = await open('/', { ...silentUser, callHears: ['Send an invitation to the crew.'] });
    // So slow that the assistant has already spoken when the task reaches the chat.
    const slowLine = { for: person.id, method: 'POST', path: '/api/chat/harness', delay: 3000 };
    // Has to be set before the call starts, because the call hears the order without any further
    // command.
    await page.request.post('/local/faults', { data: slowLine });
    await button(page, 'Live voice').click();
    // The task opens its chat, and the call continues in a bar there.
    await expect(button(page, 'Open live voice')).toBeVisible({ timeout: 45_000 });
    await expectCaption(page, /five others\. Shall I\?/);
    await look('task');

    if (engine === 'gemini-live') {
      // The task has to continue after the service has ended the connection.
      await command(page, person, { fault: 'goAway' });
      // The entry at index 1 doesn't exist until the call has connected again. Until then the
      // value is undefined and the poll goes on.
      await expect.poll(async () => (await sessionsOf(page, person))[1]?.isResumed).toBe(true);
    }
    // There are two questions. This answer approves the first, and the next one declines the
    // second, so the last caption reports one thing as done and leaves the other to the user.
    await command(page, person, { hears: 'Yes, go ahead.' });
    await expectCaption(page, /about the trip\. Shall I\?/);
    await command(page, person, { hears: 'No, not that.' });
    await expectCaption(page, 'The invitation is out. I leave the dog to you.');
    await button(page, 'End voice session').click();
    await expect(conversation(page).getByText('Yes, go ahead.')).toBeVisible();
    // The order was both spoken in the call and sent as a task, but the chat may show it only
    // once.
    await expect(conversation(page).getByText('Send an invitation to the crew.')).toHaveCount(1);
    await look('order');
  });

  test(`${engine}: a recipe starts a call with its prompt, and opening another chat ends it`, async ({
    page,
    open,
  }) => {
    // The history gives the user an earlier chat to switch to, and its reply shows when that chat
    // is open.
    const person = await open('/', { ...silentUser, history: { reply: 'Of another day.' } });
    await openPublishedRecipe(page, person, 'Interview practice');
    await page.getByRole('textbox', { name: /^Role/ }).fill('pilot');
    await button(page, 'Run in live voice').click();
    // This user's `callHears` is empty, so the words can only come from the recipe, with “pilot”
    // put in for the role.
    await expectCaption(page, /^You said: Interview me for the role of pilot\./);

    await button(page, 'Go to chat').click();
    await goByDrawer(page, 'A reply');
    await expect.poll(() => sessionsOf(page, person)).toMatchObject([{ isEnded: true }]);
    await expect(button(page, 'Open live voice')).toBeHidden();
    await expect(conversation(page).getByText('Of another day.')).toBeVisible();
    // A count of 0 would also hold while the chat is still loading, so the check for the chat's
    // own text has to come first.
    await expect(conversation(page).getByText(/Interview me/)).toHaveCount(0);
  });
}

for (const { engine, silentUser, sessionsOf } of [gemini, gpt])
  test(`${engine}: without captions, the chat still shows text that is typed during the call, and only once`, async ({
    page,
    open,
  }) => {
    await chooseCaptions(page, 'off');
    const person = await open('/', silentUser);
    await startCall(page);
    // So low that only the orb fits, without its hint. The layout must not switch between the two.
    await page.setViewportSize({ width: 844, height: 340 });
    const name = page.getByRole('dialog').last().getByRole('heading').first();
    // Records the heading's top edge in 20 successive frames and returns how many different values
    // it had. A heading at rest gives 1, and a layout that jumps between two forms gives at least
    // 2.
    const countNamePositions = () =>
      name.evaluate(async (text) => {
        const places = new Set<number>();
        for (let frame = 0; frame < 20; frame++) {
          await new Promise(requestAnimationFrame);
          places.add(text.getBoundingClientRect().top);
        }
        return places.size;
      });
    // The first measurements may still see the layout settle after the resize, so polling repeats
    // them until one whole series is steady.
    await expect.poll(countNamePositions).toBe(1);
    await button(page, 'Go to chat').click();
    await send(page, 'Hello');
    // Exact, because the assistant's answer also begins with “Hello”.
    const typed = conversation(page).getByText('Hello', { exact: true });
    await expect(typed).toBeVisible();

    await button(page, 'End voice session').click();
    await expect.poll(() => sessionsOf(page, person)).toMatchObject([{ isEnded: true }]);
    // Checked again after the end, when a saved copy could have joined the message that was shown
    // during the call.
    await expect(typed).toHaveCount(1);
  });

test('gemini-live: the transcript follows what is said, but not while the user reads its beginning', async ({
  page,
  open,
}) => {
  await open('/', { ...gemini.silentUser, callHears: [STORY] });
  await startCall(page);
  await expectCaption(page, /Once upon a time/);
  // In a window this small, the transcript soon becomes longer than its list, without which
  // nothing could scroll.
  await page.setViewportSize({ width: 420, height: 420 });
  await chooseCallOption(page, /^Transcript/);
  const list = page.getByRole('dialog', { name: 'Transcript' }).locator('[tabindex="0"]').last();
  // The hidden pixels above and below the visible part. With a scrollTop of 500, a scrollHeight of
  // 900 and a clientHeight of 300, it gives [500, 100].
  const aboveAndBelow = () =>
    list.evaluate(({ scrollTop, scrollHeight, clientHeight }) => [
      scrollTop,
      scrollHeight - clientHeight - scrollTop,
    ]);
  // More than 100 above shows that the list has really scrolled, and less than 40 below that it is
  // near its end. Both come from one reading, since the text keeps growing.
  await expect(async () => {
    const [above = 0, below = 0] = await aboveAndBelow();
    expect([above > 100, below < 40]).toEqual([true, true]);
  }).toPass({ timeout: 45_000 });
  // The wheel acts on whatever is under the mouse, so the pointer has to be over the list first.
  await list.hover();
  await page.mouse.wheel(0, -5000);
  await expect.poll(async () => (await aboveAndBelow())[0]).toBe(0);
  // The starting value for the next check. If 400 pixels are below now, more than 450 must be
  // there later, while the top stays at 0: text was added, but the reader wasn't moved.
  const [, below = 0] = await aboveAndBelow();
  await expect.poll(async () => (await aboveAndBelow())[1], { timeout: 30_000 }).toBeGreaterThan(below + 50);
  expect((await aboveAndBelow())[0]).toBe(0);
  await topButton(page, 'Close').click();
  await endCall(page);
});

test('gemini-live: a muted call is still muted after a lost connection, and can then use the camera', async ({
  page,
  open,
}) => {
  const person = await open('/', gemini.silentUser);
  // The second session, which is undefined until the lost connection has been replaced.
  const resumed = async () => (await gemini.sessionsOf(page, person))[1];
  await startCall(page);
  await button(page, MICROPHONE_ON).click();
  await expect(button(page, MICROPHONE_MUTED)).toBeVisible();
  await gemini.command(page, person, { fault: 'drop' });
  await expect.poll(resumed).toMatchObject({ isResumed: true });
  await expectConnected(page);

  await chooseCallOption(page, /^Camera/);
  await expect.poll(async () => (await resumed())?.frames).toBeGreaterThan(1);
  // Pictures have already arrived on this connection, so 0 sounds means that the call is still
  // muted, and not that it has yet to send something.
  expect((await resumed())?.sounds).toBe(0);
  await topButton(page, 'Close').click();
  await button(page, MICROPHONE_MUTED).click();
  await expect.poll(async () => (await resumed())?.sounds).toBeGreaterThan(0);
  await endCall(page);
});

test('gemini-live: a call shows that its connection hangs, and continues once it is back', async ({
  page,
  open,
  context,
  look,
}) => {
  const person = await open('/', gemini.silentUser);
  await startCall(page);
  // Being offline doesn't close the call's socket.
  await context.setOffline(true);
  await expectCaption(page, 'Reconnecting…');
  await look('no line');
  await context.setOffline(false);
  // The empty object accepts any first session. The length of the list still counts, so the call
  // must have connected again exactly once.
  await expect.poll(() => gemini.sessionsOf(page, person)).toMatchObject([{}, { isResumed: true }]);
  await expectConnected(page);
  await endCall(page);
});

test('gemini-live: a call in a hidden tab goes on after its connection was renewed', async ({
  page,
  open,
}) => {
  const person = await open('/', gemini.silentUser);
  await startCall(page);
  // Hidden before the fault, so that the connection is renewed while the tab is in the background.
  await setVisibility(page, 'hidden');
  await gemini.command(page, person, { fault: 'goAway' });
  // Sound on the second session shows that the microphone was carried over, and not only the
  // connection.
  await expect.poll(async () => (await gemini.sessionsOf(page, person))[1]?.sounds).toBeGreaterThan(0);
  await setVisibility(page, 'visible');
  await endCall(page);
});

test('gemini-live: if another program uses the microphone, the call ends, and the next try works', async ({
  page,
  open,
}) => {
  const person = await open('/', gemini.silentUser);
  // Returns a function that makes the microphone available again, which the second attempt needs.
  const allow = await refuseMicrophone(page, 'NotReadableError');
  await button(page, 'Live voice').click();
  await expectCaption(page, 'Could not connect. Please try again.');
  // The session was opened although the microphone failed, so the app has to end it.
  await expect.poll(() => gemini.sessionsOf(page, person)).toMatchObject([{ isEnded: true }]);

  await allow();
  await button(page, 'Try again').click();
  await expectConnected(page);
  await endCall(page);
});

test('gpt-live: after a refused microphone, a call looks something up, is muted, and reports a lost connection', async ({
  page,
  open,
  look,
}) => {
  needsFairWeather('the user has to restart a call that could not begin');
  const person = await open('/', gpt.silentUser);
  const sounds = async () => (await gpt.sessionsOf(page, person))[0]?.sounds;
  const allow = await refuseMicrophone(page);
  await button(page, 'Live voice').click();
  await expectCaption(page, 'Allow microphone access to use voice input.');
  // Here, a refused microphone must not leave even an ended session behind.
  expect(await gpt.sessionsOf(page, person)).toEqual([]);

  await allow();
  await button(page, 'OK').click();
  await topButton(page, 'Start live voice').click();
  await gpt.command(page, person, { hears: 'Find the tides.' });
  await expectCaption(page, 'I found nothing about that.');
  await button(page, MICROPHONE_ON).click();
  await expect(button(page, MICROPHONE_MUTED)).toBeVisible();
  // Sound that was on its way when the user muted may still arrive, so the comparison is repeated.
  // It waits a full speech cycle, because a shorter wait could fall into a pause and find equal
  // counts without any muting.
  await expect(async () => {
    const before = await sounds();
    await page.waitForTimeout(SPEECH_CYCLE_MS);
    expect(await sounds()).toBe(before);
  }).toPass({ timeout: 30_000 });
  // Unlike Gemini Live after the same fault, this call isn't resumed: the user is told to start a
  // new one.
  await gpt.command(page, person, { fault: 'drop' });
  await expectCaption(page, 'Voice connection lost. Start a new call to continue.');
  await look('dropped');
  await button(page, 'Close live voice').click();
  expect(await gpt.sessionsOf(page, person)).toMatchObject([{ isEnded: true }]);
});

test.describe('on a touch screen', () => {
  // Applies to the whole browser context, so it is kept to this group, and the other tests run
  // without touch.
  test.use({ hasTouch: true });

  test('gpt-live: the assistant keeps speaking while the user scrolls the captions or types, until they tap', async ({
    page,
    open,
  }) => {
    const person = await open('/', { ...gpt.silentUser, callHears: [STORY] });
    await startCall(page);
    const captions = page.getByRole('group', { name: 'Live transcript' }).locator('[tabindex="0"]').last();
    const offset = () => captions.evaluate(({ scrollTop }) => scrollTop);
    // The captions must have scrolled some way, or the swipes below would have nothing to pull
    // back.
    await expect.poll(offset, { timeout: 90_000 }).toBeGreaterThan(80);

    // Playwright's own touchscreen can only tap, so the swipes are sent through Chromium's
    // DevTools protocol.
    const finger = await page.context().newCDPSession(page);
    // Takes vertical distances from a point 50 pixels right of and 20 below the captions' corner.
    // With -28, the finger is 8 pixels above their box. `touchEnd` gets no distance, because the
    // protocol wants an empty list of points when the finger is lifted.
    async function touch(type: 'touchStart' | 'touchMove' | 'touchEnd', ...down: number[]) {
      const { x = 0, y = 0 } = (await captions.boundingBox()) ?? {};
      const touchPoints = down.map((way) => ({ x: x + 50, y: y + 20 + way }));
      await finger.send('Input.dispatchTouchEvent', { type, touchPoints });
    }
    // Swipes that begin above the text, where nothing scrolls, and within the text.
    for (const start of [-28, 0]) {
      await touch('touchStart', start);
      for (let way = 10; way <= 120; way += 10) await touch('touchMove', start + way);
      await touch('touchEnd');
    }
    // The captions stay at this position, although new ones are added.
    const toEnd = () =>
      captions.evaluate(
        ({ scrollHeight, clientHeight, scrollTop }) => scrollHeight - clientHeight - scrollTop,
      );
    // The swipes alone don't have to reach this distance: it also grows as new captions are added
    // below the kept position.
    await expect.poll(toEnd).toBeGreaterThan(150);
    await chooseCallOption(page, 'Type a message');
    await page.getByRole('textbox', { name: 'Message to the assistant' }).tap();
    // Without a session this is undefined, not an empty list, so a missing session can't pass for
    // a call without interruptions.
    const interruptions = async () =>
      (await gpt.sessionsOf(page, person))[0]?.notes.filter((note) => note.startsWith('Stop speaking'));
    expect(await interruptions()).toEqual([]);

    // Scrolls by more than is left, and the browser stops at the end, from where the captions
    // follow the speech again.
    await captions.evaluate((text) => text.scrollBy({ top: text.scrollHeight }));
    const end = await offset();
    // While the finger only rests, the speech and its captions must go on. Lifting it without
    // having moved makes it a tap, which interrupts exactly once.
    await touch('touchStart', 0);
    await expect.poll(offset).toBeGreaterThan(end);
    await touch('touchEnd');
    await expect.poll(interruptions).toHaveLength(1);

    await topButton(page, 'More options').click();
    await page.getByRole('radio', { name: 'Captions: minimal' }).click();
    await topButton(page, 'Close').click();
    // 14 words of 10 letters with 13 spaces, so 153 characters, too many for one line of captions.
    const long = 'lighthouse '.repeat(14).trim();
    await gpt.command(page, person, { hears: long });
    await expectCaption(page, `You said: ${long}`);
    // The height of the text that doesn't fit into its element. 0 means that even the minimal
    // captions show all of it.
    const hidden = ({ scrollHeight, clientHeight }: HTMLElement) => scrollHeight - clientHeight;
    expect(await page.getByText(`You said: ${long}`).last().evaluate(hidden)).toBe(0);
    await endCall(page);
  });
});

test('gpt-live: the next call uses a newly created persona', async ({ page, open }) => {
  const person = await open('/', gpt.silentUser);
  await startCall(page);
  // Ends the call but stays on its screen, from which the settings are opened.
  await button(page, 'End session').click();
  await chooseCallOption(page, 'Voice and persona settings');
  await button(page, 'Voice persona: Marin').click();
  await page.getByRole('textbox', { name: 'Search personas, tags...' }).fill('Coach');
  await button(page, 'Create a persona for “Coach”').click();
  await page
    .getByRole('textbox', { name: 'INSTRUCTIONS', exact: true })
    .last()
    .fill('Cheer me on, and keep it short.');
  await button(page, 'Save persona').click();
  await button(page, 'Coach').click();
  await button(page, 'Done').click();

  // Given before the call starts, so that the new call has something to answer. The answer names
  // the persona it uses.
  await gpt.command(page, person, { hears: 'Hello' });
  await topButton(page, 'Start live voice').click();
  await expectCaption(page, /Hello, this is Coach\./);
  await endCall(page);
});

test('gemini-live: a call continues on other screens, until a recording needs the microphone', async ({
  page,
  open,
  look,
}) => {
  await open('/', gemini.silentUser);
  await startCall(page);
  await typeIntoCall(page, 'Hello');
  await expectCaption(page, /What shall we do today\?/);
  await button(page, 'Go to chat').click();
  await followLink(page, '/meetings');
  await look('elsewhere');
  await button(page, 'Open live voice').click();
  await expect(conversation(page).getByText('Hello', { exact: true })).toBeVisible();

  await followLink(page, '/meetings');
  await button(page, 'New meeting').first().click();
  await button(page, /^Ready to record/).click();
  await button(page, 'Start recording').click();
  await expect(page.getByRole('dialog', { name: 'Your voice call has ended' })).toBeVisible();
  await button(page, 'OK').click();
  // The recording has to go on after the dialog. Saving it also has to release the microphone,
  // which `afterEach` checks.
  await button(page, 'Stop and save recording').click();
  await expect(page).toHaveURL(/\/meeting\//);
});

test('gemini-live: a reload during a call loses none of its text', async ({ page, open }) => {
  const person = await open('/', gemini.silentUser);
  await startCall(page);
  await typeIntoCall(page, 'Hello');
  await expectCaption(page, /What shall we do today\?/);
  await typeIntoCall(page, 'Remember the tide');
  await expectCaption(page, /You said: Remember the tide/);
  // During a call, the app asks before a reload. This agrees, so that the page is really left.
  page.on('dialog', (dialog) => dialog.accept());
  // Starts the next call before the app has returned to the chat. `click` would take too long.
  await page.reload({ waitUntil: 'commit' });
  await button(page, 'Live voice').dispatchEvent('click');
  await expectConnected(page);
  const stored = () => readTable<{ content: string }>(page, person, 'messages?select=content');
  // Ignores the order and any other messages, since the new call may already have added its own.
  await expect
    .poll(async () => (await stored()).map(({ content }) => content))
    .toEqual(expect.arrayContaining(['Hello', 'Remember the tide']));
  await endCall(page);
});

test('gemini-live: a message that is being written in a call stays when a task begins', async ({
  page,
  open,
}) => {
  const person = await open('/', gemini.silentUser);
  await startCall(page);
  await chooseCallOption(page, 'Type a message');
  const field = page.getByRole('textbox', { name: 'Message to the assistant' });
  await field.fill('Not before nine');
  await gemini.command(page, person, { hears: 'Send an invitation to the crew.' });
  await expectCaption(page, /five others\. Shall I\?/);
  // By now the task has asked its question, so the unsent text has outlasted the change that the
  // task brings.
  await expect(field).toHaveValue('Not before nine');
  await button(page, 'Close composer').click();
  await button(page, 'End voice session').click();
});
