import { registerHost } from '@/services/alerts';
import type { MicrophoneOptions } from '@/services/device/liveAudio/pcmMicrophone.types';
import { supabase } from '@/services/session/supabase';
import { pollUntil } from '@/services/timing';
import { signInNewUser } from '@/testing/testUser';
import { createDictation } from './dictation';

const mockDevice = {
  isAllowed: true,
  isInRecordingMode: false,
  listening: new Set<MicrophoneOptions>(),
  onStart() {},
};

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
registerHost(({ title }) => alerts.push(title));

beforeAll(() => signInNewUser());
afterAll(() => supabase.auth.stopAutoRefresh());
afterEach(() => {
  expect(mockDevice).toMatchObject({ isInRecordingMode: false, listening: new Set() });
  Object.assign(mockDevice, { isAllowed: true, onStart() {} });
  alerts.length = 0;
});

function createInput() {
  const input = { text: '' };
  const dictation = createDictation({
    read: () => input.text,
    write: (text) => Object.assign(input, { text }),
  });
  return Object.assign(input, dictation);
}

/** Starts, and speaks until the service has agreed with itself on two words. */
async function dictate() {
  const input = createInput();
  await input.start();
  const chunk = { base64: Buffer.alloc(6400).toString('base64'), rms: 0, peak: 0 };
  for (const { onChunk } of mockDevice.listening) for (let word = 0; word < 4; word++) onChunk(chunk);
  await pollUntil(async () => input.text, { isDone: (text) => text === 'book the', intervalMs: 10 });
  return input;
}

test('a second microphone waits for the last words of the first', async () => {
  const first = await dictate();
  const second = createInput();
  await second.start();
  expect([first.text, first.status.snapshot()]).toEqual(['Book the morning ferry to Skerry.', 'idle']);
  expect([second.status.snapshot(), mockDevice.listening.size, mockDevice.isInRecordingMode]).toEqual([
    'recording',
    1,
    true,
  ]);
  await second.cancel();
});

test('an edit after the stop is the last word', async () => {
  const input = await dictate();
  const stopping = input.stop();
  input.text = 'Cancel the';
  await stopping;
  expect([input.text, input.status.snapshot()]).toEqual(['Cancel the', 'idle']);
});

test('a start that is cancelled at its last step leaves the microphone off, without an alert', async () => {
  const input = createInput();
  mockDevice.onStart = input.cancel;
  await input.start();
  expect([input.status.snapshot(), alerts]).toEqual(['idle', []]);
});

test('a refusal is explained, and the question for leave does not count as leaving the app', async () => {
  const input = createInput();
  mockDevice.isAllowed = false;
  await input.start();
  expect([input.status.snapshot(), alerts]).toEqual(['idle', ['Microphone permission']]);

  mockDevice.isAllowed = true;
  await Promise.all([input.start(), input.stop()]);
  expect(input.status.snapshot()).toBe('recording');
  await input.cancel();
});
