/*
 * Runs a test chat with a fake voice call and checks how `connectLiveVoice` links the two in both
 * directions. `startCall` backs the call with a plain store, so a test plays the voice engine by
 * patching that store, then reads the result from the chat, the mocked methods or the alerts.
 * Watchers run synchronously, which is why many checks directly follow a patch; those that depend
 * on stored rows or requests wait with `until` or `settle`.
 */
import { draftTextOf } from '@/chat/composer/data/draft';
import { readSelectedProjects } from '@/chat/data/chatScope';
import { pendingRecipe } from '@/recipes/stores/pendingRecipe';
import { emitAppEvent, type PlanRunStateEvent } from '@/services/appEvents';
import { createStore } from '@/services/createStore';
import { randomUuid } from '@/services/device/system/randomUuid';
import { patch } from '@/services/watchStores';
import { startTestChat, textsOf, until } from '@/testing/testChatSession';
import { storeRows } from '@/testing/testChats';
import { settle } from '@/testing/testClock';
import { startHarnessTurn } from '@/turns/data/voiceTurn';
import { fieldBeingEdited } from '@/ui/controls/typing';
import { createChatLive } from '@/voice/engine/createChatLive';
import { IDLE_LIVE_STATE, type LiveVoiceState, type VoiceActiveTask } from '@/voice/engine/liveVoice';
import { runningCall } from '@/voice/engine/runningCall';
import { emitVoiceWorkHandoff } from '@/voice/tasks/workHandoff';
import { sendMessage } from '@/voice/ui/data/callActions';
import { setScope } from '../choices/scope';
import { applyPendingRecipe } from '../conversation/arrivals';
import { chatDetailOf, chatIdOf, visitOf } from '../conversation/conversation';
import { editAndResend } from '../conversation/messageActions';
import { openConversation } from '../conversation/openConversation';
import { handleSend } from '../send/handleSend';
import { closeSheet, openSheet } from '../sheets';
import { firstApproval } from '../turn/interaction';
import { connectLiveVoice } from './connectLiveVoice';

/**
 * Set by `startCall`, which every test has to call first: the hook below stops whatever was
 * started last.
 */
let stopAll: () => Promise<void>;
afterEach(() => stopAll());

/**
 * Connects a chat to a call in the given state. The call belongs to the new conversation that is
 * open at first, and has no chat id until a test patches in `sessionChatId`.
 */
async function startCall(connectionState: LiveVoiceState['connectionState'] = 'connected') {
  const state = createStore<LiveVoiceState>({
    ...IDLE_LIVE_STATE,
    liveProvider: 'gemini',
    sessionVisit: null,
  });
  // The order matters, as later entries win: the store replaces the state of `createChatLive`, and
  // the mocks replace the methods that would reach a voice service. Fields such as `message` and
  // `isComposing` stay real.
  const call = {
    ...createChatLive(),
    ...state,
    addContext: jest.fn(async () => {}),
    connect: jest.fn(async (_options?: object) => patch(state, { connectionState: 'connected' })),
    disconnect: jest.fn(async () => patch(state, { connectionState: 'disconnected' })),
    sendText: jest.fn(async (_text: string) => true),
    announceOperationalEvent: jest.fn(),
    addOperationalContext: jest.fn(),
  };
  const { chat, alerts, restart, sentTo, stop } = await startTestChat({}, call);
  const disconnect = connectLiveVoice(chat);
  // Disconnects first, so that the watchers are gone before the chat they work on is stopped.
  stopAll = () => {
    disconnect();
    return stop();
  };
  // Patched only after connecting, so the watchers see the call begin. The visit's key ties the
  // call to the conversation that is open now.
  patch(state, { connectionState, sessionVisit: visitOf(chat).key });
  const [ours = '', other = ''] = await storeRows('chats', [{ title: 'Call' }, { title: 'Other' }]);
  // Plays the engine's report that the call was stored. Each report is a new object, so saving the
  // same chat twice still changes the state.
  const save = (saved: Partial<LiveVoiceState['lastSavedChat']> = {}) =>
    patch(state, {
      lastSavedChat: {
        chatId: ours,
        title: 'Call',
        created: false,
        savedAt: 0,
        messages: [{ id: 'said', role: 'user', content: 'Ahoy', createdAt: new Date().toISOString() }],
        ...saved,
      },
    });
  return { chat, alerts, restart, sentTo, state, call, ours, other, save };
}

test('a saved call appears only in its own conversation, and ends when another chat is opened', async () => {
  const { chat, state, call, ours, other, save } = await startCall();
  patch(state, { sessionChatId: ours });
  save();
  expect([chatIdOf(chat), textsOf(chat)]).toEqual([ours, ['Ahoy']]);

  // After each move the call is saved once more: this must neither bring the user back to `ours`
  // nor show its messages elsewhere.
  for (const elsewhere of [null, other]) {
    // On the second pass, this shows that opening a new conversation (`null`) has left the call
    // running. Only opening `other` ends it.
    expect(call.disconnect).not.toHaveBeenCalled();
    openConversation(chat, elsewhere);
    save();
    expect([chatIdOf(chat), textsOf(chat)]).toEqual([elsewhere, []]);
  }
  expect(call.disconnect).toHaveBeenCalledTimes(1);
});

test('a call’s chat is named after the whole first question, even if part of it is transcribed late', async () => {
  const { state, sentTo, ours } = await startCall();
  // The model's greeting comes first, so a title made from the first turn of any role would be
  // wrong.
  const hear = (transcript: string) => {
    const turn = { transcript, interimTranscript: '', isActive: false, timestamp: 0, durationMs: 0 };
    const greeting = { ...turn, id: 'g', role: 'model' as const, transcript: 'What shall we do?' };
    patch(state, { turns: [greeting, { ...turn, id: 'u', role: 'user' }] });
  };
  hear('What');
  const begun = { chatId: ours, title: '', created: true, bootstrappedAt: 0, initialTranscript: 'What' };
  // The chat is created while only "What" has been heard. The rest arrives after it, before the
  // title is requested.
  patch(state, { lastBootstrappedChat: begun });
  hear('What a day!');
  await until(() => sentTo(/title$/).length > 0);
  // A single request also shows that none was sent for the incomplete "What".
  expect(sentTo(/title$/)).toEqual([{ userMessage: 'What a day!' }]);
});

test('a call whose chat was deleted opens the chat in which it was saved instead', async () => {
  const { chat, state, ours, other, save } = await startCall();
  openConversation(chat, ours);
  // Opening `ours` has begun another visit, so its key is read again. Otherwise the call would
  // belong to the conversation that was left.
  patch(state, { sessionVisit: visitOf(chat).key, sessionChatId: other });
  save({ chatId: other, insteadOf: ours });
  expect(chatIdOf(chat)).toBe(other);
});

test('a call without a chat goes on in a new conversation, but ends when a stored chat is opened', async () => {
  const { chat, call, other } = await startCall();
  // No `sessionChatId` is set here, so the call isn't bound to a stored chat yet.
  openConversation(chat, null);
  expect(call.disconnect).not.toHaveBeenCalled();
  openConversation(chat, other);
  expect(call.disconnect).toHaveBeenCalledTimes(1);
});

test('a connected call gets typed text, changes of the scope and the progress of its chat’s plan', async () => {
  const { chat, state, call, ours, other } = await startCall();
  patch(state, { sessionChatId: ours });
  openConversation(chat, ours);
  chat.draft.type('Louder, please');
  handleSend(chat);
  // No text appears in the conversation: it isn't sent as an ordinary message, and the mocked
  // `sendText` adds no turn that could become a caption.
  expect([call.sendText.mock.calls, textsOf(chat)]).toEqual([[['Louder, please']], []]);

  setScope(chat, { contexts: readSelectedProjects([{ id: 'reef', name: 'Reef' }]) });
  setScope(chat, { contexts: [] });
  // Adding "reef" can be told by its id alone. Removing it leaves no id to add, so the call is
  // asked to sync its whole selection instead.
  expect(call.addContext.mock.calls.flat()).toEqual([
    { projectIds: ['reef'], meetingIds: [], needsScopeSync: false },
    { projectIds: [], meetingIds: [], needsScopeSync: true },
  ]);

  // The empty `stepProgress` names no step that needs input, so a running plan only informs the
  // model and isn't announced.
  const report = (event: Partial<PlanRunStateEvent>) =>
    emitAppEvent('plan-run-state-changed', {
      chatId: ours,
      messageId: 'm',
      status: 'running',
      planGoal: null,
      stepProgress: {} as PlanRunStateEvent['stepProgress'],
      ...event,
    });
  // Of these four events, the second repeats the first and the third belongs to another chat, so
  // both are dropped. That leaves one update for the model and one announcement of the end.
  for (const event of [{}, {}, { chatId: other, status: 'failed' }, { status: 'completed' }] as const)
    report(event);
  expect([call.addOperationalContext.mock.calls, call.announceOperationalEvent.mock.calls]).toEqual([
    [[expect.stringContaining('state: running')]],
    [[expect.stringContaining('just finished')]],
  ]);
});

test('text that can’t be sent to the call returns to its field, and after the call to the composer', async () => {
  const { chat, call, state } = await startCall();
  openSheet(chat, 'liveVoice', true);
  const answers: ((hasLeft: boolean) => void)[] = [];
  // Leaves each answer open until the test gives it, so that it can act while a text is on its
  // way.
  call.sendText.mockImplementation(() => new Promise((resolve) => answers.push(resolve)));

  chat.draft.type('A long letter');
  handleSend(chat);
  handleSend(chat);
  // The second `handleSend` sends nothing while the first is unanswered, and the draft keeps its
  // text meanwhile.
  expect([draftTextOf(chat.draft.snapshot()), answers.length]).toEqual(['A long letter', 1]);
  answers.pop()?.(false);
  await settle();
  expect(chat.draft.text()).toBe('A long letter');

  call.message.type('Louder');
  fieldBeingEdited.set('message');
  const sending = sendMessage(call);
  expect(fieldBeingEdited.snapshot()).toBeNull();
  // Typed after "Louder" has left the field, so the field now holds only this text.
  call.message.type(', please');
  // The call's text moves to the composer only when the call has ended and its overlay is closed,
  // so both are done here.
  patch(state, { connectionState: 'disconnected' });
  closeSheet(chat, 'liveVoice');
  expect(chat.draft.text()).toBe(', please\n\nA long letter');
  // The refusal comes after the call. "Louder" returns to the call's field, which is still being
  // watched, and from there goes in front of what the composer already holds.
  answers.pop()?.(false);
  await sending;
  expect([chat.draft.text(), call.message.text()]).toEqual(['Louder\n\n, please\n\nA long letter', '']);
});

test('text that was being written for a call is in the composer after a restart', async () => {
  const { call, restart } = await startCall();
  // The call isn't ended before the restart, so the text can only come from what was stored with
  // the draft while typing.
  call.message.type('Half a letter');
  const chat = await restart();
  await until(() => chat.draft.text() === 'Half a letter');
});

test('text typed in a new conversation isn’t sent to the call of another chat', async () => {
  const { chat, state, call, ours } = await startCall();
  patch(state, { sessionChatId: ours });
  // The call goes on, but its chat is no longer the open one, so the text has to become an
  // ordinary message.
  openConversation(chat, null);
  chat.draft.type('When is high tide?');
  handleSend(chat);
  await until(() => textsOf(chat).includes('When is high tide?'));
  expect(call.sendText).not.toHaveBeenCalled();
});

test('a task that begins opens its chat, unless the user has gone to another conversation', async () => {
  const { chat, state, ours } = await startCall();
  patch(state, { sessionChatId: ours });
  emitVoiceWorkHandoff(ours);
  expect(chatIdOf(chat)).toBe(ours);
  // This begins a visit that isn't the call's. From here on, a task may open its chat only if the
  // user asked for it (`isByUser`).
  openConversation(chat, null);
  emitVoiceWorkHandoff(ours);
  expect(chatIdOf(chat)).toBeNull();
  emitVoiceWorkHandoff(ours, { isByUser: true });
  expect(chatIdOf(chat)).toBe(ours);
});

test('a task’s reply appears below the spoken order, even without captions', async () => {
  const { chat, state, ours } = await startCall();
  patch(state, { sessionChatId: ours });
  openConversation(chat, ours);
  // Waits for the chat's details, so that the run begins in a chat that has been loaded.
  await until(() => chatDetailOf(chat));
  const request = { message: 'approval', chatId: ours, conversation: [], clientUserMessageId: randomUuid() };
  // `onFrame` reads `order`, which works only because frames arrive after `startHarnessTurn` has
  // returned.
  const order = startHarnessTurn(request, {
    onFrame: () => patch(state, { voiceActiveTask: { runId: order.getRunId() } as VoiceActiveTask }),
    onError: () => {},
  });
  await until(() => firstApproval(chat.interaction.snapshot()));
  order.detach();
  // No turns were patched in, so neither the order nor the reply can be a caption.
  expect(textsOf(chat)).toEqual(['approval', expect.any(String)]);
});

test('returning to a call doesn’t affect another chat screen', async () => {
  const { chat, ours, other } = await startCall('disconnected');
  openConversation(chat, other);
  // Another call is the running one now, so a handoff isn't meant for this chat, even if it is by
  // the user.
  runningCall.set(createChatLive());
  emitVoiceWorkHandoff(ours, { isByUser: true });
  expect(chatIdOf(chat)).toBe(other);
  runningCall.set(null);
  emitVoiceWorkHandoff(ours, { isByUser: true });
  expect(chatIdOf(chat)).toBe(ours);
});

test.each([
  ['disconnected', true],
  ['connecting', false],
] as const)('a recipe for live voice, while a call is %s', async (connectionState, isSpoken) => {
  const { chat, call, alerts } = await startCall(connectionState);
  const metadata = { id: 'r', name: 'Interview', icon: '', color: '', variables: [] };
  pendingRecipe.set({ metadata, prompt: 'Ask me', settings: {}, launchMode: 'live_voice' });
  // Applied twice to check that a recipe takes effect once: either one call is started or one
  // alert is shown.
  applyPendingRecipe(chat);
  applyPendingRecipe(chat);

  expect(call.connect.mock.calls).toMatchObject(isSpoken ? [[{ firstWords: 'Ask me' }]] : []);
  // A spoken recipe leaves nothing in the composer. One that can't be spoken now stays there with
  // its prompt.
  expect(chat.next.snapshot().recipe?.prompt).toBe(isSpoken ? undefined : 'Ask me');
  expect(alerts.map(({ message }) => message)).toEqual(
    isSpoken ? [] : [expect.stringContaining('already running')],
  );
});

test.each(['isComposing', 'isHeldOrCovered'] as const)(
  'a task that begins while the user is busy in the call (%s) shows its chat afterwards',
  async (busy) => {
    const { chat, call, ours } = await startCall();
    openSheet(chat, 'liveVoice', true);
    call[busy].set(true);
    emitVoiceWorkHandoff(ours);
    // While the user is busy, the overlay stays open and the chat isn't opened. Both happen as
    // soon as the flag is cleared.
    expect([chat.sheets.snapshot().liveVoice, chatIdOf(chat)]).toEqual([true, null]);
    call[busy].set(false);
    expect([chat.sheets.snapshot().liveVoice, chatIdOf(chat)]).toEqual([undefined, ours]);
  },
);

test('the late save of an earlier call does not make its chat that of a new conversation', async () => {
  const { chat, other, save } = await startCall();
  // The conversation is new and its visit is still the call's, so a save could give it a chat. One
  // marked `isLate` must not.
  save({ chatId: other, messages: [], isLate: true });
  expect(chatIdOf(chat)).toBeNull();
});

test('an alert says that a call was lost, unless its overlay shows that or the user has ended it', async () => {
  const { chat, state, alerts } = await startCall();
  // The error is set before the connection ends, because it is read at the moment the call stops
  // being active.
  const lose = (error: string | null) => {
    patch(state, { connectionState: 'connected', error: null });
    patch(state, { error });
    patch(state, { connectionState: 'disconnected' });
  };
  lose(null);
  openSheet(chat, 'liveVoice', true);
  lose('Could not reconnect.');
  closeSheet(chat, 'liveVoice');
  // Covers both silent cases: a call that ended without an error, and one whose error the open
  // overlay showed. Closing the overlay later doesn't bring up the alert either.
  expect(alerts).toEqual([]);
  lose('Could not reconnect.');
  expect(alerts).toHaveLength(1);
});

test('a caption of the user’s words can be edited and sent again', async () => {
  const { chat, state } = await startCall();
  // A typed turn gets a caption whether or not full captions are on, so the test doesn't depend on
  // `captionsMode`.
  patch(state, {
    turns: [
      {
        id: 'u',
        role: 'user',
        transcript: 'Ahoy',
        interimTranscript: '',
        isTyped: true,
        isActive: false,
        timestamp: 1,
        durationMs: 0,
      },
    ],
  });
  for (const caption of chat.voice.snapshot().captions) editAndResend(chat, caption);
  expect(draftTextOf(chat.next.snapshot())).toBe('Ahoy');
});
