/*
 * Plays whole onboardings through `createOnboarding`, against a test service that can be told to
 * fail and a fake voice engine. `begin` signs in a new user and stops after the language screen;
 * `beginTyping` and `beginCall` go on from there, and `restart` closes the screen and opens a new
 * onboarding on the same stored data. The tests then check the phase, the conversation, the
 * generation requests and the route. Timers are real, so the waits take actual time.
 */
import { waitFor } from '@testing-library/react-native';
import { router } from 'expo-router';
import { findRouteAtLaunch, findSetupRoute } from '@/auth/stores/setup';
import { createStore } from '@/services/createStore';
import { recorder } from '@/services/device/media/recorder';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { getCurrentSession } from '@/services/session/session';
import { noteSignedInUser } from '@/services/session/userChange';
import { wait } from '@/services/timing';
import { patch } from '@/services/watchStores';
import { STALE_FOR_MS } from '@/services/writeMemory';
import { prepareService, signInNewUser } from '@/testing/testUser';
import { REAL_SOURCES } from '@/voice/engine/liveEngines';
import type { LiveTurn } from '@/voice/engine/liveTurns';
import { IDLE_LIVE_STATE, type LiveConnectOptions, type LiveVoiceEngine } from '@/voice/engine/liveVoice';
import { newConversation } from '../data/conversation';
import * as api from '../data/onboardingApi';
import { readConversation, storeConversation } from '../data/storedConversation';
import { createOnboarding, type Onboarding } from './onboarding';

// Navigation is only recorded. Tests that expect a route after an earlier one clear the record
// first.
jest.mock('expo-router', () => ({ router: { replace: jest.fn() } }));
// The app never leaves the foreground by itself here. Tests take the registered listeners from the
// mock's calls and run them by hand.
jest.mock('@/services/device/system/foreground', () => ({
  isInForeground: () => true,
  onForegroundChange: jest.fn(() => () => {}),
}));

/** Creates a fake voice engine. Like the real one, it keeps the turns until they are saved. */
function createFakeEngine() {
  const state = createStore(IDLE_LIVE_STATE);
  const calls: LiveConnectOptions[] = [];
  // A test can replace this promise to keep `disconnect` waiting, as if the call were still being
  // saved.
  const save = { takes: Promise.resolve() };
  const engine: Partial<LiveVoiceEngine> = {
    ...state,
    async connect(options = {}) {
      // One entry for each call that was started, so its length counts the calls and its last
      // entry belongs to the current one.
      calls.push(options);
      patch(state, {
        connectionState: 'connected',
        turns: [{ id: `turn ${calls.length}`, role: 'user', transcript: 'I teach' } as LiveTurn],
      });
    },
    async disconnect() {
      patch(state, { connectionState: 'disconnected' });
      // The turns are cleared only after the save. If another call connected in the meantime, its
      // turns would be wiped as well.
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
// Closes the screen before the spies are restored, so that its clean-up still runs against the
// fakes.
afterEach(() => {
  leave();
  jest.restoreAllMocks();
});

const reach = ({ state }: Onboarding, phase: string) =>
  // Before a workspace is requested again, the app looks for an existing one, which may take some seconds.
  waitFor(() => expect(state.snapshot().phase).toBe(phase), { timeout: 5000 + STALE_FOR_MS });

/**
 * `toMatchObject` compares the lengths of arrays, so this demands exactly one message and one
 * reply: a message that was sent twice would fail.
 */
const answered = { messages: [{ content: 'I sail' }, { role: 'assistant' }], due: { is: 'words' } };
/**
 * Matches a workspace with exactly one project, whatever the project contains.
 */
const ready = { is: 'reveal', workspace: { projects: [{}] } };

function say({ write, sendTypedMessage }: Onboarding, words: string) {
  write(words);
  return sendTypedMessage();
}

let userId: string;
/**
 * Needs a signed-in user, because the fault is prepared for `userId` alone. Call it after `begin`
 * or `signInNewUser`, and just before the request that should fail.
 */
const failNext = (fault: object) => prepareService('/local/faults', { for: userId, ...fault });

/**
 * Signs in before creating the onboarding, and sets `leave` before waiting, so that the screen is
 * closed even if the language phase is never reached.
 */
async function begin() {
  ({ id: userId } = await signInNewUser({ onboarding: 'needed' }));
  const onboarding = createOnboarding();
  leave = onboarding.show(() => {});
  await reach(onboarding, 'language');
  await onboarding.continueFromLanguage();
  return onboarding;
}

async function beginTyping() {
  const onboarding = await begin();
  await onboarding.startTypedOnboarding();
  return onboarding;
}

/**
 * The fake engine is installed before the call starts. `generations` only observes: requests still
 * reach the test service unless a test mocks a result.
 */
async function beginCall() {
  const { calls, save } = createFakeEngine();
  const generations = jest.spyOn(api, 'requestGeneration');
  const onboarding = await begin();
  await onboarding.startVoiceOnboarding();
  // Looks up the latest call each time, so after a second call starts, tools run with that call's
  // handlers.
  const callTool = async (name: string, args = {}) =>
    calls.at(-1)?.onCustomToolCall?.(name, args, { sessionId: '', callId: '' });
  return { onboarding, calls, save, generations, callTool };
}

test('if the onboarding can’t be loaded, the app opens, and the next start offers the onboarding again', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  ({ id: userId } = await signInNewUser({ onboarding: 'needed' }));
  // Two tries to read the status, and one to read the profile.
  await failNext({ path: '/api/user/onboarding', status: 502, times: 3 });
  leave = createOnboarding().show(() => {});
  await waitFor(() => expect(router.replace).toHaveBeenLastCalledWith('/(tabs)'));
  const token = (await getCurrentSession())?.access_token ?? '';
  // Opening the app after a failure mustn't count as finishing the onboarding, so the route at
  // launch still leads to it.
  expect(await findRouteAtLaunch(token)).toBe('/(auth)/onboarding');
});

test('the finish button and the closing line make a single workspace, from the whole conversation', async () => {
  const { onboarding, generations, callTool } = await beginCall();
  await callTool('generate_artifacts');
  // Neither press is awaited, so both arrive while the tool's request to generate is still being
  // handled.
  onboarding.generateWorkspace();
  onboarding.generateWorkspace();
  await reach(onboarding, 'reveal');
  // The nested arrays fix the counts too: one request, whose transcript holds one message, the
  // turn that the fake engine added on connecting.
  expect(generations.mock.calls).toMatchObject([[{ transcript: [{ role: 'user', content: 'I teach' }] }]]);
});

test('after Back, nothing is generated, and the next call waits until the last one is saved', async () => {
  const { onboarding, calls, save, generations, callTool } = await beginCall();
  let finishSave = () => {};
  // The promise's executor runs at once, so `finishSave` is the real resolver before Back ends the
  // call.
  save.takes = new Promise((resolve) => {
    finishSave = resolve;
  });
  await callTool('generate_artifacts');
  onboarding.backToLanguage();
  await onboarding.continueFromLanguage();
  // Not awaited: this start can't finish until `finishSave` is called, and awaiting it here would
  // block the test.
  const starting = onboarding.startVoiceOnboarding();
  // Longer than the wait for a closing line.
  await wait(1500);
  expect(calls).toHaveLength(1);
  expect(generations).not.toHaveBeenCalled();

  finishSave();
  await starting;
  // The turn must come from the second call. Had that connected before the save was over, the
  // first call's `disconnect` would have emptied the turns afterwards.
  expect(onboarding.live.call.snapshot()).toMatchObject({
    connectionState: 'connected',
    turns: [{ transcript: 'I teach' }],
  });
});

test('if the user starts typing while the microphone permission is requested, no call starts, whatever they answer', async () => {
  const { calls } = createFakeEngine();
  const onboarding = await begin();
  // Does nothing until the permission has been requested; from then on it answers that request.
  let answerPermission = (_isAllowed: boolean) => {};
  jest.spyOn(recorder, 'requestPermission').mockImplementation(
    () =>
      new Promise((resolve) => {
        answerPermission = resolve;
      }),
  );
  const starting = onboarding.startVoiceOnboarding();
  await onboarding.startTypedOnboarding();
  // "Allowed" is the answer that could still start a call, so it is the one to try after the user
  // has chosen typing.
  answerPermission(true);
  await starting;
  expect([onboarding.state.snapshot().phase, calls]).toEqual(['typing', []]);
});

test('a failed generation is retried with the same conversation', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const { onboarding, generations } = await beginCall();
  // The service itself fails here, so the request passes through the real `requestGeneration`, and
  // its arguments can be compared with those of the retry.
  await failNext({ path: '/api/onboarding/generate', status: 503 });
  onboarding.generateWorkspace();
  await reach(onboarding, 'error');
  onboarding.tryAgain();
  await reach(onboarding, 'reveal');
  expect(onboarding.conversation.snapshot().due).toMatchObject(ready);
  expect(generations.mock.calls[1]).toEqual(generations.mock.calls[0]);
});

test('after a failed generation, the next call continues the conversation, and can generate again', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const { onboarding, calls, generations, callTool } = await beginCall();
  // This failure replaces the request, so nothing reaches the service, and the generation during
  // the second call is the first one it sees.
  generations.mockRejectedValueOnce(new Error('Offline'));
  await callTool('generate_artifacts');
  await reach(onboarding, 'error');

  onboarding.backToLanguage();
  await onboarding.continueFromLanguage();
  await onboarding.startVoiceOnboarding();
  // One value for each call: the first starts without history, and the second is told what the
  // user said in the first.
  expect(calls.map(({ systemInstruction }) => systemInstruction?.includes('User: I teach'))).toEqual([
    false,
    true,
  ]);
  // The tool is called twice but may generate once: with the failed request of the first call,
  // that makes two.
  await callTool('generate_artifacts');
  await callTool('generate_artifacts');
  await reach(onboarding, 'reveal');
  expect(generations).toHaveBeenCalledTimes(2);
});

test('while a skip is being saved, the finish button does nothing', async () => {
  const { onboarding, generations } = await beginCall();
  // The order matters: the skip is called first and ends the phase before it sends its request, so
  // the finish button comes while the skip is still under way.
  await Promise.all([onboarding.skipOnboarding(), onboarding.generateWorkspace()]);
  expect(generations).not.toHaveBeenCalled();
});

test('a reply that was pending when the user went back is requested again when they continue', async () => {
  const onboarding = await beginTyping();
  // The delay is far longer than the test, so the first request can end only by being dropped when
  // the user goes back.
  await failNext({ path: '/api/onboarding/chat', delay: 60_000 });
  const sending = say(onboarding, 'I sail');
  await wait(100);
  onboarding.backToLanguage();
  await sending;
  // A reply dropped by going back isn't a failure, so no error may be shown.
  expect(onboarding.state.snapshot()).toMatchObject({ phase: 'language', hasReplyFailed: false });

  // The conversation still ends with the user's unanswered message, so opening the typing phase
  // requests the reply without sending the message again.
  await onboarding.startTypedOnboarding();
  await waitFor(() => expect(onboarding.conversation.snapshot()).toMatchObject(answered));
});

test('a message without a reply stays in the conversation, and the reply can be requested again', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const onboarding = await beginTyping();
  await failNext({ path: '/api/onboarding/chat', status: 503, times: 2 });
  await say(onboarding, 'I sail');
  expect(onboarding.state.snapshot()).toMatchObject({ phase: 'typing', hasReplyFailed: true });
  expect(onboarding.conversation.snapshot().messages).toMatchObject([{ content: 'I sail' }]);

  await onboarding.requestReply();
  expect(onboarding.state.snapshot().hasReplyFailed).toBe(false);
  expect(onboarding.conversation.snapshot()).toMatchObject(answered);
});

// In both cases the app sees a failed request although the service has received it. Sending it
// again blindly could make a second workspace, which `ready` would reveal as a second project if
// both were listed.
test.each([
  ['is lost after the service has acted', { loseAnswer: true }],
  ['is cut off while the service is at work', { cut: 300 }],
])('a generation whose response %s makes a single workspace, which is shown', async (_, fault) => {
  const { onboarding } = await beginCall();
  await failNext({ path: '/api/onboarding/generate', ...fault });
  onboarding.generateWorkspace();
  await reach(onboarding, 'reveal');
  expect(onboarding.conversation.snapshot().due).toMatchObject(ready);
});

test('if the service has forgotten the session, the conversation continues in a new one', async () => {
  const onboarding = await beginTyping();
  // The service answers that it doesn't know this session. `inSession` then starts a new one and
  // repeats the request with its id, while the messages stay in the conversation.
  patch(onboarding.conversation, { sessionId: 'forgotten' });
  await say(onboarding, 'I sail');
  expect(onboarding.conversation.snapshot()).toMatchObject(answered);
});

test('a tab without a conversation doesn’t remove the stored one, and neither does another user', async () => {
  const onboarding = await beginTyping();
  const other = createOnboarding();
  const close = other.show(() => {});
  await reach(other, 'language');
  await say(onboarding, 'I sail');
  await waitFor(async () => expect(await readConversation()).toMatchObject(answered));
  // Changes the other tab's state, and closing it ends its storing. Neither may touch the record
  // that the first tab has written.
  await other.chooseLanguage('ne');
  close();

  // From here on, reading and storing concern another user, until the first one is noted again
  // below.
  noteSignedInUser('somebody else');
  const othersConversation = createStore(newConversation());
  const stopStoring = storeConversation(othersConversation);
  patch(othersConversation, { draft: 'I teach' });
  // Follows the change at once, without the usual pause, so the draft is stored only if stopping
  // writes what is pending.
  stopStoring();
  expect(await readConversation()).toMatchObject({ draft: 'I teach' });
  noteSignedInUser(userId);
  expect(await readConversation()).toMatchObject(answered);
});

test('a tab that shows the languages opens the app once the onboarding is finished in another', async () => {
  const onboarding = await begin();
  const other = createOnboarding();
  const close = other.show(() => {});
  await reach(other, 'language');
  // The tab that was shown last registered the last listener, so this one belongs to `other`.
  const [listener] = jest.mocked(onForegroundChange).mock.lastCall ?? [];
  await onboarding.skipOnboarding();
  // The skip has itself opened the app. Without clearing that call, the check below would pass
  // even if the other tab did nothing.
  jest.mocked(router.replace).mockClear();
  listener?.(true, 'active');
  await waitFor(() => expect(router.replace).toHaveBeenCalledWith('/(tabs)'));
  close();
});

/** Closes the app and starts it again. */
async function restart() {
  // The old screen must close first, as it then stores pending changes that the new one reads.
  // `leave` is replaced, so the clean-up after the test closes the new screen.
  leave();
  const onboarding = createOnboarding();
  leave = onboarding.show(() => {});
  await waitFor(() => expect(onboarding.state.snapshot().phase).not.toBe('loading'));
  return onboarding;
}

test('a typed conversation survives going back to the languages, and a restart', async () => {
  const onboarding = await beginTyping();
  await say(onboarding, 'I sail');
  onboarding.write('Mostly');
  onboarding.backToLanguage();

  const restarted = await restart();
  // The user had gone back to the languages, but a stored conversation reopens where it can
  // continue.
  expect(restarted.state.snapshot().phase).toBe('typing');
  expect(restarted.conversation.snapshot()).toMatchObject({ ...answered, draft: 'Mostly' });
  // The assistant's reply has suggested this app.
  expect(restarted.connectionList.snapshot()).toMatchObject([{ app: 'gmail', status: 'suggested' }]);

  await restarted.skipOnboarding();
  expect(await readConversation()).toBeNull();
});

test('after a failed generation and Back, a spoken conversation is still there, and continues by typing', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const { onboarding, generations } = await beginCall();
  generations.mockRejectedValueOnce(new Error('Offline'));
  onboarding.generateWorkspace();
  await reach(onboarding, 'error');
  onboarding.backToConversation();

  const restarted = await restart();
  // The failed generation doesn't decide where the conversation reopens: having been spoken, it
  // returns to the voice phase.
  expect(restarted.state.snapshot().phase).toBe('voice');
  const spokenMessage = { role: 'user', content: 'I teach' };
  expect(restarted.conversation.snapshot().messages).toMatchObject([spokenMessage]);
  await restarted.startTypedOnboarding();
  // The spoken message had no reply yet, so switching to typing requests one. The second message
  // is that reply.
  await waitFor(() => expect(restarted.conversation.snapshot().messages).toHaveLength(2));
  await say(restarted, 'Yes');
  await reach(restarted, 'reveal');
  // Four entries in order: the spoken message, a reply, "Yes" and a reply. The empty objects
  // accept any wording, but the number of entries must match.
  expect(generations.mock.lastCall?.[0].transcript).toMatchObject([
    spokenMessage,
    {},
    { content: 'Yes' },
    {},
  ]);
});

test('typed text is stored when the user pauses or leaves the app, but not after a skip', async () => {
  const onboarding = await beginTyping();
  const stored = jest.spyOn(keyValueStore, 'setItem');
  // Four changes without a pause between them must lead to one write, of the last draft.
  for (const draft of ['M', 'Mo', 'Mos', 'Most']) onboarding.write(draft);
  await waitFor(async () => expect(await readConversation()).toMatchObject({ draft: 'Most' }));
  expect(stored).toHaveBeenCalledTimes(1);

  onboarding.write('Mostly');
  // Reports to every registered listener that the app went to the background. The draft is read
  // right after that, so it can't have waited for the pause.
  for (const [listener] of jest.mocked(onForegroundChange).mock.calls) listener(false, 'background');
  expect(await readConversation()).toMatchObject({ draft: 'Mostly' });

  // Leaves a save pending when the skip begins. The skip stops the storing before it removes the
  // record, so neither this draft nor the later one may bring it back.
  onboarding.write('Mostly boats');
  await onboarding.skipOnboarding();
  onboarding.write('Late');
  await wait(400);
  expect(await readConversation()).toBeNull();
});

// The pause decides how far the service gets while the app is closed. Two long waits for a phase
// may follow each other, hence the longer time limit.
test.each([
  ['was still being made', 300],
  ['was ready', 2500],
])(
  'a workspace that %s when the app restarted is made once, and shown until it is opened',
  async (_, pause) => {
    const onboarding = await beginTyping();
    await say(onboarding, 'I sail');
    await say(onboarding, 'Yes');
    await reach(onboarding, 'generating');
    // Gives the generation request time to leave before the screen closes.
    await wait(100);
    leave();
    await wait(pause);
    const token = (await getCurrentSession())?.access_token ?? '';
    // A workspace that was requested but not opened keeps the onboarding as the route, or the user
    // would never be shown it.
    expect(await findSetupRoute(token)).toBe('/(auth)/onboarding');

    const restarted = await restart();
    await reach(restarted, 'reveal');
    expect(restarted.conversation.snapshot().due).toMatchObject(ready);
    expect(await findSetupRoute(token)).toBe('/(auth)/onboarding');
    await restarted.openWorkspace();
    expect(await findSetupRoute(token)).toBe('/(tabs)');
  },
  30_000,
);

test('after a restart, a failed generation is retried at once', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const { onboarding } = await beginCall();
  await failNext({ path: '/api/onboarding/generate', status: 503 });
  onboarding.generateWorkspace();
  await reach(onboarding, 'error');
  const restarted = await restart();
  // Nobody calls `tryAgain` here: the restart alone requests the workspace again, and the prepared
  // failure has already been used.
  await reach(restarted, 'reveal');
  expect(restarted.conversation.snapshot().due).toMatchObject(ready);
});

test("the model's tools list apps, mark them, and end the onboarding", async () => {
  const { onboarding, callTool } = await beginCall();
  await callTool('suggest_connection', { app: 'slack', reason: 'Your team is there' });
  // The answer names the app, but the list checked below has a single entry, so an app that can't
  // be connected gets no card.
  expect(await callTool('suggest_connection', { app: 'fax' })).toMatchObject({ app: 'fax' });
  await callTool('mark_connection_result', { app: 'slack', status: 'failed' });
  // Not a result that a connection can have, so the status must remain "failed".
  await callTool('mark_connection_result', { app: 'slack', status: 'pending' });
  // A tool that the onboarding doesn't offer is answered with an error instead of throwing.
  expect(await callTool('start_task')).toMatchObject({ status: 'error' });
  expect(onboarding.connectionList.snapshot()).toMatchObject([
    { app: 'slack', status: 'failed', reason: 'Your team is there', redirectUrl: expect.any(String) },
  ]);

  jest.mocked(router.replace).mockClear();
  await callTool('end_discovery');
  await waitFor(() => expect(router.replace).toHaveBeenCalledWith('/(tabs)'));
  // Leaving isn't enough: the service must also know that this user no longer needs the
  // onboarding.
  expect(await api.fetchOnboardingStart()).toMatchObject({ isNeeded: false });
});
