/*
 * Checks how a chat keeps following a run whose stream breaks, using a real chat session with the
 * requests, the device and the network mocked. A test plays the service by calling the callbacks
 * of the newest joined stream, and plays the phone by calling the handlers registered last for
 * foreground and reachability. Those calls pass through `failTurn` and `keepConnected`, and the
 * number of calls to `join` then shows whether the run was joined again at once, later or not at
 * all. Timing mostly rests on fake timers, which also move `Date.now()`.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { ApiError } from '@/services/apiErrors';
import { hasMouse } from '@/services/device/input/focusOnDesktop';
import { subscribeReachability } from '@/services/device/network/reachability';
import { onForegroundChange } from '@/services/device/system/foreground';
import { listHarnessRuns } from '@/turns/data/harnessControls';
import { reattachHarnessChatStream } from '@/turns/data/harnessRequest';
import { createChatSession } from '../chatSession';
import { attachHarnessRun } from './joinRun';
import { startRecovery } from './recovery';
import { activeTurnOf, setTurnState, updateTurn, useIsWorking } from './turn';

jest.mock('@/turns/data/harnessRequest', () => ({ reattachHarnessChatStream: jest.fn() }));
jest.mock('@/turns/data/harnessControls', () => ({ listHarnessRuns: jest.fn() }));
// `endWithStoredReply` takes the last message of this page as the reply because its role is
// `assistant`. The rest of the module stays real.
jest.mock('@/chat/data/chatDetail', () => ({
  ...jest.requireActual('@/chat/data/chatDetail'),
  fetchMessagePage: jest.fn(async () => ({ messages: [{ role: 'assistant', content: 'All is said.' }] })),
}));
jest.mock('@/services/device/input/focusOnDesktop', () => ({ hasMouse: jest.fn(() => false) }));
// `isInForeground` stays true even after `setActive(false)`, which only calls the handler. A
// stream lost while away is therefore retried by the foreground timing.
jest.mock('@/services/device/system/foreground', () => ({
  isInForeground: () => true,
  onForegroundChange: jest.fn(() => () => {}),
}));
jest.mock('@/services/device/network/reachability', () => ({
  subscribeReachability: jest.fn(() => () => {}),
}));

const join = jest.mocked(reattachHarnessChatStream);
/**
 * With a status other than `running`, `rejoin` records this run as `endedRun`, so the next loss
 * leads to the stored reply instead of another join.
 */
const listRun = (status: string) =>
  jest
    .mocked(listHarnessRuns)
    .mockResolvedValue([{ runId: 'run', status, text: '', title: null, messageId: null, startedAt: null }]);
/**
 * Must be read afresh after each join, as a new join passes new callbacks.
 */
const stream = () => join.mock.lastCall?.[1];
/**
 * `failTurn` recognises a lost connection by the error's text. With another text and no HTTP
 * status, the turn would end as broken instead of being interrupted.
 */
const loseStream = () => stream()?.onError(new Error('Lost the connection to the turn.'));
const setOnline = (isConnected: boolean) =>
  jest
    .mocked(subscribeReachability)
    .mock.lastCall?.[0]({ isConnected, isInternetReachable: null, type: null });
const reconnect = () => {
  setOnline(false);
  setOnline(true);
};
const setActive = (isActive: boolean) =>
  jest.mocked(onForegroundChange).mock.lastCall?.[0](isActive, isActive ? 'active' : 'background');

/**
 * Recovery starts before the turn, so that the foreground handler from `keepConnected` is
 * registered last and is the one `setActive` finds. Attaching the run makes the first call to
 * `join`, so the counts in the tests start at 1. Without the `chatId`, `recoverInterruptedTurn`
 * would return at once.
 */
function followRun() {
  jest.useFakeTimers();
  join.mockReset().mockReturnValue({ abort() {}, setCallbacks() {}, getRunId: () => 'run' });
  const chat = createChatSession();
  startRecovery(chat);
  attachHarnessRun(chat, 'run');
  chat.conversation.set((conversation) => ({ ...conversation, chatId: 'chat' }));
  return chat;
}
afterEach(() => jest.useRealTimers());

test('a silent stream is kept, and a lost one is joined again as long as its run works', async () => {
  const chat = followRun();
  listRun('running');
  stream()?.onToolCall?.({ id: 't1', name: 'research.crawl_site', status: 'running' });
  jest.advanceTimersByTime(60_000);
  expect(join).toHaveBeenCalledTimes(1);

  // The losses are 64 seconds apart, more than the 10 seconds within which a retry must wait. Each
  // causes one immediate join: 1 + 6 = 7.
  for (let loss = 0; loss < 6; loss++) {
    loseStream();
    await jest.advanceTimersByTimeAsync(64_000);
  }
  expect(join).toHaveBeenCalledTimes(7);
  loseStream();
  reconnect();
  await jest.advanceTimersByTimeAsync(0);
  expect(join).toHaveBeenCalledTimes(8);

  // The run has ended, but its stream breaks off each time before its last event.
  listRun('completed');
  await jest.advanceTimersByTimeAsync(10_000);
  // The first loss joins once more (9), and the list then reports the run as completed. At the
  // second loss `endedRun` is set, so the stored reply ends the turn without a tenth join.
  for (const joins of [9, 9]) {
    stream()?.onToken('All is');
    loseStream();
    await jest.advanceTimersByTimeAsync(18_000);
    expect(join).toHaveBeenCalledTimes(joins);
  }
  expect(chat.turn.snapshot().status).toBe('idle');
  expect(chat.messages.getMessages()).toMatchObject([{ content: 'All is said.', isStreaming: false }]);
});

// While the turn is recovering, the return of the connection starts no second attempt, but it sets
// `lastRetryAt` to 0. The loss that follows is therefore retried without the pause.
test('a recovery that fails offline is repeated as soon as there is a connection', () => {
  const chat = followRun();
  setTurnState(chat, { status: 'recovering' });
  reconnect();
  expect(join).toHaveBeenCalledTimes(1);
  loseStream();
  expect(join).toHaveBeenCalledTimes(2);
});

test('a run started on another device is joined when the app returns to the foreground', async () => {
  join.mockReset().mockReturnValue({ abort() {}, setCallbacks() {}, getRunId: () => 'run' });
  const chat = createChatSession();
  chat.conversation.set((conversation) => ({ ...conversation, chatId: 'chat' }));
  // The run is not yet working when the chat is opened, so that only the return to the foreground
  // can find one to join.
  listRun('completed');
  const stop = startRecovery(chat);
  listRun('running');
  setActive(true);
  await waitFor(() => expect(join).toHaveBeenCalledTimes(1));
  stop();
});

// An absence must exceed 4000 ms to count as a possible loss: 3000 keeps the stream, 5000 replaces
// it. After 1000 ms, it is joined again only because the turn is already interrupted.
test.each([
  [3000, false, 1],
  [5000, false, 2],
  [1000, true, 2],
])(
  'after %i ms in the background (stream lost: %s) the run has been joined %i times',
  (away, isLost, joins) => {
    followRun();
    setActive(false);
    if (isLost) loseStream();
    jest.advanceTimersByTime(away);
    setActive(true);
    expect(join).toHaveBeenCalledTimes(joins);
  },
);

test('on a computer, an agent’s stream is kept while the user looks at another tab', () => {
  const chat = followRun();
  const turn = activeTurnOf(chat);
  if (turn) updateTurn(turn, { kind: 'agent' });
  // One value is enough: on leaving, the time away is 0, so the condition stops before it asks for
  // a mouse. Only the return reads it.
  jest.mocked(hasMouse).mockReturnValueOnce(true);
  setActive(false);
  jest.advanceTimersByTime(5000);
  setActive(true);
  expect(chat.turn.snapshot().status).toBe('streaming');
});

// As the run's id is known, `rejoin` replaces the stream directly, without passing through
// `recovering` or `interrupted`.
test('short stays in the background never show a lost connection', () => {
  const chat = followRun();
  const statuses = new Set<string>();
  chat.turn.subscribe(() => statuses.add(chat.turn.snapshot().status));
  for (const joins of [2, 3, 4]) {
    setActive(false);
    jest.advanceTimersByTime(5000);
    setActive(true);
    expect(join).toHaveBeenCalledTimes(joins);
  }
  expect([...statuses]).toEqual(['streaming']);
});

// The losses come at 12, 24, 27 and 43 seconds. The third is only 3 seconds after the last
// attempt, so its retry waits 15 seconds and runs at 42. The fourth comes 1 second after that and
// has to wait too, which leaves the count at 4.
test('a long connection is replaced at once when it breaks, a short one only after a pause', () => {
  followRun();
  for (const [heldFor, joins] of [
    [12_000, 2],
    [12_000, 3],
    [3000, 3],
    [16_000, 4],
  ] as const) {
    jest.advanceTimersByTime(heldFor);
    loseStream();
    expect(join).toHaveBeenCalledTimes(joins);
  }
});

test('a run is joined again after a temporary error of the service', () => {
  const chat = followRun();
  const refusal = { status: 503, text: '', body: {}, code: null, error: null };
  stream()?.onError(new ApiError('Unavailable', refusal));
  expect(chat.messages.getMessages()[0]?.isStreaming).toBe(true);
  jest.advanceTimersByTime(18_000);
  expect(join).toHaveBeenCalledTimes(2);
});

test('when a run repeats its reply, the text is neither doubled nor removed meanwhile', () => {
  const chat = followRun();
  const receive = (piece: string) => {
    stream()?.onToken(piece);
    jest.advanceTimersByTime(50);
    return chat.messages.getMessages().map(({ content }) => content);
  };
  receive('One two ');
  loseStream();
  // The turn is interrupted, so returning to the foreground joins at once instead of waiting for
  // the retry timer.
  setActive(true);
  expect(receive('One ')).toEqual(['One two ']);
  expect(receive('two three')).toEqual(['One two three']);
});

test('a run’s requests stay open, in order, until they are answered or the run ends', () => {
  const chat = followRun();
  const letter = (callId: string) => ({ callId, tool: 'mail.send', summary: callId });
  const ask = (requestId: string) => ({ requestId, questions: [] });
  // Lists approvals before questionnaires, whichever came first, so order is checked only within
  // each kind.
  const asked = () => {
    const { approvals, questionnaires } = chat.interaction.snapshot();
    return [...approvals.map(({ callId }) => callId), ...questionnaires.map(({ requestId }) => requestId)];
  };
  for (const callId of ['a', 'b']) stream()?.onApproval?.(letter(callId));
  for (const requestId of ['p', 'q']) stream()?.onQuestion?.(ask(requestId));
  stream()?.onToken('Shall they go out?');
  stream()?.onApproval?.(letter('a'));
  expect(asked()).toEqual(['a', 'b', 'p', 'q']);
  stream()?.onApprovalResolved?.('a');
  stream()?.onQuestionResolved?.('q', 'answered');
  expect(asked()).toEqual(['b', 'p']);
  stream()?.onComplete('');
  expect(asked()).toEqual([]);
});

test('the assistant counts as working unless its run asks something or the connection is lost', () => {
  const chat = followRun();
  const { result } = renderHook(() => useIsWorking(chat));
  const after = (event?: () => void) => {
    act(() => event?.());
    return result.current;
  };
  const question = { requestId: 'q1', questions: [] };
  expect(after()).toBe(true);
  expect(after(() => stream()?.onApproval?.({ callId: 'c1', tool: 'mail.send', summary: '' }))).toBe(false);
  expect(after(() => stream()?.onApprovalResolved?.('c1'))).toBe(true);
  expect(after(() => stream()?.onQuestion?.(question))).toBe(false);
  expect(after(() => stream()?.onQuestionResolved?.('q1', 'parked'))).toBe(true);
  expect(after(loseStream)).toBe(false);
  expect(after(() => setActive(true))).toBe(true);
  expect(after(() => [setOnline(false), jest.advanceTimersByTime(4000)])).toBe(true);
  expect(after(() => setTurnState(chat, { status: 'recovering' }))).toBe(false);
  // `reconnect` acts only on an interrupted turn, so the status is still `recovering`. That status
  // counts as work with a connection, but not without one.
  expect(after(() => setOnline(true))).toBe(true);
  expect(after(() => stream()?.onComplete(''))).toBe(false);
});
