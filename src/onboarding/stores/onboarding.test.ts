import { waitFor } from '@testing-library/react-native';
import { router } from 'expo-router';
import { createStore } from '@/services/createStore';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { wait } from '@/services/timing';
import { patch } from '@/services/watchStores';
import { prepareService, signInNewUser } from '@/testing/testUser';
import { REAL_SOURCES } from '@/voice/engine/liveEngines';
import type { LiveTurn } from '@/voice/engine/liveTurns';
import { IDLE_LIVE_STATE, type LiveConnectOptions, type LiveVoiceEngine } from '@/voice/engine/liveVoice';
import * as api from '../data/onboardingApi';
import { readKeptConversation } from './keptConversation';
import { createOnboarding, type Onboarding } from './onboarding';

jest.mock('expo-router', () => ({ router: { replace: jest.fn() } }));
jest.mock('@/services/device/system/foreground', () => ({
  isInForeground: () => true,
  onForegroundChange: jest.fn(() => () => {}),
}));

/** Like the real one, it keeps the turns until they are saved, and empties them then. */
function standInEngine() {
  const state = createStore(IDLE_LIVE_STATE);
  const calls: LiveConnectOptions[] = [];
  const save = { takes: Promise.resolve() };
  const engine: Partial<LiveVoiceEngine> = {
    ...state,
    async connect(options = {}) {
      calls.push(options);
      patch(state, {
        connectionState: 'connected',
        turns: [{ role: 'user', transcript: 'I teach' } as LiveTurn],
      });
    },
    async disconnect() {
      patch(state, { connectionState: 'disconnected' });
      await save.takes;
      patch(state, { turns: [] });
    },
    triggerGreeting() {},
    dispose() {},
  };
  jest.spyOn(REAL_SOURCES, 'loadEngine').mockResolvedValue(() => engine as LiveVoiceEngine);
  return { calls, save };
}

let leave: () => void;
afterEach(() => {
  leave();
  jest.restoreAllMocks();
});

const reach = ({ state }: Onboarding, phase: string) =>
  waitFor(() => expect(state.snapshot().phase).toBe(phase));

function say({ write, sendTypedMessage }: Onboarding, words: string) {
  write(words);
  return sendTypedMessage();
}

let userId: string;
const meetFault = (fault: object) => prepareService('/local/faults', { for: userId, ...fault });

async function beginCall() {
  ({ id: userId } = await signInNewUser({ onboarding: 'needed' }));
  const { calls, save } = standInEngine();
  const generations = jest.spyOn(api, 'requestGeneration');
  const onboarding = createOnboarding();
  leave = onboarding.show(() => {});
  await reach(onboarding, 'language');
  await onboarding.continueFromLanguage();
  await onboarding.startVoiceOnboarding();
  const callTool = async (name: string, args = {}) =>
    calls.at(-1)?.onCustomToolCall?.(name, args, { sessionId: '', callId: '' });
  return { onboarding, calls, save, generations, callTool };
}

test('the finish button and the closing line make one workspace, from all that was said', async () => {
  const { onboarding, generations, callTool } = await beginCall();
  await callTool('generate_artifacts');
  await Promise.all([onboarding.generateWorkspace(), onboarding.generateWorkspace()]);
  expect(onboarding.state.snapshot().phase).toBe('reveal');
  expect(generations.mock.calls).toMatchObject([[{ transcript: [{ role: 'user', content: 'I teach' }] }]]);
});

test('after Back nothing is generated, and the next call waits for the save of the last', async () => {
  const { onboarding, calls, save, generations, callTool } = await beginCall();
  let finishSave = () => {};
  save.takes = new Promise((resolve) => {
    finishSave = resolve;
  });
  await callTool('generate_artifacts');
  onboarding.backToLanguage();
  await onboarding.continueFromLanguage();
  const starting = onboarding.startVoiceOnboarding();
  // Longer than the wait for a closing line.
  await wait(1500);
  expect(calls).toHaveLength(1);
  expect(generations).not.toHaveBeenCalled();

  finishSave();
  await starting;
  expect(onboarding.live.call.snapshot()).toMatchObject({
    connectionState: 'connected',
    turns: [{ transcript: 'I teach' }],
  });
});

test('a failed generation is tried again with what was said', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const { onboarding, generations } = await beginCall();
  await meetFault({ path: '/api/onboarding/generate', status: 503 });
  await onboarding.generateWorkspace();
  expect(onboarding.state.snapshot().phase).toBe('error');
  await onboarding.tryAgain();
  expect(onboarding.state.snapshot()).toMatchObject({ phase: 'reveal', reveal: { projects: [{}] } });
  expect(generations.mock.calls[1]).toEqual(generations.mock.calls[0]);
});

test('after a failed generation the model may ask for another', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const { onboarding, generations, callTool } = await beginCall();
  generations.mockRejectedValueOnce(new Error('Offline'));
  await callTool('generate_artifacts');
  await reach(onboarding, 'error');

  onboarding.backToLanguage();
  await onboarding.continueFromLanguage();
  await onboarding.startVoiceOnboarding();
  await callTool('generate_artifacts');
  await callTool('generate_artifacts');
  await reach(onboarding, 'reveal');
  expect(generations).toHaveBeenCalledTimes(2);
});

test('while a skip is being saved the finish button builds nothing', async () => {
  const { onboarding, generations } = await beginCall();
  await Promise.all([onboarding.skipOnboarding(), onboarding.generateWorkspace()]);
  expect(generations).not.toHaveBeenCalled();
});

test('Back gives up a typed message, which neither fails the screen nor blocks the next', async () => {
  const { onboarding } = await beginCall();
  await onboarding.startTypedOnboarding();
  jest
    .spyOn(api, 'sendOnboardingChat')
    .mockImplementationOnce((_, signal) => wait(60_000, signal).then(() => ''));
  const sending = say(onboarding, 'I teach');
  onboarding.backToLanguage();
  await sending;
  expect(onboarding.state.snapshot()).toMatchObject({ phase: 'language', reply: 'none' });
});

test('a message without a reply stays in its conversation, and the reply can be asked for again', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const { onboarding } = await beginCall();
  await onboarding.startTypedOnboarding();
  await meetFault({ path: '/api/onboarding/chat', status: 503, times: 2 });
  await say(onboarding, 'I teach');
  const { messages } = onboarding.state.snapshot();
  expect(onboarding.state.snapshot()).toMatchObject({ phase: 'typing', reply: 'failed' });
  expect(messages).toMatchObject([{}, { role: 'user', content: 'I teach' }]);

  await onboarding.askForReply();
  expect(onboarding.state.snapshot()).toMatchObject({ reply: 'none', messages: [...messages, {}] });
});

test.each([
  ['is lost after the service has acted', { loseAnswer: true }],
  ['is cut off while the service is at work', { cut: 300 }],
])('a generation whose answer %s makes one workspace, which is shown', async (_, fault) => {
  const { onboarding } = await beginCall();
  await meetFault({ path: '/api/onboarding/generate', ...fault });
  await onboarding.generateWorkspace();
  expect(onboarding.state.snapshot()).toMatchObject({ phase: 'reveal', reveal: { projects: [{}] } });
});

/** The app ends, and begins anew. */
async function restart() {
  leave();
  const onboarding = createOnboarding();
  leave = onboarding.show(() => {});
  await waitFor(() => expect(onboarding.state.snapshot().phase).not.toBe('loading'));
  return onboarding;
}

test('a typed conversation goes on after a restart, and after a way back to the languages', async () => {
  const { onboarding } = await beginCall();
  await onboarding.startTypedOnboarding();
  await say(onboarding, 'I teach');
  onboarding.write('Mostly');
  const said = { messages: [{}, { content: 'I teach' }, {}], draft: 'Mostly' };

  const restarted = await restart();
  expect(restarted.state.snapshot()).toMatchObject({ phase: 'typing', ...said });
  // The reply has suggested it.
  expect(restarted.connectionList.snapshot()).toMatchObject([{ app: 'gmail', status: 'suggested' }]);
  restarted.backToLanguage();
  await restarted.startTypedOnboarding();
  expect(restarted.state.snapshot()).toMatchObject({ phase: 'typing', ...said });

  await restarted.skipOnboarding();
  expect(await readKeptConversation()).toBeNull();
});

test('what is typed is stored once the user pauses, or leaves the app, and never after a skip', async () => {
  const { onboarding } = await beginCall();
  await onboarding.startTypedOnboarding();
  const stored = jest.spyOn(keyValueStore, 'setItem');
  for (const draft of ['M', 'Mo', 'Mos', 'Most']) onboarding.write(draft);
  await waitFor(async () => expect(await readKeptConversation()).toMatchObject({ draft: 'Most' }));
  expect(stored).toHaveBeenCalledTimes(1);

  onboarding.write('Mostly');
  for (const [tell] of jest.mocked(onForegroundChange).mock.calls) tell(false, 'background');
  expect(await readKeptConversation()).toMatchObject({ draft: 'Mostly' });

  onboarding.write('Mostly boats');
  await onboarding.skipOnboarding();
  onboarding.write('Late');
  await wait(400);
  expect(await readKeptConversation()).toBeNull();
});

test.each([
  ['is still being made', { delay: 1500 }],
  ['has been made', { loseAnswer: true }],
])(
  'a workspace that %s when the app ends is made once',
  async (_, fault) => {
    const { onboarding } = await beginCall();
    await meetFault({ path: '/api/onboarding/generate', ...fault });
    void onboarding.generateWorkspace();
    await reach(onboarding, 'generating');
    await wait(300);
    const restarted = await restart();
    await reach(restarted, 'reveal');
    expect(restarted.state.snapshot().reveal?.projects).toHaveLength(1);
  },
  30_000,
);

test('a generation that has failed is tried again after a restart, at once', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const { onboarding } = await beginCall();
  await meetFault({ path: '/api/onboarding/generate', status: 503 });
  await onboarding.generateWorkspace();
  const restarted = await restart();
  expect(restarted.state.snapshot().phase).toBe('error');
  await restarted.tryAgain();
  expect(restarted.state.snapshot()).toMatchObject({ phase: 'reveal', reveal: { projects: [{}] } });
});

test("the model's tools list apps, mark them, and end the onboarding", async () => {
  const { onboarding, callTool } = await beginCall();
  await callTool('suggest_connection', { app: 'slack', reason: 'Your team is there' });
  expect(await callTool('suggest_connection', { app: 'fax' })).toMatchObject({ app: 'fax' });
  await callTool('mark_connection_result', { app: 'slack', status: 'failed' });
  await callTool('mark_connection_result', { app: 'slack', status: 'pending' });
  expect(await callTool('start_task')).toMatchObject({ status: 'error' });
  expect(onboarding.connectionList.snapshot()).toMatchObject([
    { app: 'slack', status: 'failed', reason: 'Your team is there', redirectUrl: expect.any(String) },
  ]);

  jest.mocked(router.replace).mockClear();
  await callTool('end_discovery');
  await waitFor(() => expect(router.replace).toHaveBeenCalledWith('/(tabs)'));
  expect(await api.fetchOnboardingStart()).toMatchObject({ isNeeded: false });
});
