/*
 * Checks how reported work affects closing the page, updates and the question before a sign-out.
 * Each case reports work under a source, then reads the results from the mocked page hold, the
 * busy store and the description. Reports and the signed-in user are module state that outlives a
 * test, so the hooks reset both.
 */
import { busySnapshot, IDLE_BUSY } from './busyStore';
import { describeUnsentWork } from './describeUnsentWork';
import { askBeforeUnload } from './device/navigation/pageHold';
import { noteSignedInUser } from './session/userChange';
import { reportUnsentWork, trackUpload, type UnsentWork } from './unsentWork';

jest.mock('./device/navigation/pageHold');
/**
 * The latest argument is the current state, because the hold is set again on each change of the
 * work or the user.
 */
const isPageHeld = () => jest.mocked(askBeforeUnload).mock.lastCall?.[0];

beforeEach(() => noteSignedInUser('u1'));
afterEach(() => reportUnsentWork('test', []));

const LOST = 'Not saved yet, and may be lost:';
const WAITS = 'Waits on this device until you sign in here again:';

test.each<[string, UnsentWork, { held: boolean; updatesWait: boolean; question: string }]>([
  [
    'a running recording',
    { kind: 'recording', owner: 'u1', state: 'inMemory' },
    { held: true, updatesWait: true, question: `${LOST}\n• A meeting recording` },
  ],
  [
    'a recording whose upload has failed',
    { kind: 'recording', owner: 'u1', state: 'sending' },
    { held: true, updatesWait: true, question: `${WAITS}\n• A meeting recording` },
  ],
  [
    'a message that failed weeks ago',
    { kind: 'message', owner: 'u1', state: 'waiting' },
    { held: false, updatesWait: false, question: `${WAITS}\n• A message that wasn’t sent` },
  ],
  [
    'work that another user has left on the device',
    { kind: 'canvas', owner: 'u2', state: 'sending' },
    { held: false, updatesWait: false, question: '' },
  ],
  [
    'a running recording of another user',
    { kind: 'recording', owner: 'u2', state: 'inMemory' },
    { held: true, updatesWait: true, question: '' },
  ],
])('whether %s delays closing the page and updates, and is named before a sign-out', (_, work, expected) => {
  // Unsaved work in memory holds the page whoever owns it, but the question names only the
  // signed-in user's work. So u2's running recording gives `held: true` with an empty question.
  reportUnsentWork('test', [work]);
  const seen = {
    held: isPageHeld(),
    updatesWait: Object.values(busySnapshot()).includes(true),
    question: describeUnsentWork(),
  };
  expect(seen).toEqual(expected);
  reportUnsentWork('test', []);
  expect([isPageHeld(), busySnapshot(), describeUnsentWork()]).toEqual([false, IDLE_BUSY, '']);
});

test('after its owner has signed out, stored work no longer delays closing the page', () => {
  reportUnsentWork('test', [{ kind: 'canvas', owner: 'u1', state: 'sending' }]);
  // Nothing is reported again here: the entry stays, and the user change alone makes the hold be
  // worked out anew.
  noteSignedInUser(null);
  expect(isPageHeld()).toBe(false);
  noteSignedInUser('u1');
  expect(isPageHeld()).toBe(true);
});

test('an upload is unsent until it has ended, however it ends', async () => {
  let endSecond = () => {};
  const second = trackUpload(
    new Promise<void>((resolve) => {
      endSecond = resolve;
    }),
  );
  // Each upload has its own source, so this failure clears its own entry and still reaches the
  // caller, while the second keeps `uploading` true.
  await expect(trackUpload(Promise.reject(new Error('No room')))).rejects.toThrow('No room');
  expect(busySnapshot().uploading).toBe(true);
  endSecond();
  await second;
  expect(busySnapshot()).toEqual(IDLE_BUSY);
});
