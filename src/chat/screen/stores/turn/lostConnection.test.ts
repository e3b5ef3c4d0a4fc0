/*
 * Checks that a turn outlasts a broken connection, with no message sent twice or wrongly shown as
 * unsent. `start` wraps the mocked `fetch` so that requests, except those to `/local/`, depend on
 * the shared `connection`: aborting it breaks the open ones and refuses new ones, until a helper
 * puts a new controller in its place. `leaveApp` and `comeBack` also change the foreground state,
 * `setOnline` also reports to the reachability mock, and `crossTunnel` combines these with failing
 * token renewals. The helpers work on the shared `session`, so `start` has to come first in each
 * test.
 */
import { AuthRetryableFetchError } from '@supabase/supabase-js';
import { textToSend } from '@/chat/composer/data/draft';
import { outbox } from '@/chat/messages/stores/outbox';
import { isInForeground, onForegroundChange } from '@/services/device/system/foreground';
import { clientFor, getActiveRegion } from '@/services/session/supabase';
import { signedInUserId } from '@/services/session/userChange';
import { wait } from '@/services/timing';
import { decide, startTestChat, textsOf, until, untilSettled } from '@/testing/testChatSession';
import { setOnline as reportOnline } from '@/testing/testReachability';
import { prepareService } from '@/testing/testUser';
import { setAgentMode } from '../choices/selection';
import { chatIdOf } from '../conversation/conversation';
import { canvasCode } from '../features/canvasCode';
import { say } from '../send/say';
import { firstApproval } from './interaction';
import { activeTurnStateOf, isBusy } from './turn';

// The listeners are never stored here. `setActive` finds them in the recorded calls of
// `onForegroundChange`, so this has to stay a `jest.fn`.
jest.mock('@/services/device/system/foreground', () => ({
  isInForeground: jest.fn(() => true),
  onForegroundChange: jest.fn(() => () => {}),
}));
// Jest moves this call above the imports, so the factory has to load its module itself with
// `require`.
jest.mock('@/services/device/network/reachability', () => require('@/testing/testReachability'));

const { chatCanvas } = canvasCode.store();

let session: Awaited<ReturnType<typeof startTestChat>>;
/**
 * An aborted controller can't be used again, so each return of the connection needs a new one.
 */
let connection = new AbortController();

async function start(options: object) {
  session = await startTestChat(options);
  // The client library logs each request that fails.
  jest.spyOn(console, 'error').mockImplementation();
  // Taken after `startTestChat`, so that the wrapper passes requests on to the `fetch` that is
  // installed by then.
  const realFetch = jest.mocked(fetch).getMockImplementation() ?? fetch;
  jest.mocked(fetch).mockImplementation(async (url, request) => {
    // Lets the test steer the service while the app is cut off, as `endRun` does between
    // `leaveApp` and `comeBack`.
    if (String(url).includes('/local/')) return realFetch(url, request);
    if (connection.signal.aborted) throw new TypeError('Network request failed');
    // The request's own signal is kept beside the connection's, so the app can still cancel a
    // single request, such as a stream.
    const signals = [connection.signal, ...(request?.signal ? [request.signal] : [])];
    return realFetch(url, { ...request, signal: AbortSignal.any(signals) });
  });
  return session;
}
afterEach(async () => {
  // A test that fails midway can leave the connection aborted, so it is restored before the
  // session is stopped.
  setOnline(true);
  chatCanvas.showChat(null);
  await session.stop();
  jest.mocked(console.error).mockRestore();
});

function setOnline(isConnected: boolean) {
  // The connection changes before the report, because a listener may send a request as soon as it
  // hears that the device is online.
  if (isConnected) connection = new AbortController();
  else connection.abort();
  reportOnline(isConnected);
}

function setActive(isActive: boolean) {
  // The return value changes first, so a listener that asks `isInForeground` gets the new state.
  jest.mocked(isInForeground).mockReturnValue(isActive);
  for (const [listener] of jest.mocked(onForegroundChange).mock.calls)
    listener(isActive, isActive ? 'active' : 'background');
}

/** Sends the app to the background, where phones close every connection. */
function leaveApp() {
  setActive(false);
  // Nothing is reported to the reachability mock, so the app has only the foreground change and
  // the broken requests to go by.
  connection.abort();
}
function comeBack() {
  connection = new AbortController();
  setActive(true);
}

/** Lets the run finish: its last tool waits for this request. */
async function endRun() {
  await prepareService('/local/go-on', { for: signedInUserId() });
  await wait(200);
}

// Each row is the number of absences and the one in which the run ends. With [3, 2] the run ends
// while the app is away for the second time. “none” equals no number, so the run ends after the
// last return.
test.each([
  [1, 1],
  [1, 'none'],
  [2, 1],
  [2, 2],
  [2, 'none'],
  [3, 1],
  [3, 2],
  [3, 3],
  [3, 'none'],
])(
  'the app is left %i times, and the run ends during time %s: its document opens, and its follow-up isn’t sent again',
  async (absences, endsDuring) => {
    const { chat, sentTo } = await start({ lingersAt: ['workspace.write_files'] });
    await say(chat, 'document');
    // The run has to be at its tool before the follow-up is written. It stays there until
    // `endRun`, so the app can leave and return while the run is open.
    await until(() => chat.messages.getMessages()[1]?.toolExecutions?.length);
    chatCanvas.showChat(chatIdOf(chat));
    await say(chat, 'Write a mail to Ines');
    await wait(100);
    for (let absence = 1; absence <= absences; absence++) {
      leaveApp();
      if (absence === endsDuring) await endRun();
      comeBack();
      await wait(100);
    }
    if (endsDuring === 'none') await endRun();
    await untilSettled(chat);
    // Leaves time for a wrong second sending, which would start only after the turn has settled.
    await wait(300);
    expect(sentTo(/chat\/harness$/).map(({ message }) => message)).toEqual(['document']);
    expect(textsOf(chat)).toEqual([
      'document',
      'Write a mail to Ines',
      expect.stringContaining('The packing list is ready'),
    ]);
    expect(outbox.snapshot()).toEqual([]);
    expect(chatCanvas.state.snapshot().workspace.tabs).toMatchObject([{ title: 'Packing list' }]);
  },
);

test('an ended run whose stream breaks again shows its stored reply, and its follow-up isn’t sent again', async () => {
  const { chat, sentTo, fault } = await start({ lingersAt: ['workspace.write_files'] });
  await say(chat, 'document');
  await until(() => chat.messages.getMessages()[1]?.toolExecutions?.length);
  await say(chat, 'Write a mail to Ines');
  await wait(100);
  // Set while the first stream is already open, so the fault hits the attempts to join the run
  // again. They can't deliver the reply, which then has to come from the stored messages.
  await fault({ path: '/api/chat/harness/stream', delay: 300, cut: 0, times: 3 });
  leaveApp();
  await endRun();
  comeBack();
  await untilSettled(chat);
  await wait(300);
  expect(sentTo(/chat\/harness$/)).toHaveLength(1);
  expect(textsOf(chat)).toEqual([
    'document',
    'Write a mail to Ines',
    expect.stringContaining('The packing list is ready'),
  ]);
});

test.each([
  ['closes early', 'time limit', {}, 'It has gone out, once'],
  ['gets an error from a gateway', 'Repeat: sent once', { loseAnswer: true, status: 502 }, 'sent once'],
])(
  'an agent’s stream that %s counts as lost, and the agent works only once',
  async (_, text, trouble, reply) => {
    const { chat, sentTo, fault } = await start({ pace: 0.1 });
    setAgentMode(chat, true);
    // Only the row with a status needs a fault. In the other one, the text “time limit” itself
    // makes the stream close early.
    if ('status' in trouble) await fault({ method: 'POST', path: '/api/agent', ...trouble });
    await say(chat, text);
    await untilSettled(chat);
    expect(sentTo(/api\/agent$/)).toHaveLength(1);
    expect(textsOf(chat)).toEqual([text, expect.stringContaining(reply)]);
  },
);

/** Simulates a tunnel: requests and token renewals fail, but the device only notices at the end. */
async function crossTunnel(during?: () => unknown) {
  const { auth } = clientFor(getActiveRegion().id);
  const error = new AuthRetryableFetchError('Network request failed', 0);
  // A retryable error with no session means that the renewal couldn't reach the server. It must
  // not be taken for a sign-out.
  const renewal = jest.spyOn(auth, 'getSession').mockResolvedValue({ data: { session: null }, error });
  leaveApp();
  // Back in the foreground, but `connection` is still the aborted one, so requests go on failing.
  setActive(true);
  // Not awaited, since the message isn't expected to get through before the connection returns
  // below.
  during?.();
  await wait(100);
  // In the tunnel the user leaves the app again, for five seconds.
  setActive(false);
  // The later time holds for this one return only, so the absence seems to have lasted five
  // seconds while the test goes on at once.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 5000);
  setActive(true);
  clock.mockRestore();
  await wait(300);
  const { chat } = session;
  // Read before the connection returns: callers want to know whether the turn and its approval
  // were kept during the tunnel.
  const seen = { isBusy: isBusy(chat), asks: firstApproval(chat.interaction.snapshot()) !== null };
  renewal.mockRestore();
  // The app was never told of the loss, so a report of being online would be no change. Going
  // offline first makes it one.
  setOnline(false);
  setOnline(true);
  return seen;
}

test('a message to an agent isn’t shown as unsent while the service can’t be reached', async () => {
  const { chat, sentTo } = await start({ pace: 0.2 });
  setAgentMode(chat, true);
  const send = jest.mocked(fetch).getMockImplementation();
  jest.mocked(fetch).mockImplementation(async (url, request) => {
    // The request is passed on before the error is thrown, so the service has the message and only
    // the response is lost. Sending again would make the agent work twice.
    const answer = await send?.(url, request);
    if (!answer || !/api\/agent$/.test(String(url))) return answer as Response;
    setOnline(false);
    throw new TypeError('Network request failed');
  });
  await say(chat, 'Repeat: sent once');
  await until(() => activeTurnStateOf(chat)?.status === 'interrupted');
  setOnline(true);
  await untilSettled(chat);
  expect([sentTo(/api\/agent$/).length, textsOf(chat)]).toEqual([1, ['Repeat: sent once', 'sent once']]);
});

test.each([
  ['', false, ['Repeat: good morning', 'good morning']],
  [' to an agent', true, ['Repeat: good morning', 'good morning']],
  [' to an agent in a new chat', true, []],
])(
  'a message%s that is sent offline with an expired token arrives by itself, once',
  async (_, isAgent, before) => {
    const { chat, alerts } = await start({ tokenLifetime: 20 });
    if (before[0]) await say(chat, before[0]);
    await untilSettled(chat);
    setAgentMode(chat, isAgent);
    expect(await crossTunnel(() => say(chat, 'Repeat: at sea'))).toMatchObject({ isBusy: true });
    await untilSettled(chat);
    expect(textsOf(chat)).toEqual([...before, 'Repeat: at sea', 'at sea']);
    expect(alerts).toHaveLength(0);
  },
);

test('a message to an agent that has waited for hours returns to the composer', async () => {
  const { chat, sentTo } = await start({});
  setAgentMode(chat, true);
  setOnline(false);
  const sent = say(chat, 'Repeat: order a taxi for six');
  // The message has to be waiting before the clock is moved, or it would get the later time and
  // not look old.
  await until(() => activeTurnStateOf(chat)?.status === 'opening');
  const { now } = Date;
  const clock = jest.spyOn(Date, 'now').mockImplementation(() => now() + 4 * 3_600_000);
  setOnline(true);
  // Awaited with the clock still four hours ahead, because the age of the message is judged after
  // the connection returns.
  expect(await sent).toBe(false);
  clock.mockRestore();
  expect([sentTo(/api\/agent$/), textsOf(chat)]).toEqual([[], []]);
  expect(textToSend(chat.next.snapshot())).toBe('Repeat: order a taxi for six');
});

test('an open approval survives a lost connection', async () => {
  const { chat } = await start({ tokenLifetime: 20 });
  await say(chat, 'approval');
  const asked = () => firstApproval(chat.interaction.snapshot());
  await until(asked);
  expect(await crossTunnel()).toEqual({ isBusy: true, asks: true });
  // The approval stayed on screen, but the decision is made only when the run's stream is
  // connected again.
  await until(() => activeTurnStateOf(chat)?.status === 'streaming');
  await decide(chat, 'deny');
  await untilSettled(chat);
  expect(textsOf(chat)[1]).toContain('There will be buns.');
});
