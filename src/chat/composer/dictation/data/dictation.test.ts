/*
 * Runs whole dictations, from microphone chunks to the text of an input field, with the device and
 * the router replaced. `createInput` stands for the field: a test types by changing `text`, the
 * same property that the dictation reads and writes. Sound enters through the `onChunk` callbacks
 * in `mockDevice.listening`; messages come back over real sockets, or a test hands them to
 * `onmessage` itself. Device, alerts, sockets and setup state are shared, so a test has to end its
 * dictations before the next one begins.
 */
import { router } from 'expo-router';
import { setup } from '@/auth/stores/setup';
import { registerHost } from '@/services/alerts';
import type { MicrophoneOptions } from '@/services/device/liveAudio/pcmMicrophone.types';
import { pollUntil, wait } from '@/services/timing';
import { prepareService, signInNewUser } from '@/testing/testUser';
import { createDictation, finishDictations } from './dictation';

/**
 * Jest moves the `jest.mock` calls above this line and lets their factories refer to an outer
 * variable like this only if its name starts with `mock`. They read it inside functions that run
 * later, once it has been initialised.
 */
const mockDevice = {
  isAllowed: true,
  isInRecordingMode: false,
  listening: new Set<MicrophoneOptions>(),
  // Runs when the microphone is already listening but its `start` hasn't resolved, so that a test
  // can act at the last step of starting.
  onStart() {},
  isComposing: false,
};

jest.mock('expo-router', () => ({ router: { replace: jest.fn() } }));
// Files have `blob:` URLs here, as in a browser.
jest.mock('@/services/device/files/localFiles', () => require('@/services/device/files/localFiles.web'));
jest.mock('@/services/device/files/fileTransfer', () => require('@/services/device/files/fileTransfer.web'));
jest.mock('@/services/device/input/composing', () => ({ isComposing: () => mockDevice.isComposing }));
// Without a `start` method here, a dictation that is recorded as a file would fail to start. These
// tests depend on the live path.
jest.mock('@/services/device/media/recorder', () => ({
  recorder: {
    requestPermission: async () => mockDevice.isAllowed,
    enterRecordingMode: async () => Object.assign(mockDevice, { isInRecordingMode: true }),
    leaveRecordingMode: async () => Object.assign(mockDevice, { isInRecordingMode: false }),
  },
}));
jest.mock('@/services/device/liveAudio/pcmMicrophone', () => ({
  pcmMicrophone: {
    isAvailable: () => true,
    async start(options: MicrophoneOptions) {
      mockDevice.listening.add(options);
      mockDevice.onStart();
      return { stop: async () => void mockDevice.listening.delete(options) };
    },
  },
}));

const alerts: string[] = [];
let pressLast = (_button: string) => {};
// Keeps the buttons of the newest alert only. Pressing a label that it doesn't have does nothing.
registerHost(({ title, buttons }) => {
  alerts.push(title);
  pressLast = (button) => buttons?.find(({ text }) => text === button)?.onPress?.();
});

const sockets: WebSocket[] = [];
const RealSocket = globalThis.WebSocket;
// Extends the real socket, so connections still work while tests can close them or deliver
// messages of their own. Has to be in place before a dictation opens its connection.
Object.assign(globalThis, {
  WebSocket: class extends RealSocket {
    constructor(url: string) {
      super(url);
      sockets.push(this);
    }
  },
});

let user: { id: string };
beforeAll(async () => {
  user = await signInNewUser();
});
afterEach(() => {
  // Fails a test that leaves a microphone listening or the device in recording mode, which would
  // disturb the tests after it.
  expect(mockDevice).toMatchObject({ isInRecordingMode: false, listening: new Set() });
  Object.assign(mockDevice, { isAllowed: true, onStart() {} });
  alerts.length = 0;
});

function createInput() {
  const input = { text: '', written: [] as string[] };
  const dictation = createDictation({
    read: () => input.text,
    write(text) {
      input.text = text;
      input.written.push(text);
    },
  });
  // Returns the very object that `read` and `write` use. With a copy, text typed by a test would
  // never reach the dictation.
  return Object.assign(input, dictation);
}

/** Starts a dictation and says some words. */
async function speak(words = 1, rms = 0) {
  const input = createInput();
  await input.start();
  const chunk = { base64: Buffer.alloc(6400).toString('base64'), rms, peak: 0 };
  for (const { onChunk } of mockDevice.listening) for (let word = 0; word < words; word++) onChunk(chunk);
  return input;
}

/** Dictates until two words are shown. The service has to guess them twice. */
async function dictate(rms = 0) {
  const input = await speak(4, rms);
  await pollUntil(async () => input.text, { isDone: (text) => text === 'book the', intervalMs: 10 });
  return input;
}

test('speech in Chinese doesn’t end after twenty seconds, although its guesses aren’t shown', async () => {
  const input = await speak();
  for (let second = 1; second <= 25; second++) {
    for (const { onChunk } of mockDevice.listening)
      for (let chunk = 0; chunk < 10; chunk++) onChunk({ base64: '', rms: 0.2, peak: 0 });
    const guess = { message_type: 'partial_transcript', text: '天'.repeat(second) };
    // Goes straight to the handler of the newest connection, which belongs to the running
    // dictation, so the guess arrives at once.
    sockets.at(-1)?.onmessage?.({ data: JSON.stringify(guess) } as MessageEvent);
  }
  expect([input.status.snapshot(), alerts]).toEqual(['recording', []]);
  await input.cancel();
});

test('a second microphone waits for the last words of the first', async () => {
  const first = await dictate();
  const second = createInput();
  // Takes over as the active recorder, then waits for the first dictation's `stop`, which includes
  // its last words. As the microphone is already claimed, the first one doesn't leave the
  // recording mode.
  await second.start();
  expect([first.text, first.status.snapshot()]).toEqual(['Book the morning ferry to Skerry.', 'idle']);
  expect([second.status.snapshot(), mockDevice.listening.size, mockDevice.isInRecordingMode]).toEqual([
    'recording',
    1,
    true,
  ]);
  await second.cancel();
});

test('speech from before a lost connection is kept until it was transcribed', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  await prepareService('/local/faults', { for: user.id, path: '/api/voice/transcribe', status: 503 });
  const input = await dictate(0.2);
  sockets.at(-1)?.close();
  const isAsked = (count: number) =>
    pollUntil(async () => alerts.length, { isDone: (length) => length === count, intervalMs: 10 });
  // The lost connection raises the first alert, the failed transcription of the kept speech the
  // second.
  await isAsked(2);
  expect(alerts).toEqual(['Dictation has stopped', 'Something went wrong']);
  expect([input.text, input.status.snapshot()]).toEqual(['book the', 'transcribing']);
  // The first try has already settled, so this gets its false without a new request. "Try again"
  // replaces that promise at once, which makes the next call wait for the second try.
  expect(await finishDictations()).toBe(false);
  pressLast('Try again');
  expect(await finishDictations()).toBe(true);
  expect(input.text).toBe('Book the morning ferry to Skerry. We are two adults and a dog.');
});

test('a caller who needs the text gets its last words first, but doesn’t wait for a dictation that hasn’t begun', async () => {
  const input = await dictate();
  expect(await finishDictations()).toBe(true);
  expect([input.text, finishDictations()]).toEqual(['Book the morning ferry to Skerry.', undefined]);

  const late = createInput();
  const starting = late.start();
  // The status is still "idle" here, but `start` has already registered the dictation. Ending it
  // cancels it, and `start` gives up when it next checks whether it is still current.
  expect(await finishDictations()).toBe(true);
  await starting;
  expect(late.status.snapshot()).toBe('idle');
});

test.each([
  ['book the', ', at nine', 'Book the morning ferry to Skerry., at nine'],
  ['', 'at nine', 'Book the morning ferry to Skerry. We are two adults and a dog. at nine'],
])('after "%s", text that is typed after the stop comes after the last words', async (shown, typed, text) => {
  const input = shown ? await dictate() : await speak(3, 0.2);
  expect(input.text).toBe(shown);
  const stopping = input.stop();
  // Letters 30 ms apart stay well below the typing pause of 700 ms, so the last words are held
  // back until the typing is over. A space is then added before "at nine", which begins with a
  // letter, but not before the comma.
  for (const letter of typed) {
    input.text += letter;
    await wait(30);
  }
  await stopping;
  expect(input.text).toBe(text);
});

test('the last words wait until an input method has completed a word', async () => {
  const input = await dictate();
  const stopping = input.stop();
  mockDevice.isComposing = true;
  input.text += ' namaste';
  // The user pauses to choose the right word.
  await wait(1500);
  expect(input.text).toBe('book the namaste');
  input.text = 'book the नमस्ते';
  mockDevice.isComposing = false;
  await stopping;
  expect(input.text).toBe('Book the morning ferry to Skerry. नमस्ते');
});

test('no text disappears from the field while the last words arrive in pieces', async () => {
  const input = await dictate();
  const chunk = { base64: Buffer.alloc(6400).toString('base64'), rms: 0, peak: 0 };
  for (const { onChunk } of mockDevice.listening) for (let word = 0; word < 10; word++) onChunk(chunk);
  await pollUntil(async () => input.text, { isDone: (text) => text.endsWith('adults and'), intervalMs: 10 });
  await input.stop();
  // The shown guess has 11 words. A final first sentence alone has 6, so it would be held back
  // until the rest arrives, and the field goes from the guess straight to the full 13 words.
  expect(input.written.slice(-2)).toEqual([
    'Book the morning ferry to Skerry. we are two adults and',
    'Book the morning ferry to Skerry. We are two adults and a dog.',
  ]);
});

test.each([
  ['corrects a word, the last words are still added', 'Cancel the', 'Cancel the morning ferry to Skerry.'],
  ['empties the field, nothing more is added', '', ''],
])('if the user stops and %s', async (_, changed, text) => {
  const input = await dictate();
  const stopping = input.stop();
  // `stop` has already noted "book the" as the text at the stop. The new text doesn't begin with
  // that, so it is merged as a whole instead of being kept as typed text behind the last words. An
  // empty field cancels the dictation.
  input.text = changed;
  await stopping;
  expect([input.text, input.status.snapshot()]).toEqual([text, 'idle']);
});

test('a dictation that ends at its time limit says so, although no word is missing', async () => {
  const input = await dictate();
  jest.spyOn(console, 'warn').mockImplementationOnce(() => {});
  const limit = { message_type: 'session_time_limit_exceeded', error: 'An hour has passed' };
  sockets.at(-1)?.onmessage?.({ data: JSON.stringify(limit) } as MessageEvent);
  // Needs no waiting, as the alert is shown while the message is being handled, before the last
  // words are fetched.
  expect(alerts).toEqual(['Dictation has stopped']);
  expect(await finishDictations()).toBe(true);
  expect(input.status.snapshot()).toBe('idle');
});

test('dictated words wait until the user pauses typing, or until the stop', async () => {
  const input = await dictate();
  const speak = () => {
    for (const { onChunk } of mockDevice.listening)
      onChunk({ base64: Buffer.alloc(6400).toString('base64'), rms: 0, peak: 0 });
  };
  // Eight letters at 60 ms take 480 ms, less than one typing pause of 700 ms. The first check
  // after that may still find new letters and wait for a second pause, hence the longer timeout
  // below.
  for (const letter of ' at nine') {
    input.text += letter;
    speak();
    await wait(60);
  }
  expect(input.text).toBe('book the at nine');
  const soon = { isDone: (text: string) => /^book the at nine morning/.test(text), intervalMs: 10 };
  expect(await pollUntil(async () => input.text, { ...soon, timeoutMs: 2000 })).toMatch(/morning/);

  input.text += ' or ten';
  speak();
  // Stopping writes the waiting words at once, without a pause in typing.
  await input.stop();
  expect(input.text).toMatch(/ or ten .*dog\.$/);
});

test('a space before a pause in typing stays if no word was dictated meanwhile', async () => {
  const input = await dictate();
  input.text += ' tomorrow ';
  const guess = { message_type: 'partial_transcript', text: 'Book' };
  sockets.at(-1)?.onmessage?.({ data: JSON.stringify(guess) } as MessageEvent);
  // Longer than the typing pause, so the guess has been processed. The merged text differs from
  // the field only by the last space, and then the field isn't written.
  await wait(1000);
  expect(input.text).toBe('book the tomorrow ');
  await input.cancel();
});

test('a start that is cancelled at its last step leaves the microphone off, without an alert', async () => {
  const input = createInput();
  // The capture isn't known to `cancel` yet, so `start` itself has to stop it once it gets it.
  // `afterEach` checks that this happened.
  mockDevice.onStart = input.cancel;
  await input.start();
  expect([input.status.snapshot(), alerts]).toEqual(['idle', []]);
});

test('the microphone stays off until the user has agreed, also while that is being checked', async () => {
  setup.set('checking');
  const socketsBefore = sockets.length;
  const input = createInput();
  mockDevice.onStart = jest.fn();
  const starting = input.start();
  await wait(50);
  setup.set('consent');
  await starting;
  // The setup state outlives the test, and later dictations could not start without this.
  setup.set('done');
  expect(mockDevice.onStart).not.toHaveBeenCalled();
  expect([input.status.snapshot(), sockets.length]).toEqual(['idle', socketsBefore]);
  expect(router.replace).toHaveBeenCalledWith('/(auth)/ai-consent');
});

test('a refused permission is explained, and its dialog doesn’t count as leaving the app', async () => {
  const input = createInput();
  mockDevice.isAllowed = false;
  await input.start();
  expect([input.status.snapshot(), alerts]).toEqual(['idle', ['Microphone permission']]);

  mockDevice.isAllowed = true;
  // `stop` comes while the permission is still being checked, as when the dialog sends the app to
  // the background. The status is "idle" then, so it changes nothing.
  await Promise.all([input.start(), input.stop()]);
  expect(input.status.snapshot()).toBe('recording');
  await input.cancel();
});

// The last test, as the next dictations would be recorded as files.
test('a pause of a minute doesn’t end a dictation, even in a noisy place, but minutes of speech without text do', async () => {
  jest.spyOn(console, 'warn').mockImplementationOnce(() => {});
  const input = await speak(3, 0.2);
  // Held in a variable, because the stop in the middle of the second minute's noise removes it
  // from the set.
  const [microphone] = mockDevice.listening;
  // With pauses, two minutes of speech are more than one request may contain.
  const sound = Buffer.alloc(4000).toString('base64');
  const hearNoise = (seconds: number) => {
    for (let chunk = 0; chunk < 10 * seconds; chunk++)
      microphone?.onChunk({ base64: sound, rms: 0.2, peak: 0 });
  };
  // With the 3 chunks from `speak`, this makes 603 without an answer, below the limit of 1200. The
  // next 600 reach it three chunks before their end, and the count triggers the failure only once.
  hearNoise(60);
  expect([input.status.snapshot(), alerts]).toEqual(['recording', []]);
  hearNoise(60);
  expect(alerts).toEqual(['Dictation has stopped']);
  expect(await finishDictations()).toBe(true);
});
