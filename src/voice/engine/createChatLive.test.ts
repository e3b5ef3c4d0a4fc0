/*
 * Runs `createChatLive` through whole calls: choosing a provider, connecting, switching, hanging
 * up, saving and starting again. `setUp` replaces the config, the GPT-Live check and the engine
 * loader, while the controller and the choice of provider are real. Many tests stop a call
 * halfway, with a blocked step or a promise that never resolves, and then act on the controller.
 * They use `settle` to let the pending steps continue up to that point.
 */
import { router } from 'expo-router';
import { setup } from '@/auth/stores/setup';
import { registerHost } from '@/services/alerts';
import { createStore } from '@/services/createStore';
import { recorder } from '@/services/device/media/recorder';
import { settle } from '@/testing/testClock';
import { testConversation } from '@/testing/testConversation';
import { createTestGeminiCall } from '@/testing/testGeminiCall';
import { onVoiceWorkHandoff } from '@/voice/tasks/workHandoff';
import { createChatLive } from './createChatLive';
import { endCallForRecording } from './endCallForRecording';
import type { ChatLiveSources } from './liveEngines';
import { normalizeLiveVoiceConfig } from './liveVoiceConfig';
import { runningCall } from './runningCall';

jest.mock('expo-router', () => ({ router: { replace: jest.fn() } }));

const PREFERS_GPT = { eligible: true, available: true, preference: 'gpt-live' };

/** Both providers use the Gemini engine here, each with its own fakes. */
function setUp(answer: object | Error, sources: Partial<ChatLiveSources> = {}) {
  // A store, so that a test can change the service's answer between two calls. An `Error` in it
  // makes `fetchConfig` reject.
  const config = createStore(answer);
  const engines = { gemini: createTestGeminiCall(), 'gpt-live': createTestGeminiCall() };
  // A provider gets the same fake engine for each of its calls, so `seen` collects the requests of
  // several calls.
  const loadEngine = jest.fn(async (provider: keyof typeof engines) => () => engines[provider].engine);
  const call = createChatLive({
    async fetchConfig() {
      if (config.snapshot() instanceof Error) throw config.snapshot();
      return normalizeLiveVoiceConfig(config.snapshot());
    },
    isGptLiveSupported: async () => true,
    loadEngine,
    ...sources,
  });
  return { call, config, engines, loadEngine };
}

// The empty `customFunctionDeclarations` array still counts, because `chooseProvider` only checks
// whether there is one. It doesn't look at `eligible` itself, so that row depends on
// `normalizeLiveVoiceConfig`.
test.each([
  [PREFERS_GPT, undefined, 'gpt-live'],
  [PREFERS_GPT, { customFunctionDeclarations: [] }, 'gemini'],
  [{ ...PREFERS_GPT, available: false }, undefined, 'gemini'],
  [{ ...PREFERS_GPT, eligible: false }, undefined, 'gemini'],
  [new Error('Offline'), undefined, 'gemini'],
])('with %j and the options %j only %s is loaded', async (answer, options, liveProvider) => {
  const { call, loadEngine } = setUp(answer);
  expect(loadEngine).not.toHaveBeenCalled();
  await call.connect(options);
  expect(call.snapshot()).toMatchObject({ liveProvider, connectionState: 'connected', error: null });
  expect(loadEngine.mock.calls).toEqual([[liveProvider]]);
  // `connect` checks for an active call before it changes any state, so this attempt leaves the
  // running call as it is.
  await expect(call.connect()).rejects.toThrow('End the active voice call first.');
});

test('if the build lacks GPT-Live, the call uses Gemini and shows a notice', async () => {
  // `chooseProvider` treats a rejected check like the answer `false`. The notice is then shown in
  // `error`, although the call is connected.
  const { call } = setUp(PREFERS_GPT, { isGptLiveSupported: () => Promise.reject(new Error('No module')) });
  await call.connect();
  expect(call.snapshot()).toMatchObject({
    liveProvider: 'gemini',
    error: expect.stringContaining('needs a rebuilt app'),
  });
  call.clearError();
  expect(call.snapshot()).toMatchObject({ connectionState: 'connected', error: null });
});

test.each(['before an engine is chosen', 'while that connects'])(
  'mute switches that are pressed %s apply to the call that opens',
  async (when) => {
    const { call, engines } = setUp({});
    const open = engines.gemini.block('setup');
    const connecting = call.connect();
    // Without this wait there is no engine yet: the switches are stored in `overrides`, and
    // `openCall` applies them once it has called the engine's `connect`. With it, the engine is
    // already waiting in its setup, and gets the commands directly.
    if (when.startsWith('while')) await settle();
    call.toggleMic();
    call.toggleMute();
    expect(call.snapshot()).toMatchObject({ isMicMuted: true, isMuted: true });
    await settle();
    await open();
    await connecting;
    expect(call.snapshot()).toMatchObject({
      connectionState: 'connected',
      isMicMuted: true,
      isMuted: true,
    });
    expect(engines.gemini.speak()).toBe(false);
    call.toggleMic();
    expect(engines.gemini.speak()).toBe(true);
    // `openCall` removes the stored switches when it hands them to the engine. The next call must
    // not apply the old microphone switch again.
    await call.disconnect();
    await call.connect();
    expect(call.snapshot().isMicMuted).toBe(false);
  },
);

test('a speaker that was switched off before the call stays off in it, and is on again for the next', async () => {
  const { call } = setUp({});
  const isMuted = () => call.snapshot().isMuted;
  // The second round shows that the first has left nothing behind. If the speaker were still off,
  // `toggleMute` would switch it on, and the first check would fail.
  for (let count = 0; count < 2; count++) {
    call.toggleMute();
    expect(isMuted()).toBe(true);
    await call.connect();
    expect(isMuted()).toBe(true);
    await call.disconnect();
    expect(isMuted()).toBe(false);
  }
});

test('"Go to chat" works before an engine has loaded', () => {
  const { call } = setUp({});
  const handOffs = jest.fn();
  const stop = onVoiceWorkHandoff(handOffs);
  // `connect` publishes its state before its first wait, so `goToChat` runs in the same tick,
  // without an engine. It takes the chat from the controller's state instead.
  void call.connect();
  call.goToChat();
  stop();
  void call.disconnect();
  expect(handOffs).toHaveBeenCalledTimes(1);
});

test.each([
  ['done', 'connected', []],
  ['consent', 'disconnected', [['/(auth)/ai-consent']]],
] as const)('a call waits until the consent is known, and with "%s" it is %s', async (step, state, led) => {
  jest.mocked(router.replace).mockClear();
  // `openCall` waits for the config and the setup together. Even with the config known, no engine
  // may load before the setup has an answer.
  setup.set('checking');
  const { call, loadEngine } = setUp({});
  const connecting = call.connect();
  await settle();
  expect([call.snapshot().connectionState, loadEngine.mock.calls]).toEqual(['connecting', []]);

  setup.set(step);
  await connecting;
  // This resets the shared store for later tests. It also shows that a call which was given up for
  // the consent doesn't come back when the setup is done.
  setup.set('done');
  expect([call.snapshot().connectionState, jest.mocked(router.replace).mock.calls]).toEqual([state, led]);
});

test('a refused microphone shows an alert that leads to the settings, and no error', async () => {
  // The refusal makes `openCall` give up the attempt before it loads an engine, so the state
  // returns to idle without an error.
  jest.spyOn(recorder, 'requestPermission').mockResolvedValueOnce(false);
  const alert = jest.fn();
  const stop = registerHost(alert);
  const { call } = setUp(PREFERS_GPT);
  await call.connect();
  stop();
  expect(alert.mock.calls).toMatchObject([
    [{ title: 'Microphone permission', buttons: [{ text: 'Cancel' }, { text: 'Open Settings' }] }],
  ]);
  expect(call.snapshot()).toMatchObject({ connectionState: 'disconnected', error: null });
});

test("a notice from a running call isn't shown as an error after hanging up", async () => {
  const { call } = setUp({});
  await call.connect();
  call.startScreenShare();
  expect(call.snapshot()).toMatchObject({ connectionState: 'connected', error: expect.any(String) });
  await call.disconnect();
  expect(call.snapshot().error).toBeNull();
});

test('hanging up while an engine is being chosen connects nothing, and the next call can start at once', async () => {
  const { call, engines } = setUp({});
  const first = call.connect();
  // No engine exists yet, so this gives up the attempt synchronously, and the `connect` below
  // isn't refused. The first attempt later sees that it is no longer the current one, and stops
  // before it reaches the engine: one request in all.
  void call.disconnect();
  expect(call.snapshot().connectionState).toBe('disconnected');
  await Promise.all([first, call.connect()]);
  expect([call.snapshot().connectionState, engines.gemini.seen.requests.length]).toEqual(['connected', 1]);
});

test("the first words of a call that was hung up while connecting aren't sent in the next one", async () => {
  const { call, engines } = setUp({});
  const { gates, seen } = engines.gemini;
  const onOpen = jest.fn();
  const token = createStore(false);
  // The first call's token stays out until the store changes, so that call can be made to continue
  // after the second has connected.
  gates.token = () => new Promise<void>((resolve) => token.subscribe(resolve));
  const first = call.connect({ firstWords: 'Interview me', onOpen });
  await settle();
  void call.disconnect();
  gates.token = undefined;
  await call.connect({});
  // The first `openCall` continues now, and the engine they share reports "connected" because of
  // the second call. Only the comparison with `attempt` keeps it from calling `onOpen` and sending
  // the old words.
  token.set(true);
  await first;
  expect(call.snapshot().connectionState).toBe('connected');
  expect([JSON.stringify(seen.sent).includes('Interview me'), onOpen.mock.calls]).toEqual([false, []]);
});

test("a call that is lost while its first words are being sent doesn't block the next one", async () => {
  const { call, engines } = setUp({});
  const { engine } = engines.gemini;
  // The promise of `connect` never settles either. The next call can start only because `openCall`
  // clears `attempt` before it sends the first words.
  engine.sendText = () => new Promise(() => {});
  void call.connect({ firstWords: 'Interview me' });
  await settle();
  expect(call.snapshot().connectionState).toBe('connected');
  // The engine is disconnected directly, as the controller's `disconnect` would also give up the
  // attempt and hide a block.
  await engine.disconnect();
  await call.connect({});
  expect(call.snapshot().connectionState).toBe('connected');
});

test("if the engine's code can't be loaded, the call fails", async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const { call } = setUp({}, { loadEngine: () => Promise.reject(new Error('Offline')) });
  await call.connect();
  expect(call.snapshot()).toMatchObject({
    connectionState: 'error',
    error: 'Could not connect. Please try again.',
  });
  // The failed call is only an override on the idle state, so removing it shows "disconnected"
  // again.
  call.clearError();
  expect(call.snapshot().connectionState).toBe('disconnected');
});

test('each call gets the current settings and place, but not the chat of the previous call', async () => {
  const { call, config, engines } = setUp(PREFERS_GPT);
  const talk = async () => {
    await call.connect();
    await call.disconnect();
  };
  const at = (visit: number, chatId: string) =>
    call.setConversation(testConversation({ visit, chatId }, 'boats'));
  at(1, 'first');
  await call.connect();
  // Both changes arrive during the first call, whose request has already gone out with "first".
  // The second call, also with GPT-Live, must ask for "second". The third runs on Gemini, which
  // had no call when the voice changed, and must still get "Leda".
  call.updateSettings({ voice: 'Leda' });
  at(2, 'second');
  await call.disconnect();
  await talk();
  config.set({});
  await talk();

  expect(engines['gpt-live'].seen.requests.map(({ chatId }) => chatId)).toEqual(['first', 'second']);
  expect(engines.gemini.seen.requests).toMatchObject([
    { chatId: 'second', voice: 'Leda', projectIds: ['boats'] },
  ]);
});

test.each([
  ['another', 2, true],
  ['the same', 1, undefined],
])(
  'a call that is saved while the next one is starting in %s conversation',
  async (_which, visit, isLate) => {
    const { call, engines } = setUp({});
    call.setConversation(testConversation({ visit: 1 }));
    await call.connect();
    await call.sendText('Ahoy');
    const release = engines.gemini.block('save');
    void call.disconnect();
    call.setConversation(testConversation({ visit }));
    // The second argument never resolves, so this attempt stays without an engine. The state
    // already has the new `sessionVisit`, while `engineVisit` is still 1. With visit 2 they
    // differ, and the save is marked as late; with visit 1 they are equal.
    void call.connect({}, () => new Promise(() => {}));
    await release();
    expect(call.snapshot().lastSavedChat?.isLate).toBe(isLate);
  },
);

test.each([
  ['stays open', 'connected'],
  ['is closed', 'disconnected'],
])('a call that starts again, while its screen %s, is then %s', async (screen, state) => {
  const { call, engines } = setUp({});
  await call.connect({});
  await call.sendText('Ahoy');
  const release = engines.gemini.block('save');
  call.restart();
  // `restart` is still waiting for the blocked save. This replaces `latestOptions` with a new
  // object, so the comparison in `restart` fails and no call starts.
  if (screen === 'is closed') call.clearLastSession();
  await release();
  await settle();
  expect(call.snapshot().connectionState).toBe(state);
});

test('files of a call don’t join the next one, which another provider runs', async () => {
  const { call, config, engines } = setUp({});
  call.updateSettings({ attachments: [{ type: 'document', url: 'https://a.example/plan.pdf' } as never] });
  await call.connect();
  await call.disconnect();
  config.set(PREFERS_GPT);
  await call.connect();
  // Each provider has run one call, so its first request is its only one.
  const attachments = [engines.gemini, engines['gpt-live']].map(({ seen }) => seen.requests[0]?.attachments);
  expect(attachments).toEqual([[expect.anything()], undefined]);
});

test('starting a call ends the call of another chat screen', async () => {
  const [first, second] = [setUp({}).call, setUp({}).call];
  // `start` makes each controller register its active call in `runningCall`. Without that, the
  // second `connect` wouldn't find the call it has to end.
  const stops = [first.start(), second.start()];
  await first.connect();
  await second.connect();
  expect([first, second].map(({ snapshot }) => snapshot().connectionState)).toEqual([
    'disconnected',
    'connected',
  ]);
  // The first call's cleanup sets `runningCall` to null, which must not remove the second call's
  // entry.
  expect(runningCall.snapshot()).toBe(second);
  for (const stop of stops) stop();
});

test('starting a recording ends the running call and shows an alert', async () => {
  const titles: string[] = [];
  const stopAlerts = registerHost(({ title }) => titles.push(title));
  const { call } = setUp({});
  const stop = call.start();
  await call.connect();
  endCallForRecording();
  // The second request finds no running call, so there is still only one alert. Neither is
  // awaited: the state must show the end at once.
  endCallForRecording();
  expect([call.snapshot().connectionState, titles]).toEqual(['disconnected', ['Your voice call has ended']]);
  stop();
  stopAlerts();
});
