/*
 * Tests `connectLiveVoice` with a hand-made voice link: a store that holds the call's state, plus
 * mocked methods. A test patches the store to act as the call and checks what reaches the
 * conversation, or changes the chat and checks which methods of the link are called. `startCall`
 * builds both sides, connects them and stores two chats, `ours` for the call and `other` for
 * comparison.
 */
import { readSelectedProjects } from '@/chat/data/chatScope';
import { pendingRecipe } from '@/recipes/stores/pendingRecipe';
import { createStore } from '@/services/createStore';
import { patch } from '@/services/watchStores';
import { startTestChat, textsOf, until } from '@/testing/testChatSession';
import { storeRows } from '@/testing/testChats';
import { setScope } from '../choices/scope';
import { takePendingRecipe } from '../conversation/arrivals';
import { chatIdOf } from '../conversation/conversation';
import { openConversation } from '../conversation/openConversation';
import { handleSend } from '../send/handleSend';
import { connectLiveVoice } from './connectLiveVoice';
import type { LiveVoiceState, PlanProgress } from './liveVoiceLink';

let stopAll: () => Promise<void>;
afterEach(() => stopAll());

async function startCall(connectionState: LiveVoiceState['connectionState'] = 'connected') {
  const { chat, alerts, stop } = await startTestChat();
  const state = createStore<LiveVoiceState>({
    connectionState,
    sessionChatId: null,
    task: null,
    captionsMode: 'off',
    captions: [],
    lastBootstrappedChat: null,
    lastSavedChat: null,
  });
  // Spreads in the store's own methods, so that patching `state` changes what the link reports.
  const voice = {
    ...state,
    onWorkHandOff: () => () => {},
    onPlanProgress: jest.fn((_listener: (event: PlanProgress) => void) => () => {}),
    setPlace: jest.fn(),
    addContext: jest.fn(),
    start: jest.fn(),
    startRecipe: jest.fn(async () => {}),
    disconnect: jest.fn(() => patch(state, { connectionState: 'disconnected' })),
    sendText: jest.fn(),
    announceOperationalEvent: jest.fn(),
    addOperationalContext: jest.fn(),
    clearLastSession: jest.fn(),
  };
  const disconnect = connectLiveVoice(chat, voice);
  stopAll = () => {
    disconnect();
    return stop();
  };
  const [ours = '', other = ''] = await storeRows('chats', [{ title: 'Call' }, { title: 'Other' }]);
  // Builds a new object each time, so that saving again is a new change of the store.
  const save = () => {
    const messages = [
      { id: 'said', role: 'user' as const, content: 'Ahoy', createdAt: new Date().toISOString() },
    ];
    patch(state, { lastSavedChat: { chatId: ours, messages } });
  };
  return { chat, alerts, state, voice, ours, other, save };
}

test('a saved call joins its own conversation only, and ends when another chat is opened', async () => {
  const { chat, state, voice, ours, other, save } = await startCall();
  patch(state, { sessionChatId: ours });
  save();
  expect([chatIdOf(chat), textsOf(chat)]).toEqual([ours, ['Ahoy']]);

  for (const elsewhere of [null, other]) {
    // Runs before each opening, so it also proves that a new conversation (null) leaves the call
    // running. Only opening `other` ends it.
    expect(voice.disconnect).not.toHaveBeenCalled();
    openConversation(chat, elsewhere);
    save();
    // The call was saved again after the switch, but its messages must not appear in the
    // conversation now on screen.
    expect([chatIdOf(chat), textsOf(chat)]).toEqual([elsewhere, []]);
  }
  expect(voice.disconnect).toHaveBeenCalledTimes(1);
});

test('a connected call hears of typed text, of the scope and of each step of its chat’s plan', async () => {
  const { chat, voice, ours, other } = await startCall();
  openConversation(chat, ours);
  chat.draft.set('Louder, please');
  handleSend(chat);
  // The text goes to the call instead of becoming a message of the chat, so the list of messages
  // stays empty.
  expect([voice.sendText.mock.calls, textsOf(chat)]).toEqual([[['Louder, please']], []]);

  setScope(chat, { contexts: readSelectedProjects([{ id: 'reef', name: 'Reef' }]) });
  // Emptying the scope has to be reported too, this time with `needsScopeSync` true.
  setScope(chat, { contexts: [] });
  expect(voice.addContext.mock.calls.flat()).toEqual([
    { projectIds: ['reef'], meetingIds: [], needsScopeSync: false },
    { projectIds: [], meetingIds: [], needsScopeSync: true },
  ]);

  const step = { chatId: ours, messageId: 'm', status: 'running', announcement: 'aloud', update: 'silent' };
  const events = [step, step, { ...step, chatId: other, status: 'failed' }, { ...step, status: 'completed' }];
  // `lastCall` holds the listener that `connectLiveVoice` registered, so this plays the events to
  // it directly.
  for (const event of events) voice.onPlanProgress.mock.lastCall?.[0](event);
  // Four events lead to two calls: the repeated step and the step of the other chat are ignored.
  expect([voice.addOperationalContext.mock.calls, voice.announceOperationalEvent.mock.calls]).toEqual([
    [['silent']],
    [['aloud']],
  ]);
});

test.each([
  ['disconnected', true],
  ['connecting', false],
] as const)('a recipe for live voice, while a call is %s', async (connectionState, isSpoken) => {
  const { chat, voice, alerts } = await startCall(connectionState);
  const metadata = { id: 'r', name: 'Interview', icon: '', color: '', variables: [] };
  pendingRecipe.set({ metadata, prompt: 'Ask me', settings: {}, launchMode: 'live_voice' });
  takePendingRecipe(chat);
  // Taking the recipe a second time must do nothing: one prompt is spoken, or one alert is shown.
  takePendingRecipe(chat);

  // Waits for one sent text if the recipe is spoken. Otherwise the expected number is 0, which
  // holds from the start.
  await until(() => voice.sendText.mock.calls.length === Number(isSpoken));
  expect(chat.composer.snapshot().recipe).toEqual(isSpoken ? null : { metadata, prompt: 'Ask me' });
  expect(alerts.map(({ message }) => message)).toEqual(
    isSpoken ? [] : [expect.stringContaining('already running')],
  );
});

test('the late save of an earlier call does not make its chat that of a new conversation', async () => {
  const { chat, state, other } = await startCall();
  // The conversation has no chat yet, so it could adopt the saved one. `isLate` marks a save that
  // must not be adopted.
  patch(state, { lastSavedChat: { chatId: other, messages: [], isLate: true } });
  expect(chatIdOf(chat)).toBeNull();
});
