/*
 * Checks what happens to follow-ups that the user sends while a run is still working: they reach
 * the run, are sent as the next message or return to the draft. The real draft and message stores
 * are used, while the calls to the service and the wait for a connection are mocked. Voice orders
 * and the outbox are shared by the whole module, unlike the stores that each test creates.
 */
import { createChatDraftStore } from '@/chat/composer/stores/chatDraft';
import { createChatMessageStore } from '@/chat/messages/stores/messageStore';
import { forgetOutgoing, outbox } from '@/chat/messages/stores/outbox';
import { untilOnline } from '@/services/useNetworkStatus';
import { cancelHarnessTurn, steerRun } from '@/turns/data/harnessControls';
import { voiceOrders } from '@/voice/tasks/orders';
import { createHarnessFollowUps } from './harnessFollowUps';

jest.mock('@/turns/data/harnessControls', () => ({ steerRun: jest.fn(), cancelHarnessTurn: jest.fn() }));
jest.mock('@/services/useNetworkStatus', () => ({
  ...jest.requireActual<object>('@/services/useNetworkStatus'),
  untilOnline: jest.fn(),
}));

// Ends the changed `Date.now`, so that the next test has the real time again.
afterEach(() => jest.restoreAllMocks());

// The columns are the description, the frame that ends the run, whether the next message can be
// sent, the texts passed to `sendNext` and the draft that is left.
test.each<[string, { type: string; hours?: number }, boolean, string[], string]>([
  ['is done', { type: 'done' }, true, ['two\n\nthree'], 'typed'],
  ['is done, but nothing can be sent', { type: 'done' }, false, ['two\n\nthree'], 'two\n\nthree\n\ntyped'],
  ['is done hours later', { type: 'done', hours: 4 }, true, [], 'two\n\nthree\n\ntyped'],
  ['fails', { type: 'error' }, true, [], 'two\n\nthree\n\ntyped'],
])('a run accepts one of three follow-ups, and %s', async (_, ending, canSend, sent, left) => {
  jest.mocked(steerRun).mockResolvedValue({ ok: true, gone: false });
  const draft = createChatDraftStore();
  const messages = createChatMessageStore();
  // The result tells whether the text was sent. With false, the text has to return to the draft
  // although `sendNext` was called.
  const sendNext = jest.fn(async (_text: string) => canSend);
  const followUps = createHarnessFollowUps({ draft, messages, sendNext, onError() {} });
  for (const text of ['one', 'two', 'three']) await followUps.send({ chatId: 'chat', runId: 'run' }, text);
  draft.type('typed');

  const [one, two] = messages.getMessages();
  // Simulates that the chat was reloaded and already contains the first message.
  forgetOutgoing(one?.id ?? '');
  // Only this frame confirms a follow-up for the right run. The next one names another run, so
  // "two" keeps waiting together with "three".
  followUps.handleFrame({ type: 'steer', id: one?.id }, 'run');
  followUps.handleFrame({ type: 'steer', id: two?.id }, 'another run');
  // The clock stands still from here, moved on by the given hours. After 4 hours, a finished run
  // no longer sends the waiting texts by itself.
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + (ending.hours ?? 0) * 3_600_000);
  followUps.handleFrame(ending, 'run');
  await followUps.resolveWaiting();
  expect(messages.getMessages()).toMatchObject([{ content: 'one', harnessSteer: 'delivered' }]);
  // Waiting texts are joined into one message with a blank line between them. If they return to
  // the draft, they go before what the user has typed since.
  expect([sendNext.mock.calls.flat(), draft.text()]).toEqual([sent, left]);
});

test('a follow-up that is sent without a connection still reaches its run, unless it was taken back', async () => {
  const draft = createChatDraftStore();
  const messages = createChatMessageStore();
  const followUps = createHarnessFollowUps({ draft, messages, sendNext: async () => true, onError() {} });
  // The reset also drops results and calls left over from earlier tests, which would change the
  // count below.
  const steer = jest.mocked(steerRun).mockReset();
  for (const isTakenBack of [false, true]) {
    // The first response leaves open whether the text arrived, and the second accepts it.
    steer.mockResolvedValueOnce({ ok: false, gone: false, isUncertain: true });
    steer.mockResolvedValueOnce({ ok: true, gone: false });
    const sending = followUps.send({ chatId: 'chat', runId: 'run' }, 'Don’t send it yet');
    // Stops while the first attempt is still pending, so no second attempt may follow.
    if (isTakenBack) followUps.stop('chat');
    await sending;
  }
  const ids = steer.mock.calls.map(([{ messageId }]) => messageId);
  // The first round makes two calls with the same id, and the round that is taken back makes one:
  // three calls with two ids. Keeping the id marks the second attempt as the same message.
  expect([ids.length, new Set(ids).size]).toEqual([3, 2]);
});

test('a follow-up whose response was lost isn’t sent twice once the run’s stream reports it', async () => {
  const messages = createChatMessageStore();
  const draft = createChatDraftStore();
  const followUps = createHarnessFollowUps({ draft, messages, sendNext: async () => true, onError() {} });
  const steer = jest.mocked(steerRun).mockReset();
  // Each attempt would end without certainty, so only the report from the stream can prevent a
  // second call.
  steer.mockResolvedValue({ ok: false, gone: false, isUncertain: true });
  // The stream is joined again a moment after the device is online.
  jest.mocked(untilOnline).mockImplementationOnce(async () => {
    setTimeout(() => followUps.markDelivered(steer.mock.calls[0]?.[0].messageId ?? ''), 500);
  });
  await followUps.send({ chatId: 'chat', runId: 'run' }, 'Don’t send it yet');
  expect(steer).toHaveBeenCalledTimes(1);
});

test('a stop also takes back tasks that were ordered by voice for this chat', () => {
  const draft = createChatDraftStore();
  const messages = createChatMessageStore();
  const followUps = createHarnessFollowUps({ draft, messages, sendNext: async () => true, onError() {} });
  // The second chat shows that a stop leaves the orders of other chats alone.
  for (const chatId of ['chat', 'another']) {
    voiceOrders.accept(`order in ${chatId}`, `Invite ${chatId}`, { conversation: [] });
    voiceOrders.setChat(`order in ${chatId}`, chatId);
  }
  followUps.stop('chat');
  expect([draft.text(), outbox.snapshot().map(({ id }) => id)]).toEqual([
    'Invite chat',
    ['order in another'],
  ]);
  // The service is told to cancel by the order's id, as the order has no run id here.
  expect(jest.mocked(cancelHarnessTurn).mock.calls).toEqual([[{ clientUserMessageId: 'order in chat' }]]);
});
