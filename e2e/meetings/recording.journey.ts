/*
 * Browser tests of recording a meeting in the app, through pauses, a lost microphone, a hidden
 * tab, sleep, reloads, lost connections and a change of the user, and also of uploading an audio
 * file. A recording goes to the service in segments while it runs, and their number is told at the
 * end. So a typical test calls `startRecording`, cuts the sound with `closeSegment`, stops, and
 * compares with `expectDelivered` what the service has received. A visit to `/local` in between
 * takes the page out of the app, which ends its timers and requests but keeps what is stored on
 * the device.
 */
import type { Page } from '@playwright/test';
import { goByDrawer } from '../support/drawer';
import { followLink } from '../support/followLink';
import { expectReloadAsks } from '../support/reload';
import { setVisibility } from '../support/setVisibility';
import { expect, expectAccessible, needsFairWeather, openAs, type Person, signIn, test } from '../test';

/**
 * What the local service has received for one person. `expected` is the announced number of
 * segments and stays undefined while the recording runs.
 */
type Arrived = {
  files: { name: string; mimeType: string; size: number }[];
  meetings: { title: string; expected?: number; chunks: { index: number }[] }[];
};

/** Sorts the segments, because a retried one may arrive after a later one. */
async function readArrived(page: Page, { id }: Person): Promise<Arrived> {
  const arrived: Arrived = await (await page.request.get(`/local/recordings?for=${id}`)).json();
  for (const { chunks } of arrived.meetings) chunks.sort((a, b) => a.index - b.index);
  return arrived;
}

/**
 * Takes the first match, because Playwright refuses a click if several buttons match and none is
 * chosen.
 */
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).first().click();

/**
 * Returns with at least one second on the timer, so that the current segment has some sound when
 * the caller ends it.
 */
async function startRecording(page: Page, title: string) {
  await press(page, 'New meeting');
  await press(page, /^Ready to record/);
  await page.getByRole('textbox', { name: 'Meeting title' }).fill(title);
  await press(page, 'Start recording');
  await speakUntil(page, 1);
}

/**
 * Reads the last two characters of the timer, so “00:05” counts as 5. This works in the first
 * minute, because “01:03” would count as 3. The timer covers the whole recording and not the
 * current segment.
 */
const speakUntil = (page: Page, seconds: number) =>
  expect
    .poll(async () => Number((await page.getByRole('timer').innerText()).slice(-2)))
    .toBeGreaterThanOrEqual(seconds);

/** A short pause ends the current segment. */
async function closeSegment(page: Page) {
  await press(page, 'Pause recording');
  await press(page, 'Resume recording');
  await expect(page.getByRole('button', { name: 'Pause recording' })).toBeVisible();
}

/** Expects that each segment has arrived once, and that the service knows how many to expect. */
async function expectDelivered(
  page: Page,
  person: Person,
  title: string,
  count: number,
  file = { name: 'chunk.webm', mimeType: 'audio/webm' },
) {
  // A count of 2 gives the indexes 0 and 1. The comparison needs arrays of the same length, so a
  // missing segment fails it as well as one that arrived twice.
  const chunks = Array.from({ length: count }, (_, index) => ({ index }));
  await expect
    .poll(() => readArrived(page, person), { timeout: 45_000 })
    .toMatchObject({
      meetings: [{ title, expected: count, chunks }],
      files: chunks.map(() => file),
    });
  // After the delivery, the app also has to clear its notes about the recording from the device.
  // Otherwise a later visit could take it for unfinished.
  await expect
    .poll(() => page.evaluate(() => Object.keys(localStorage).filter((key) => /recording/i.test(key))))
    .toEqual([]);
}

test('a meeting is recorded with a pause, and then has a summary', async ({ page, open, look }) => {
  const person = await open('/meetings', { pace: 0 });
  await expect(page.getByText('No meetings yet')).toBeVisible();
  await look('meetings empty');
  await press(page, 'New meeting');
  await look('new meeting');
  await press(page, /^Ready to record/);
  await expect(page.getByRole('textbox', { name: 'Meeting title' })).toHaveValue(
    /^Recording - \w+ \d+, \d{4}/,
  );
  await look('record form');
  await expectAccessible(page);
  await press(page, 'Start recording');

  // After some seconds without sound, the app would show an alert.
  await speakUntil(page, 5);
  await expect(page.getByRole('alert')).toBeHidden();
  // Escape must neither close the recording nor stop it, so the title can still be changed.
  await page.keyboard.press('Escape');
  await page.getByRole('textbox', { name: 'Meeting title' }).fill('Crew talk');
  await page.keyboard.press('Shift+Tab');
  await expect(page.getByRole('button', { name: 'Stop and save recording' })).toBeFocused();
  await look('recording');
  await expectAccessible(page);

  await press(page, 'Pause recording');
  await expect(page.getByText(/^Paused · /)).toBeVisible();
  const atPause = await page.getByRole('timer').innerText();
  // The pause ends a segment, which is sent at once and not at the stop.
  await expect.poll(async () => (await readArrived(page, person)).files).toHaveLength(1);
  // Longer than a second, so that a timer that still ran would show another time.
  await page.waitForTimeout(1200);
  await expect(page.getByRole('timer')).toHaveText(atPause);
  await press(page, 'Resume recording');
  await expect(page.getByRole('timer')).not.toHaveText(atPause);
  await press(page, 'Stop and save recording');

  await expect(page.getByRole('heading', { name: 'Crew talk' })).toBeVisible();
  await expect(page.getByText(/^The early crossing ran half empty/)).toBeVisible();
  await expectDelivered(page, person, 'Crew talk', 2);
  await press(page, 'Back');
  await expect(page.getByRole('button', { name: /^Crew talk, / })).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

/** While `isTaken`, another program uses the microphone. */
type Microphone = Window & { isTaken?: boolean; tracks?: MediaStreamTrack[] };

/**
 * Has to be called before the app is opened, because the script runs when a page loads. It
 * replaces the browser's method by one that can refuse and wait, and remembers the last opened
 * tracks on the window, where the returned functions find them in later calls.
 */
async function simulateBusyMicrophone(page: Page) {
  await page.addInitScript(() => {
    const state: Microphone = window;
    const open = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices);
    navigator.mediaDevices.getUserMedia = async (wanted) => {
      // Browsers throw this error if another program holds the device.
      if (state.isTaken) throw new DOMException('It is taken', 'NotReadableError');
      // Safari doesn't open a microphone until the page is visible.
      while (document.visibilityState === 'hidden')
        await new Promise((resolve) =>
          document.addEventListener('visibilitychange', resolve, { once: true }),
        );
      const stream = await open(wanted);
      state.tracks = stream.getTracks();
      return stream;
    };
  });
  const setTaken = (isTaken: boolean) =>
    page.evaluate((taken) => {
      const state: Microphone = window;
      state.isTaken = taken;
      // Stopping a track by script fires no `ended` event on it, so the app has to notice the loss
      // in another way.
      if (taken) for (const track of state.tracks ?? []) track.stop();
    }, isTaken);
  const isOpen = () =>
    page.evaluate(() => (window as Microphone).tracks?.some(({ readyState }) => readyState === 'live'));
  return { take: () => setTaken(true), giveBack: () => setTaken(false), isOpen };
}

test('without a microphone, the app says so and creates no meeting', async ({ page, open }) => {
  // The browser defines this property on the prototype, so one on the object itself hides it.
  await page.addInitScript(() => Object.defineProperty(navigator, 'mediaDevices', { value: undefined }));
  const person = await open('/meetings');
  await press(page, 'New meeting');
  await press(page, /^Ready to record/);
  await press(page, 'Start recording');
  await expect(page.getByText('No microphone found')).toBeVisible();
  await press(page, 'OK');
  await expect(page.getByRole('button', { name: 'Start recording' })).toBeVisible();
  expect((await readArrived(page, person)).meetings).toEqual([]);
});

test('while a muted microphone records nothing, the browser’s tab says so', async ({ page, open }) => {
  await page.addInitScript(() => {
    // No source is connected to this destination, so its track is live but silent.
    navigator.mediaDevices.getUserMedia = async () =>
      new AudioContext().createMediaStreamDestination().stream;
  });
  // Has to come before the app loads, so that its timers use this clock and two and a half minutes
  // pass in a moment.
  await page.clock.install();
  await open('/meetings');
  await startRecording(page, 'Silence');
  const title = await page.title();
  await page.clock.runFor('02:30');
  await expect(page).toHaveTitle("Your microphone isn't recording");
  await press(page, 'Stop and save recording');
  await expect(page).toHaveTitle(title);
});

test('if another program uses the microphone, the app says so, and records again once it is free', async ({
  page,
  open,
  look,
}) => {
  const microphone = await simulateBusyMicrophone(page);
  const person = await open('/meetings', { pace: 0 });
  await startRecording(page, 'Interrupted');
  await expect(page.getByRole('status')).toHaveText('Recording');

  await microphone.take();
  await expect(page.getByRole('alert')).toHaveText(/^No sound has been recorded since/);
  await expect(page.getByRole('status')).toHaveText("Your microphone isn't recording");
  await look('microphone lost');
  await microphone.giveBack();
  // The app has to open the microphone again by itself, without a press of the user.
  await expect(page.getByRole('status')).toHaveText('Recording');

  const before = await page.getByRole('timer').innerText();
  await expect(page.getByRole('timer')).not.toHaveText(before);
  await press(page, 'Stop and save recording');
  await expect(page.getByRole('heading', { name: 'Interrupted' })).toBeVisible();
  // The interruption splits the recording into two segments.
  await expectDelivered(page, person, 'Interrupted', 2);
});

test('a recording continues in a hidden tab, where browsers can’t open the microphone again', async ({
  page,
  open,
}) => {
  await page.clock.install();
  const microphone = await simulateBusyMicrophone(page);
  const person = await open('/meetings', { pace: 0 });
  await startRecording(page, 'Out of sight');
  // From here on, a new request for the microphone would wait, so the segments have to come from
  // the stream that is already open.
  await setVisibility(page, 'hidden');
  for (const count of [1, 2]) {
    // A segment ends in each of the two jumps of four minutes, and the stop adds the third.
    await page.clock.fastForward('04:00');
    await expect.poll(async () => (await readArrived(page, person)).files).toHaveLength(count);
  }
  await setVisibility(page, 'visible');
  await press(page, 'Stop and save recording');
  await expectDelivered(page, person, 'Out of sight', 3);
  // The browser would otherwise go on showing that the microphone is in use.
  expect(await microphone.isOpen()).toBe(false);
});

test('neither the browser’s back button nor a reload ends a recording', async ({ page, open }) => {
  await open('/', { pace: 0 });
  await goByDrawer(page, 'Meetings');
  await startRecording(page, 'Held');
  // The key belongs to a place in the history: it stays the same if the app returns to the entry,
  // while a new entry gets another one.
  const readEntry = () => page.evaluate(() => navigation.currentEntry?.key);
  const entry = await readEntry();
  await page.evaluate(() => history.back());
  // Gives the app time to undo the step back, which a check made at once might miss.
  await page.waitForTimeout(300);
  await expect(page).toHaveURL('/meetings');
  // If the app had added an entry, the next press in Chrome would leave the app.
  expect(await readEntry()).toBe(entry);
  await expect(page.getByRole('status')).toHaveText('Recording');

  await expectReloadAsks(page);
  await press(page, 'Stop and save recording');
  await expect(page.getByRole('heading', { name: 'Held' })).toBeVisible();
});

test('a user who came to the meetings by a link from an unsaved recipe can end a recording', async ({
  page,
  open,
}) => {
  await open('/', { pace: 0, ownRecipes: [{ title: 'Sum', prompt_template: 'Add it up.' }] });
  await goByDrawer(page, 'Recipes');
  await press(page, 'Edit recipe');
  await page.getByRole('textbox', { name: 'Prompt' }).last().fill('Add it up, and');
  await followLink(page, '/meetings');
  await startRecording(page, 'From afar');
  await press(page, 'Stop and save recording');
  await expect(page.getByRole('heading', { name: 'From afar' })).toBeVisible();
});

test('a recording continues and stays visible when the session ends', async ({ page, open, look }) => {
  const person = await open('/meetings', { pace: 0 });
  await startRecording(page, 'Signed out');
  // Ends the session like signing out in another tab.
  await page.evaluate(() => {
    const session = Object.keys(localStorage).find((key) => /^sb-.*-auth-token$/.test(key)) ?? '';
    // Removing the entry from this page fires no `storage` event in it. The message can reach the
    // app nevertheless, because a channel delivers to the other channels of its name, also within
    // the same page.
    localStorage.removeItem(session);
    new BroadcastChannel(session).postMessage({ event: 'SIGNED_OUT', session: null });
  });
  await expect(page.getByRole('button', { name: 'Recording · Stop & save' })).toBeVisible();
  await look('signed out while recording');

  await signIn(page, person);
  await expect(page).toHaveURL('/');
  await expect(page.getByRole('status')).toHaveText('Recording');
  await press(page, 'Stop and save recording');
  await expect(page.getByRole('heading', { name: 'Signed out' })).toBeVisible();
  // A single segment shows that neither signing out nor signing in has cut the recording.
  await expectDelivered(page, person, 'Signed out', 1);
});

test('a reload loses only the last seconds of a recording, and another tab doesn’t end it', async ({
  page,
  open,
  prepare,
  context,
}) => {
  const person = await open('/meetings', { pace: 0 });
  await startRecording(page, 'Cut off');
  await closeSegment(page);
  await expect.poll(async () => (await readArrived(page, person)).meetings[0]?.chunks).toHaveLength(1);

  const tab = await context.newPage();
  await tab.goto('/meetings');
  await expect(tab.getByRole('button', { name: 'Cut off, Recording' })).toBeVisible();
  await tab.waitForTimeout(500);
  await tab.close();
  // The number of segments is announced at the end, so its absence shows that the second tab,
  // which closed again, hasn't ended the recording.
  expect((await readArrived(page, person)).meetings[0]?.expected).toBeUndefined();

  // From now on, sound can't be uploaded, so the second segment stays on the device.
  await prepare('POST', 'faults', { for: person.id, path: '/api/meetings/uploads', status: 503, times: 99 });
  await closeSegment(page);
  // The app stores the current segment every five seconds.
  await page.waitForTimeout(6000);
  // Leaves the app before the faults are removed, because it could otherwise still send the sound
  // itself and nothing would have to be restored.
  await page.goto('/local');
  await prepare('DELETE', `faults?for=${person.id}`);
  await page.goto('/meetings');

  // The first segment had arrived before, the second was waiting, and the third is what was stored
  // of the one being recorded.
  await expectDelivered(page, person, 'Cut off', 3);
  await expect(page.getByRole('button', { name: /^Cut off, / }).first()).toBeVisible();
});

test('a recording also survives a reload in a browser that can’t record WebM', async ({ page, open }) => {
  await page.addInitScript(() => {
    const { MediaRecorder } = window;
    window.MediaRecorder = class extends MediaRecorder {
      static override isTypeSupported = (type: string) => type.startsWith('audio/mp4');
      constructor(stream: MediaStream, options?: MediaRecorderOptions) {
        // The type comes after the other options and so replaces what the app has asked for. The
        // real recorder is still used, so it must be able to write MP4.
        super(stream, { ...options, mimeType: 'audio/mp4' });
      }
    };
  });
  const person = await open('/meetings', { pace: 0 });
  await startRecording(page, 'In Safari');
  // The piece of the first five seconds contains only the file's header.
  await page.waitForTimeout(11_000);
  await page.goto('/local');
  await page.goto('/meetings');
  await expectDelivered(page, person, 'In Safari', 1, { name: 'chunk.m4a', mimeType: 'audio/mp4' });
});

test('the app says if a reload has lost a recording of a few seconds', async ({ page, open }) => {
  await open('/meetings', { pace: 0 });
  await startRecording(page, 'Too short');
  // The reload comes before the first five seconds are over, so nothing has been stored that could
  // be restored.
  await page.goto('/local');
  await page.goto('/meetings');
  await expect(page.getByText('This recording was cut off before any of it was saved.')).toBeVisible();
});

test('a recording that was stopped offline is sent when the connection is back', async ({
  page,
  open,
  context,
  look,
}) => {
  await page.clock.install();
  const person = await open('/meetings', { pace: 0 });
  await startRecording(page, 'In the tunnel');
  await context.setOffline(true);
  // Ends the first segment without a connection, so that two of them have to wait on the device.
  await closeSegment(page);
  await speakUntil(page, 3);
  await press(page, 'Stop and save recording');
  await expect(page.getByText('Saving final segments…')).toBeVisible();
  // After the stop, the app tries to send the rest for half a minute.
  await expect(async () => {
    // The clock jumps in small parts, because the app's requests may need real time to fail before
    // the next attempt is scheduled.
    await page.clock.fastForward(10_000);
    await expect(page).toHaveURL(/\/meeting\//, { timeout: 300 });
  }).toPass({ intervals: [100] });
  await expectReloadAsks(page);
  await expect(page.getByRole('dialog').getByText(/is still on this device/)).toBeVisible();
  await look('still on this device');
  await press(page, 'OK');

  await context.setOffline(false);
  await expectDelivered(page, person, 'In the tunnel', 2);
  await expect(page.getByText(/is still on this device/)).toBeHidden();
  await expect(page.getByText(/^The early crossing ran half empty/)).toBeVisible();
});

test('after half a minute, the user can leave a stopped recording even if its requests hang', async ({
  page,
  open,
}) => {
  await page.clock.install();
  const person = await open('/meetings', { pace: 0 });
  await startRecording(page, 'Stalled');
  // The handler neither answers nor passes the request on, so it hangs without an error.
  await page.route('**/api/meetings/**', () => {});
  await press(page, 'Stop and save recording');
  await expect(page.getByText('Saving final segments…')).toBeVisible();
  await page.clock.fastForward(31_000);
  await expect(page.getByRole('dialog').getByText(/is still on this device/)).toBeVisible();
  await expect(page).toHaveURL(/\/meeting\//);

  // Otherwise the pending requests would get through, and the segment would arrive twice.
  await page.goto('/local');
  await page.unroute('**/api/meetings/**');
  await page.goto('/meetings');
  await expectDelivered(page, person, 'Stalled', 1);
});

test('a segment that the service refuses stays on the device, and the rest becomes the meeting', async ({
  page,
  open,
  look,
}) => {
  await open('/meetings', { pace: 0 });
  await startRecording(page, 'Half taken');
  // The index counts from 0, so the second segment is refused and the others pass.
  await page.route('**/api/meetings/*/chunks', (route) =>
    route.request().postDataJSON().chunk_index === 1 ? route.fulfill({ status: 422 }) : route.continue(),
  );
  await closeSegment(page);
  await speakUntil(page, 3);
  await press(page, 'Stop and save recording');
  await expect(page.getByText(/wasn’t accepted/)).toBeVisible({ timeout: 20_000 });
  await look('recording parked');
  await press(page, 'Keep');
  await expect(page.getByText(/^The early crossing ran half empty/)).toBeVisible();

  await press(page, 'Back');
  await look('recording kept here');
  await press(page, /^Recording kept on this device/);
  // The first press asks for a confirmation and the second one gives it.
  await press(page, 'Discard');
  await expect(page.getByText('This recording will be deleted permanently.')).toBeVisible();
  await press(page, 'Discard');
  await expect(page.getByText('Recording kept on this device')).toHaveCount(0);
});

test('a laptop continues recording after it has slept, and says what is missing', async ({
  page,
  open,
  look,
}) => {
  await page.clock.install();
  await open('/meetings', { pace: 0 });
  await startRecording(page, 'Lid closed');
  // A jump fires a due timer at most once, like a device that wakes up, whereas `runFor` would
  // fire it for each interval on the way.
  await page.clock.fastForward('03:00:00');
  await expect(page.getByRole('alert')).toHaveText(/^Nothing was recorded from .* this device was asleep/);
  await look('recording slept');
  await expect(page.getByRole('status')).toHaveText('Recording');
  // The three hours must not count, neither on the timer nor in the length of the meeting below.
  await expect(page.getByRole('timer')).toHaveText(/^00:/);
  await press(page, 'Stop and save recording');
  await expect(page.getByRole('heading', { name: 'Lid closed' })).toBeVisible();
  await expect(page.getByText(/·\s+1 min$/i)).toBeVisible();
});

test('if an upload fails after its sheet was closed, the chat says so', async ({ page, open, look }) => {
  await open('/', { pace: 0 });
  await page.getByRole('button', { name: 'Create', exact: true }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Meeting' }).click();
  await press(page, /^Upload a recording/);
  const choosing = page.waitForEvent('filechooser');
  await press(page, 'Choose an audio file');
  await (await choosing).setFiles('local-service/assistant/files/harbour-waltz.mp3');
  // Holds the upload until the sheet is closed, so that the failure comes at a time when the sheet
  // can't show it.
  let refuseUpload = () => {};
  const isReleased = new Promise<void>((resolve) => {
    refuseUpload = resolve;
  });
  await page.route('**/api/meetings/uploads', (route) =>
    isReleased.then(() => route.fulfill({ status: 400 })),
  );
  await press(page, 'Upload & transcribe');
  await page.getByRole('button', { name: 'Close', exact: true }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  refuseUpload();
  await expect(page.getByText("Couldn't upload and transcribe the recording.")).toBeVisible();
  await look('upload failed in the chat');
  await page.unroute('**/api/meetings/uploads');
  // The pattern ends after “meetings”, so the answer to the upload doesn't count.
  const created = page.waitForResponse(
    (answer) => /\/api\/meetings$/.test(answer.url()) && answer.status() === 201,
  );
  await press(page, 'Retry');
  await created;
  // Leaves time for an unwanted change of the screen: a meeting that was uploaded in the
  // background must not open by itself.
  await page.waitForTimeout(4000);
  await expect(page).toHaveURL('/');
  await page.goto('/meetings');
  await expect(page.getByRole('button', { name: /^harbour-waltz, / })).toBeVisible({ timeout: 20_000 });
});

test('unsent audio isn’t sent while another user is signed in', async ({
  page,
  open,
  prepare,
  person: other,
}) => {
  const owner = await open('/meetings', { pace: 0 });
  await startRecording(page, 'Private');
  await prepare('POST', 'faults', { for: owner.id, path: '/api/meetings/uploads', status: 503, times: 99 });
  await closeSegment(page);
  await page.goto('/local');
  await prepare('DELETE', `faults?for=${owner.id}`);
  // Signs the owner out without the app, so that the unsent sound stays stored.
  await page.evaluate(() => {
    for (const key of Object.keys(localStorage)) if (key.startsWith('sb-')) localStorage.removeItem(key);
  });

  const sent: string[] = [];
  // Requires something after the slash, so loading the list isn't counted, but a request about a
  // recording is.
  page.on('request', (request) => /\/api\/meetings\/./.test(request.url()) && sent.push(request.url()));
  await page.goto('/');
  await signIn(page, other);
  await expect(page).toHaveURL('/');
  await page.goto('/meetings');
  await expect(page.getByText('No meetings yet')).toBeVisible();
  expect(sent).toEqual([]);

  await openAs(page, owner, '/meetings');
  // Just the closed segment arrives, because the next one was cut off before the app had stored
  // any of it.
  await expectDelivered(page, owner, 'Private', 1);
  expect(await readArrived(page, other)).toEqual({ files: [], meetings: [] });
});

test('a failed upload is retried, and continues only once after its sheet was closed', async ({
  page,
  open,
  context,
  prepare,
  look,
}) => {
  needsFairWeather('it counts the failures of an upload');
  const person = await open('/meetings', { pace: 0 });
  await prepare('POST', 'faults', { for: person.id, path: '/api/meetings/uploads', status: 500 });
  await press(page, 'New meeting');
  await press(page, /^Upload a recording/);
  const choosing = page.waitForEvent('filechooser');
  await press(page, 'Choose an audio file');
  await (await choosing).setFiles('local-service/assistant/files/harbour-waltz.mp3');
  await expect(page.getByRole('textbox', { name: 'TITLE' })).toHaveValue('harbour-waltz');
  await look('upload form');
  await press(page, 'Upload & transcribe');

  await expect(page.getByText("Couldn't upload and transcribe the recording.")).toBeVisible();
  await press(page, 'Preview recording');
  // The accessible name stays the same while the visible text changes.
  await expect(page.getByRole('button', { name: 'Preview recording' })).toHaveText('Pause');
  await look('upload failed');
  let releaseUpload = () => {};
  const isReleased = new Promise<void>((resolve) => {
    releaseUpload = resolve;
  });
  await page.route('**/api/meetings/uploads', (route) => isReleased.then(() => route.continue()));
  await press(page, 'Save meeting');
  await expect(page.getByText('Uploading and transcribing the audio…')).toBeVisible();
  await look('uploading');
  await page.getByRole('button', { name: 'Close', exact: true }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  // The route holds back the uploads of the first page alone. If the second tab took over the
  // upload, it would get through and the file would arrive twice.
  const otherTab = await context.newPage();
  await otherTab.goto('/meetings');
  await otherTab.waitForTimeout(1000);
  await otherTab.close();
  // The reload interrupts the upload, which has to continue afterwards.
  await page.reload();
  releaseUpload();

  await expect(page.getByRole('button', { name: /^harbour-waltz, / })).toBeVisible({ timeout: 40_000 });
  // The list has to have exactly this one entry, so a repeated upload fails the test.
  expect((await readArrived(page, person)).files).toMatchObject([
    { name: 'harbour-waltz.mp3', mimeType: 'audio/mpeg' },
  ]);
});

test('a recording that was started in the chat opens its meeting at the end, and leaves no sheet open', async ({
  page,
  open,
}) => {
  const person = await open('/', { pace: 0 });
  await page.getByRole('button', { name: 'Create', exact: true }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Meeting' }).click();
  await press(page, /^Ready to record/);
  await page.getByRole('textbox', { name: 'Meeting title' }).fill('Quick word');
  await press(page, 'Start recording');
  await speakUntil(page, 1);
  await press(page, 'Stop and save recording');
  await expect(page.getByRole('heading', { name: 'Quick word' })).toBeVisible();
  await expectDelivered(page, person, 'Quick word', 1);
  // The meeting must have its own entry in the history, and the sheet must not open again in the
  // chat behind it.
  await page.goBack();
  await expect(page.getByRole('button', { name: 'Create', exact: true })).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});
