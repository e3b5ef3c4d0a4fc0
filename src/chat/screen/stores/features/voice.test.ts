/*
 * Starts calls from the live button or from a recipe, and checks what reaches the far end: the
 * voice, the instructions and the first words. `startScreen` joins a call from `createChatLive` to
 * a test engine, fills the query cache with a profile and personas, opens a stored chat and
 * connects the two. The engine's requests are collected in `seen`, while `gates` and `block` make
 * a step of connecting fail or wait. Connecting is asynchronous, so a test that needs an open call
 * waits for its state first.
 */
import { discardOnceSent, type PendingRecipe, pendingRecipe } from '@/recipes/stores/pendingRecipe';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { startTestChat, until } from '@/testing/testChatSession';
import { storeRows } from '@/testing/testChats';
import { settle } from '@/testing/testClock';
import { createTestGeminiCall } from '@/testing/testGeminiCall';
import { createChatLive } from '@/voice/engine/createChatLive';
import { REAL_SOURCES } from '@/voice/engine/liveEngines';
import { parseVoicePersonaList } from '@/voice/personas/data/voicePersona';
import { voicePersonasQuery } from '@/voice/personas/data/voicePersonas';
import { writeCaptionsMode } from '@/voice/ui/stores/captionsMode';
import { applyPendingRecipe } from '../conversation/arrivals';
import { openConversation } from '../conversation/openConversation';
import { openSheet } from '../sheets';
import { connectLiveVoice } from './connectLiveVoice';
import { closeLiveVoice, launchRecipeInLiveVoice, startLiveVoice } from './voice';

const COACH = { id: 'coach', name: 'Coach', instructions: 'Cheer.', defaultVoice: 'Leda' };
const PILOT = { id: 'pilot', name: 'Pilot', instructions: 'Be brief.', defaultVoice: 'Orus' };

let stopAll: () => Promise<void>;
// The arrow function matters: `stopAll` is assigned only once a test has called `startScreen`, so
// passing the variable itself would register undefined.
afterEach(() => stopAll());

async function startScreen({ hasSeenPicker = true, personas = [] as object[] } = {}) {
  const far = createTestGeminiCall();
  // Replaces the loading of the engine alone. The other sources stay as they are in
  // `REAL_SOURCES`.
  const call = createChatLive({ ...REAL_SOURCES, loadEngine: async () => () => far.engine });
  const { chat, fault, stop } = await startTestChat({}, call);
  // With false, `connectAsPersona` loads the personas before it connects, and gives up if the list
  // is empty. With true, it skips that check.
  queryClient.setQueryData(queryKeys.profile, { has_seen_voice_picker: hasSeenPicker });
  queryClient.setQueryData(voicePersonasQuery.queryKey, parseVoicePersonaList({ personas }));
  const [chatId = ''] = await storeRows('chats', [{ title: 'Call' }]);
  openConversation(chat, chatId);
  const disconnect = connectLiveVoice(chat);
  stopAll = () => {
    // The link goes first, while the chat that it watches still runs.
    disconnect();
    return stop();
  };
  const untilConnected = () => until(() => call.snapshot().connectionState === 'connected');
  return { ...far, chat, call, fault, untilConnected };
}

test('the live button connects as the default persona, even if no voice was ever chosen', async () => {
  const { chat, seen, untilConnected } = await startScreen({ hasSeenPicker: false, personas: [PILOT] });
  startLiveVoice(chat);
  await untilConnected();
  expect(seen.requests).toMatchObject([
    { voice: 'Orus', systemInstruction: expect.stringContaining('Persona: Pilot') },
  ]);
});

test.each([
  ['is the default by itself', undefined, 'Kore', 'Puck'],
  ['was made the default by the user', 'pilot', 'Orus', 'Orus'],
])('the voice of a persona that %s', async (_case, defaultPersonaId, first, second) => {
  const { chat, call, seen, untilConnected } = await startScreen();
  const list = parseVoicePersonaList({ personas: [PILOT], defaultPersonaId });
  queryClient.setQueryData(voicePersonasQuery.queryKey, list);
  // The profile's voice changes between the two calls. A persona that is the default by itself
  // follows it, with Kore and then Puck. One that the user made the default keeps its own voice,
  // Orus, both times.
  for (const gemini_live_voice of ['Kore', 'Puck']) {
    queryClient.setQueryData(queryKeys.userInit, { profile: { gemini_live_voice } });
    startLiveVoice(chat);
    await untilConnected();
    // While a call is active, `connectAsPersona` returns early, so the second round would make no
    // request.
    await call.disconnect();
  }
  expect(seen.requests.map(({ voice }) => voice)).toEqual([first, second]);
  expect(seen.requests.at(-1)?.systemInstruction).toContain('Persona: Pilot');
});

test('a failed request for the personas doesn’t mean that there are none', async () => {
  const { chat, fault, untilConnected } = await startScreen({ hasSeenPicker: false });
  await fault({ path: '/api/voice/personas', status: 503, times: 9 });
  // Drops the list that `startScreen` put into the cache. Otherwise the failing request would go
  // unnoticed behind it.
  await queryClient.resetQueries({ queryKey: voicePersonasQuery.queryKey });
  startLiveVoice(chat);
  await untilConnected();
  // Without data, the check for an empty list in `connectAsPersona` doesn't hold, so the call goes
  // on. An empty list would have stopped it.
  expect(queryClient.getQueryData(voicePersonasQuery.queryKey)).toBeUndefined();
});

test('the settings follow the persona in use, unless the user has written instructions', async () => {
  const { chat, call } = await startScreen({ personas: [PILOT] });
  const change = (changes: object) =>
    queryClient.setQueryData(
      voicePersonasQuery.queryKey,
      parseVoicePersonaList({ personas: [{ ...PILOT, ...changes }, COACH] }),
    );
  const inSettings = () => call.snapshot().settings.voice;
  const { callPersona } = chat;
  change({ defaultVoice: 'Puck' });
  expect(inSettings()).toBe('Puck');
  openSheet(chat, 'liveVoice', true);
  const [coach] = parseVoicePersonaList({ personas: [COACH] }).personas;
  if (coach) callPersona.pick(coach);
  // This changes Pilot while Coach is in use, so the settings must keep Coach's voice, Leda.
  change({ defaultVoice: 'Kore' });
  expect([inSettings(), callPersona.snapshot()?.name]).toEqual(['Leda', 'Coach']);
  call.updateSettings({ systemInstruction: 'Be loud' });
  closeLiveVoice(chat);
  // Closing the overlay brings back Pilot as the persona. The voice stays Leda rather than Kore,
  // as the settings no longer follow the persona once the user has written instructions.
  expect([inSettings(), callPersona.snapshot()?.name]).toEqual(['Leda', 'Pilot']);
});

test.each([
  ['a voice has yet to be chosen', false],
  ['the call is cancelled at once', true],
])('nothing connects when %s', async (_case, hasSeenPicker) => {
  // No personas are passed, so with `hasSeenPicker` false the empty list ends the attempt before
  // `connect`.
  const { chat, call } = await startScreen({ hasSeenPicker });
  startLiveVoice(chat);
  // `startLiveVoice` runs without a pause up to `call.connect`, so this cancels a call that is
  // already on its way.
  if (hasSeenPicker) void call.disconnect();
  // There is no change to wait for if nothing happens, so let the pending work finish before
  // looking.
  await settle();
  expect(call.snapshot().connectionState).toBe('disconnected');
});

test('a recipe applies to its own call only, which begins with its prompt', async () => {
  const { chat, call, seen } = await startScreen();
  const recipe = {
    metadata: { name: 'Quiz' },
    prompt: 'Ask me about knots',
    launchOptions: { webSearch: false },
  };
  launchRecipeInLiveVoice(chat, recipe as unknown as PendingRecipe);
  await until(() => seen.sent.at(-1)?.realtimeInput?.text === recipe.prompt);
  await call.disconnect();
  // Connects without options. The recipe went in as overrides of the first call, so its
  // instructions and its `webSearch: false` must be gone here: the pairs are [true, false], then
  // [false, true].
  await call.connect();
  expect(
    seen.requests.map(({ systemInstruction, searchEnabled }) => [
      systemInstruction.includes('recipe "Quiz"'),
      searchEnabled,
    ]),
  ).toEqual([
    [true, false],
    [false, true],
  ]);
});

test.each(['token', null] as const)(
  'a persona that is picked while a recipe’s call connects (%s) or has just opened speaks in it',
  async (step) => {
    const { call, chat, seen, block, untilConnected } = await startScreen({ personas: [PILOT, COACH] });
    openSheet(chat, 'liveVoice', true);
    // For 'token', connecting is held at that step until `release` is called. For null, nothing is
    // held, and the first call opens before the persona changes.
    const release = step && block(step);
    launchRecipeInLiveVoice(chat, { metadata: { name: 'Quiz' }, prompt: 'Ask me' } as PendingRecipe);
    await until(() => seen.requests.length === 1);
    if (!step) await untilConnected();
    const [coach] = parseVoicePersonaList({ personas: [COACH] }).personas;
    if (coach) chat.callPersona.pick(coach);
    call.restart();
    await release?.();
    await until(() => seen.requests.length === 2);
    await untilConnected();
    // The first request was made with Pilot's voice, the second with that of Coach, who was picked
    // in between.
    expect(seen.requests.map(({ voice }) => voice)).toEqual(['Orus', 'Leda']);
    // A restart continues the same call, so the recipe has to survive it, unlike a new call after
    // `disconnect`.
    expect(seen.requests[1]?.systemInstruction).toContain('recipe "Quiz"');
  },
);

test('a recipe whose call failed doesn’t apply to the next call', async () => {
  const { chat, call, seen, gates, untilConnected } = await startScreen();
  const logged = jest.spyOn(console, 'error').mockImplementation(() => {});
  // Makes the call fail after its request has been recorded, which is why two requests are
  // expected at the end.
  gates.microphone = () => Promise.reject(new Error('Refused'));
  launchRecipeInLiveVoice(chat, { metadata: { name: 'Quiz' }, prompt: 'Ask me' } as PendingRecipe);
  await until(() => call.snapshot().connectionState === 'error');
  logged.mockRestore();
  closeLiveVoice(chat);

  gates.microphone = undefined;
  // `connectAsPersona` clears the error and passes empty options. Without them, `connect` would
  // take up those of the failed call, with the recipe in them.
  startLiveVoice(chat);
  await untilConnected();
  expect(seen.requests.map(({ systemInstruction }) => systemInstruction.includes('"Quiz"'))).toEqual([
    true,
    false,
  ]);
});

test('if the organisation forbids calls, a recipe for a call goes into the composer', async () => {
  const { chat, call } = await startScreen();
  const voice_mode = {
    policy_type: 'feature_gate',
    policy_key: 'voice_mode',
    policy_value: { enabled: false },
  };
  queryClient.setQueryData(queryKeys.userInit, { profile: {}, enterprise: { policies: [voice_mode] } });
  pendingRecipe.set({
    metadata: { id: 'quiz', name: 'Quiz', variables: [] as object[] } as PendingRecipe['metadata'],
    prompt: 'Ask me',
    settings: {},
    launchMode: 'live_voice',
  });
  applyPendingRecipe(chat);
  // `launchRecipeInLiveVoice` returns false under this policy before it opens the sheet or
  // connects, so the recipe has to turn up in `chat.next` instead.
  expect(call.snapshot().connectionState).toBe('disconnected');
  expect(chat.next.snapshot().recipe).toMatchObject({ prompt: 'Ask me' });
});

test('what was entered for a recipe is kept until its call has connected, even at a later attempt', async () => {
  const { chat, call, gates, untilConnected } = await startScreen();
  const forget = jest.fn();
  // Registers what to do once the recipe with this id counts as sent. `connectForRecipe` reports
  // that from `onOpen`, so a call that fails before opening must not trigger it.
  discardOnceSent('quiz', forget);
  const logged = jest.spyOn(console, 'error').mockImplementation(() => {});
  gates.microphone = () => Promise.reject(new Error('Refused'));
  pendingRecipe.set({
    metadata: { id: 'quiz', name: 'Quiz' } as PendingRecipe['metadata'],
    prompt: 'Ask me',
    settings: {},
    launchMode: 'live_voice',
  });
  applyPendingRecipe(chat);
  await until(() => call.snapshot().connectionState === 'error');
  logged.mockRestore();
  expect(forget).not.toHaveBeenCalled();

  gates.microphone = undefined;
  // Without arguments, `connect` uses the options of the failed call again, including `onOpen`.
  // That is how the later attempt still reports the recipe as sent.
  void call.connect();
  await untilConnected();
  expect(forget).toHaveBeenCalledTimes(1);
});

test('a new word changes only the last caption, and typed text is shown in every mode', async () => {
  const { chat, call, modelSays } = await startScreen();
  await call.connect();
  call.sendText('Ahoy');
  modelSays('Hello');
  // The model's "Hello" is missing here, as the captions mode doesn't show speech yet. Typed text
  // appears regardless.
  expect(chat.voice.snapshot().captions).toMatchObject([
    { content: 'Ahoy', voiceMetadata: { kind: 'text' } },
  ]);
  writeCaptionsMode('full');
  const [first] = chat.voice.snapshot().captions;
  modelSays(' there');
  const { captions } = chat.voice.snapshot();
  // Compares by identity: the caption that didn't change must stay the same object, while "Hello"
  // and " there" merge into one caption after it.
  expect(captions[0]).toBe(first);
  expect(captions).toMatchObject([
    { content: 'Ahoy' },
    { role: 'assistant', content: 'Hello there', isStreaming: true },
  ]);
});
