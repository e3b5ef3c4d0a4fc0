/*
 * Speaks into the composer and the recipe editor and checks where the words end up. There are two
 * paths: live dictation shows words while the user speaks and completes them after the stop, while
 * a recording yields its text after it has been transcribed. The second path is reached by
 * removing AudioWorkletNode or by making the live one fail. On both, the last words arrive late,
 * so the tests type, send or leave the screen in that gap and then expect the whole of HEARD in
 * the right place.
 */
import type { Page } from '@playwright/test';
import { composerField, sendAndRead, sendButton } from '../support/composer';
import { goByDrawer } from '../support/drawer';
import { expectNoLiveTrack, watchTracks } from '../support/tracks';
import { expect, test } from '../test';

/**
 * The complete text that a finished dictation must yield. While it runs, the field shows an
 * earlier state that ends in “adults and”, which is how the tests know that the last words are
 * still to come.
 */
const HEARD = 'Book the morning ferry to Skerry. We are two adults and a dog.';

const record = (page: Page) => page.getByRole('button', { name: 'Record voice message' });
const stop = (page: Page) => page.getByRole('button', { name: 'Stop recording' });

// This has to precede the first recording, because expectNoLiveTrack asks at the end whether a
// microphone was left on.
test.beforeEach(({ page }) => watchTracks(page));

for (const provider of ['elevenlabs', 'gemini']) {
  test(`a dictation by ${provider} shows confirmed words at once, and adds the last ones before what the user types next`, async ({
    page,
    open,
    look,
  }) => {
    await open('/', { dictation: provider });
    await composerField(page).fill('Note:');
    await page.emulateMedia({ reducedMotion: 'no-preference' });
    await record(page).click();
    // The space after “Note:” is added by the app. The lower-case “we” is provisional, and becomes
    // “We” in the final text.
    await expect(composerField(page)).toHaveValue(
      'Note: Book the morning ferry to Skerry. we are two adults and',
    );
    await look('dictating');
    await stop(page).click();
    // These keys can arrive before the last words do, which must then go in front of them and not
    // behind.
    await page.keyboard.type(' Thanks');
    await expect(composerField(page)).toHaveValue(`Note: ${HEARD} Thanks`);
    await expectNoLiveTrack(page);
  });
}

test('the cursor stays where the user corrects an earlier word while the last words arrive', async ({
  page,
  open,
}) => {
  await open('/');
  await record(page).click();
  await expect(composerField(page)).toHaveValue(/adults and$/);
  await composerField(page).press('ControlOrMeta+Home');
  await stop(page).click();
  await expect(composerField(page)).toHaveValue(HEARD);
  // Had the arriving words moved the cursor to the end, “Please: ” would land after “a dog.”
  // instead of at the start.
  await page.keyboard.type('Please: ');
  await expect(composerField(page)).toHaveValue(`Please: ${HEARD}`);
});

test('without a live microphone, a recording is transcribed and added after what was typed meanwhile', async ({
  page,
  open,
}) => {
  // The script runs before the page's own code, so it must be added before open. The app then
  // finds no AudioWorkletNode and falls back to a recording.
  await page.addInitScript('delete window.AudioWorkletNode');
  await open();
  await record(page).click();
  await stop(page).waitFor();
  // Six keys at 100 ms each keep the recording going for about 0.6 seconds.
  await composerField(page).pressSequentially('Typed:', { delay: 100 });
  await stop(page).click();
  await expect(composerField(page)).toHaveValue(`Typed: ${HEARD}`);
  await expectNoLiveTrack(page);
});

test('a dictation ends with its last words when the user opens another screen or starts a call', async ({
  page,
  open,
}) => {
  await open('/');
  await record(page).click();
  await expect(composerField(page)).toHaveValue(/adults and$/);
  // Nobody presses Stop here, so leaving the screen has to end the dictation, release the
  // microphone and still keep the last words for the draft.
  await goByDrawer(page, 'Meetings');
  await expectNoLiveTrack(page);
  await page.goBack();
  await expect(composerField(page)).toHaveValue(HEARD);

  // The words can be in the field slightly before the dictation has ended.
  await expect(record(page)).not.toHaveAttribute('aria-busy', 'true');
  // The second dictation starts from an empty field, or its words would be added to those of the
  // first and the last check would fail.
  await composerField(page).fill('');
  await record(page).click();
  await expect(composerField(page)).toHaveValue(/adults and$/);
  await page.getByRole('button', { name: 'Live voice' }).click();
  await expect(composerField(page)).toHaveValue(HEARD);
});

test('no words are lost if the provider closes the connection in mid-sentence', async ({ page, open }) => {
  // A steady tone, because Chromium's simulated beeps are too short to count as speech.
  await page.addInitScript(() => {
    navigator.mediaDevices.getUserMedia = async () => {
      const context = new AudioContext();
      const tone = new OscillatorNode(context);
      const microphone = context.createMediaStreamDestination();
      tone.connect(microphone);
      tone.start();
      return microphone.stream;
    };
  });
  // Once a handler is set for a direction, Playwright no longer forwards its frames, so both
  // directions are passed on by hand.
  await page.routeWebSocket(/dictation\/socket/, (socket) => {
    const server = socket.connectToServer();
    socket.onMessage((frame) => server.send(frame));
    server.onMessage((frame) => {
      socket.send(frame);
      // The app gets the frame first and then loses the connection. Code 1000 is a normal closure,
      // so the code itself doesn't say that words are missing.
      if (String(frame).includes('adults and')) void socket.close({ code: 1000 });
    });
  });
  await open('/');
  await record(page).click();
  await expect(page.getByText('Dictation has stopped')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  // The end of the sentence was cut off with the connection, so the app must get it in another
  // way.
  await expect(composerField(page)).toHaveValue(/two adults and a dog\.$/);
  await expect(composerField(page)).toBeFocused();
});

/**
 * Live dictation can break at two points: when its token is fetched, and once its socket opens.
 * Each function sets a route that stays in place, so the second try can't be live either.
 */
const FAILURES = {
  token: (page: Page) => page.route('**/api/dictation/token', (route) => route.fulfill({ status: 503 })),
  socket: (page: Page) => page.routeWebSocket(/dictation\/socket/, (socket) => socket.close({ code: 1011 })),
};

for (const [what, makeFail] of Object.entries(FAILURES)) {
  test(`a failed ${what} is reported, and the next try is transcribed from a recording`, async ({
    page,
    open,
  }) => {
    await makeFail(page);
    await open();
    await record(page).click();
    await page.getByRole('button', { name: 'OK' }).click();
    // The microphone must be released after a failed start, too.
    await expectNoLiveTrack(page);

    await record(page).click();
    await stop(page).waitFor();
    await composerField(page).pressSequentially('Again:', { delay: 100 });
    await stop(page).click();
    await expect(composerField(page)).toHaveValue(`Again: ${HEARD}`);
  });
}

test('a refused dictation is reported, and a message waits for the last dictated words, but not for typed ones', async ({
  page,
  open,
  prepare,
}) => {
  const person = await open('/', { pace: 0 });
  await prepare('POST', 'faults', { for: person.id, path: '/api/dictation/token', status: 403 });
  await record(page).click();
  await expect(page.getByText('Something went wrong')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();

  await record(page).click();
  // Live words appear again, so this try did get its token, unlike the refused one above.
  await expect(composerField(page)).toHaveValue(/adults and$/);
  const sent = page.waitForRequest('**/api/chat/harness');
  await sendButton(page).click();
  // The message can still be waiting for the last words when this key is pressed. It must equal
  // HEARD exactly, without the N.
  await composerField(page).press('N');
  expect((await sent).postDataJSON().message).toBe(HEARD);
  await expectNoLiveTrack(page);
  await expect(composerField(page)).toHaveValue('');
});

test('rewriting and sending wait for the transcript of a recording', async ({ page, open, prepare }) => {
  await page.addInitScript('delete window.AudioWorkletNode');
  const person = await open('/', { pace: 0 });
  // Returns with the recording still running, so that the caller's next press has to finish it
  // first.
  const speakAfter = async (text: string) => {
    await composerField(page).fill(text);
    await record(page).click();
    await stop(page).waitFor();
  };
  await speakAfter('Typed:');
  const rewrite = page.waitForRequest('**/api/chat/enhance-prompt');
  await page.getByRole('button', { name: 'Prompt Enhance' }).click();
  expect((await rewrite).postDataJSON().prompt).toBe(`Typed: ${HEARD}`);
  await page.getByRole('button', { name: 'Back' }).click();

  await speakAfter('Again:');
  // The fault is set while the recording runs, so it hits the transcription that Send sets off.
  await prepare('POST', 'faults', { for: person.id, path: '/api/voice/transcribe', status: 503 });
  await sendButton(page).click();
  await page.getByRole('button', { name: 'Try again' }).click();
  // The recording outlives the failure, and trying again puts its words in the field. The message
  // is then sent by a separate press.
  await expect(composerField(page)).toHaveValue(`Again: ${HEARD}`);
  expect((await sendAndRead(page)).message).toBe(`Again: ${HEARD}`);
});

test('a recipe is built from all dictated words', async ({ page, open }) => {
  await open('/recipe/edit/new');
  await record(page).click();
  await expect(page.getByRole('textbox', { name: 'Prompt' })).toHaveValue(/adults and$/);
  const build = page.waitForRequest('**/api/recipes/optimize');
  await page.getByRole('button', { name: 'Build', exact: true }).click();
  // HEARD has no characters that JSON would escape, so it can be searched for in the raw body.
  expect((await build).postData()).toContain(HEARD);
});

test('the app asks before the user leaves a recipe during a dictation, even if its prompt is still empty', async ({
  page,
  open,
}) => {
  // A recording shows no words while it runs, which is what keeps the prompt empty here.
  await page.addInitScript('delete window.AudioWorkletNode');
  await open('/recipe/edit/new');
  await record(page).click();
  await stop(page).waitFor();
  await page.getByRole('button', { name: 'Back' }).first().click();
  await page.getByRole('button', { name: 'Keep editing' }).click();
  // Staying on the screen must not have stopped the recording, or there would be no Stop button to
  // press.
  await stop(page).click();
  await page.keyboard.type('Thanks');
  await expect(page.getByRole('textbox', { name: 'Prompt' })).toHaveValue(`${HEARD} Thanks`);
});
