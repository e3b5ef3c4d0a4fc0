/*
 * Checks what becomes of a run, its follow-up and a waiting approval when the line breaks, with
 * the tunnel cases played in simulated time. The shared `line` decides whether a request gets
 * through, `mockNetwork` holds those who want to hear about reachability, and the foreground mock
 * tells the app when it is left. The first tests run in real time and end the run by hand through
 * `endRun`. `crossTunnel` switches to fake timers, and from then on a test has to move time
 * forward with `passTimeUntil`, until `afterEach` brings the real timers back.
 */
import { outbox } from '@/chat/messages/stores/outbox';
import { isInForeground, onForegroundChange } from '@/services/device/system/foreground';
import { signedInUserId } from '@/services/session/userChange';
import { wait } from '@/services/timing';
import { startTestChat, textsOf, until, untilSettled } from '@/testing/testChatSession';
import { prepareService } from '@/testing/testUser';
import { setAgentMode } from '../choices/selection';
import { chatIdOf } from '../conversation/conversation';
import { canvasCode } from '../features/canvasCode';
import { decideApproval } from '../send/answers';
import { say } from '../send/say';
import { firstApproval } from './interaction';
import { isBusy, runningOf } from './turn';

jest.mock('@/services/device/system/foreground', () => ({
  isInForeground: jest.fn(() => true),
  onForegroundChange: jest.fn(() => () => {}),
}));
/**
 * The names have to begin with `mock`: Jest moves the factory below to the top of the module and
 * lets it use outside variables only with this prefix.
 */
const mockNetwork = new Set<(reachability: object) => void>();
let mockIsConnected = true;
jest.mock('@/services/device/network/reachability', () => ({
  subscribeReachability(listener: (reachability: object) => void) {
    mockNetwork.add(listener);
    // A new subscriber hears the current state at once, so code that subscribes during the tunnel
    // starts out offline.
    listener({ isConnected: mockIsConnected });
    return () => mockNetwork.delete(listener);
  },
}));

const { chatCanvas } = canvasCode.store();

let session: Awaited<ReturnType<typeof startTestChat>>;
let line = new AbortController();

async function start(options: object) {
  session = await startTestChat(options);
  const realFetch = jest.mocked(fetch).getMockImplementation() ?? fetch;
  jest.mocked(fetch).mockImplementation(async (url, request) => {
    // Requests to `/local/` steer the test service and have to work while the app's line is dead.
    if (String(url).includes('/local/')) return realFetch(url, request);
    // Checked for each request, so it is the current `line` that counts and not the one from the
    // time of `start`.
    if (line.signal.aborted) throw new TypeError('Network request failed');
    const signals = [line.signal, ...(request?.signal ? [request.signal] : [])];
    return realFetch(url, { ...request, signal: AbortSignal.any(signals) });
  });
  return session;
}
afterEach(async () => {
  // Comes first, since under fake timers nothing would move time forward while `stop` is awaited.
  jest.useRealTimers();
  // Only `crossTunnel` replaces `console.error`. After other tests it is the plain function, which
  // has no `mockRestore`.
  jest.mocked(console.error).mockRestore?.();
  chatCanvas.showChat(null);
  await session.stop();
});

function setOnline(isConnected: boolean) {
  if (isConnected) line = new AbortController();
  else line.abort();
  // Set before the listeners are called, so that one who subscribes in response gets the same
  // state.
  mockIsConnected = isConnected;
  // Goes through a copy, because a listener that unsubscribes and subscribes again would be
  // visited a second time in the live set.
  for (const listener of [...mockNetwork]) listener({ isConnected });
}

function setActive(isActive: boolean) {
  jest.mocked(isInForeground).mockReturnValue(isActive);
  for (const [listener] of jest.mocked(onForegroundChange).mock.calls)
    listener(isActive, isActive ? 'active' : 'background');
}

/** On a phone every connection dies with that. */
function leaveApp() {
  setActive(false);
  line.abort();
}
function comeBack() {
  // The new line has to exist before the app is told that it is active, as it may join its run
  // again right then.
  line = new AbortController();
  setActive(true);
}

/** The last tool of the run waits for this. */
async function endRun() {
  await prepareService('/local/go-on', { for: signedInUserId() });
  await wait(200);
}

const times = [1, 2, 3];
// For 2 absences this gives [2, 1], [2, 2] and [2, Infinity], and nine cases in all. Infinity is
// never reached by the loop, so there the run ends after the last return.
test.each(
  times.flatMap((absences) =>
    [...times.filter((one) => one <= absences), Infinity].map((endsDuring) => [absences, endsDuring]),
  ),
)(
  'of %i absences the run ends during number %d: its document opens, and what it took in isn’t sent again',
  async (absences, endsDuring) => {
    const { chat, sentTo } = await start({ lingersAt: ['workspace.write_files'] });
    await say(chat, 'document');
    await until(() => chat.messages.getMessages()[1]?.toolExecutions?.length);
    // The document is to open as a tab of this chat, so the canvas has to show the chat before the
    // run finishes its tool.
    chatCanvas.showChat(chatIdOf(chat));
    await say(chat, 'Write a mail to Ines');
    await wait(100);
    for (let absence = 1; absence <= absences; absence++) {
      leaveApp();
      if (absence === endsDuring) await endRun();
      comeBack();
      await wait(100);
    }
    if (endsDuring === Infinity) await endRun();
    await untilSettled(chat);
    await wait(300);
    // Only “document” may have started a turn. The second text was taken in by the run, and its
    // being here would mean that it was sent again.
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

test('an ended run whose stream breaks off again has its stored reply, and what it took in isn’t sent again', async () => {
  const { chat, sentTo, fault } = await start({ lingersAt: ['workspace.write_files'] });
  await say(chat, 'document');
  await until(() => chat.messages.getMessages()[1]?.toolExecutions?.length);
  await say(chat, 'Write a mail to Ines');
  await wait(100);
  // Comes after the run's first stream has brought the tool, so it spoils the later attempts and
  // leaves the stored reply as the source.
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
  ['ends politely before the end', 'time limit', {}, 'It has gone out, once'],
  ['is answered by a gateway', 'Repeat: sent once', { loseAnswer: true, status: 502 }, 'sent once'],
])('an agent’s stream that %s is a lost one: its work is done once', async (_, text, trouble, reply) => {
  const { chat, sentTo, fault } = await start({ pace: 0.1 });
  setAgentMode(chat, true);
  if ('status' in trouble) await fault({ method: 'POST', path: '/api/agent', ...trouble });
  await say(chat, text);
  await untilSettled(chat);
  // A second request would start the agent's work again, so after the trouble the app has to find
  // the work that it began.
  expect(sentTo(/api\/agent$/)).toHaveLength(1);
  expect(textsOf(chat)).toEqual([text, expect.stringContaining(reply)]);
});

/** Half a minute without a line, in which no token can be renewed. */
async function crossTunnel(during?: () => Promise<unknown>) {
  // The platform's client reports each try.
  jest.spyOn(console, 'error').mockImplementation();
  // `setImmediate` and the microtasks stay real, so that responses and promises can still get
  // through while the timers stand still.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
  leaveApp();
  setOnline(false);
  // In the foreground again but still without a line, so the app tries to connect and fails.
  setActive(true);
  // No fake time passes during this wait, so `during` has to finish without needing a timer.
  await during?.();
  // The async variant lets promises settle between timers. Without that, a retry that is scheduled
  // after a failed request would not come up within this span.
  await jest.advanceTimersByTimeAsync(35_000);
  const seen = {
    isBusy: isBusy(session.chat),
    hasQuestion: Boolean(firstApproval(session.chat.interaction.snapshot())),
  };
  // Only after `seen` was read, which is to show the state in the tunnel and not the recovery.
  setOnline(true);
  return seen;
}
async function passTimeUntil(isSo: () => unknown) {
  while (!isSo()) {
    // Small steps, each followed by a real `setImmediate`: the first fires the app's timers, the
    // second lets real responses arrive. With only one of them the other side would stand still.
    await jest.advanceTimersByTimeAsync(50);
    await new Promise(setImmediate);
  }
}

test.each([false, true])(
  'a message that is written in a tunnel, where the token has expired, goes by itself, once (agent: %s)',
  async (isAgent) => {
    const { chat, alerts } = await start({ tokenLifetime: 1 });
    await say(chat, 'Repeat: good morning');
    await untilSettled(chat);
    setAgentMode(chat, isAgent);
    // Busy at the end of the tunnel means that the message is still on its way and wasn't given
    // up.
    expect(await crossTunnel(() => say(chat, 'Repeat: at sea'))).toMatchObject({ isBusy: true });
    await passTimeUntil(() => !isBusy(chat));
    expect(textsOf(chat)).toEqual(['Repeat: good morning', 'good morning', 'Repeat: at sea', 'at sea']);
    expect(alerts).toHaveLength(0);
  },
);

test('a go-ahead that waits outlasts the same tunnel', async () => {
  const { chat } = await start({ tokenLifetime: 1 });
  await say(chat, 'approval');
  const asked = () => firstApproval(chat.interaction.snapshot());
  await until(asked);
  expect(await crossTunnel()).toEqual({ isBusy: true, hasQuestion: true });
  await passTimeUntil(() => runningOf(chat)?.status === 'streaming');
  // The joined stream repeats the run from its beginning, so make sure that the approval is open
  // before its `callId` is read.
  await passTimeUntil(asked);
  // Not awaited: the decision may depend on timers, and these move only in the `passTimeUntil`
  // that follows.
  void decideApproval(chat, asked()?.callId ?? '', 'deny');
  await passTimeUntil(() => !isBusy(chat));
  expect(textsOf(chat)[1]).toContain('There will be buns.');
});
