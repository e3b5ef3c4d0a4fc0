/*
 * Runs turns against a test service and checks what the callbacks report, and in which order. Each
 * test first tells the service how to answer, then starts a turn with `followTurn`, waits with
 * `next` for a kind of report, and compares the collected `reports`. Text appears there as a
 * string, a comment line of the stream as "still there", and the end as an object with `reply` or
 * `error`. Tests of deadlines stop the clock before the turn starts, because the turn sets its
 * first timer at once.
 */
import { once } from 'node:events';
import type { ServerResponse } from 'node:http';
import { onAppEvent } from '@/services/appEvents';
import { getCurrentSession } from '@/services/session/session';
import { dataLine, recordTurn, silence, startTurnService, textLine as text } from '@/testing/testTurnService';
import { prepareService, signInNewUser } from '@/testing/testUser';
import { sendHarnessChatStream } from './harnessRequest';
import type { StreamCallbacks } from './turnTypes';

let service: Awaited<ReturnType<typeof startTurnService>>;
beforeAll(async () => {
  service = await startTurnService();
});
afterAll(() => service.stop());
// Runs after a failed test too, so a stopped clock doesn't carry over into the next test.
afterEach(() => jest.useRealTimers());

/** Replaces only the timers of the app. The network keeps its real ones. */
const stopClock = () => jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });

const followTurn = (callbacks?: Partial<StreamCallbacks>) =>
  recordTurn(
    (noted) => sendHarnessChatStream({ messages: [{ role: 'user', content: 'Hello' }] }, noted),
    callbacks,
  );

/**
 * Has the same text as `CONNECTION_LOST` in eventStream.ts. Callers recognise the error by this
 * text, so the two must change together.
 */
const LOST = { error: 'Lost the connection to the turn.' };

// Each row has a name, the whole body of the response, and the expected reports. The response ends
// after the body, so a body that doesn't end the turn itself gives `LOST`. After a "timeout"
// event, the same end of the response completes the turn with the text so far.
test.each<[string, string, unknown[]]>([
  ['"[DONE]" completes a turn', `${text('a')}${text('b')}data: [DONE]\n\n`, ['a', 'b', { reply: 'ab' }]],
  [
    'the "done" event can replace the reply',
    `${text('a')}${dataLine({ type: 'done', content: 'A' })}data: [DONE]\n\n${text('b')}`,
    ['a', { reply: 'A' }],
  ],
  [
    'everything after an error is ignored',
    `${text('a')}${dataLine({ type: 'error', message: 'Busy' })}${text('b')}data: [DONE]\n\n`,
    ['a', { error: 'Busy' }],
  ],
  [
    'a complete line that isn’t JSON is an error',
    `data: {"type":\n${text('b')}`,
    [{ error: 'Invalid response from the turn.' }],
  ],
  ['an incomplete last line counts as a lost connection', `${text('a')}data: {"type":"text_del`, ['a', LOST]],
  ['the last line is read even if its line break is missing', text('a').trimEnd(), ['a', LOST]],
  [
    'a run that has timed out is over',
    `${text('a')}${dataLine({ type: 'timeout' })}data: [DONE]\n\n`,
    ['a', { reply: 'a' }],
  ],
  [
    'a run that has timed out is over, even without "[DONE]"',
    `${text('a')}${dataLine({ type: 'timeout' })}`,
    ['a', { reply: 'a' }],
  ],
  [
    'lines that contain no event are ignored',
    'event: x\r\nretry: 5\r\n\r\ndata: \r\ndata: 7\r\ndata: {"content":"x"}\r\n: hi\r\ndata:[DONE]\r\n',
    ['still there', { reply: '' }],
  ],
])('%s', async (_, body, expected) => {
  service.answer((response) => response.end(body));
  const { reports, next } = followTurn();
  await next('end');
  expect(reports).toEqual(expected);
});

test('text is shown as its bytes arrive, even if a character arrives in two pieces', async () => {
  // Passes the open response to the test, which can then write the rest in steps.
  const answered = new Promise<ServerResponse>((resolve) => {
    service.answer((response) => {
      response.write(text('first'));
      resolve(response);
    });
  });
  const { reports, next } = followTurn();
  await next('token');

  const response = await answered;
  const bytes = Buffer.from(`: half\n${text('लहर 🌊')}`);
  // `indexOf` counts bytes here. The emoji has four bytes in UTF-8, so adding 2 cuts it in half.
  const middle = bytes.indexOf('🌊') + 2;
  response.write(bytes.subarray(0, middle));
  // The complete comment line in the first piece shows that this piece has been read. Without this
  // wait, both pieces could arrive together and the split character would go untested.
  await next('keepalive');
  response.write(bytes.subarray(middle));
  await next('token');
  expect(reports).toEqual(['first', 'still there', 'लहर 🌊']);
});

test('a minute of silence counts as a lost connection, and any data restarts the minute', async () => {
  stopClock();
  const answered = new Promise<ServerResponse>((resolve) => {
    service.answer((response) => {
      response.write(': 1\n');
      resolve(response);
    });
  });
  const { reports, next } = followTurn();
  await next('keepalive');
  jest.advanceTimersByTime(59_999);
  const response = await answered;
  response.write(': 2\n');
  await next('keepalive');
  // 119,998 ms have now passed in all, but only 59,999 since the second comment line arrived. One
  // more millisecond reaches the limit of 60,000.
  jest.advanceTimersByTime(59_999);
  expect(reports).toEqual(['still there', 'still there']);

  jest.advanceTimersByTime(1);
  // The timer's callback reports the error directly, so there is nothing to wait for.
  expect(reports.at(-1)).toEqual(LOST);
  // Ending the turn also aborts its request, which the service sees as a closed connection.
  await once(response, 'close');
});

test("a refusal has the service's error code, and the app is notified of organisation rules", async () => {
  service.answer((response) => response.writeHead(403).end('{"code":"SSO_REQUIRED","error":"secret"}'));
  const heard = jest.fn();
  const stopListening = onAppEvent('enterprise-sso-required', heard);
  const { reports, next } = followTurn();
  await next('end');
  // Comes before the expectations, so that a failed one doesn't leave the listener registered.
  stopListening();
  expect(heard).toHaveBeenCalledTimes(1);
  expect(reports).toEqual([
    { error: expect.not.stringContaining('secret'), userSafe: true, code: 'SSO_REQUIRED', httpStatus: 403 },
  ]);
});

// 403 is also the status of the refusal above, so the status alone can't tell the two apart.
test.each([403, 404])(
  'a hotel’s login page with status %i counts as a lost connection, and not as a refusal',
  async (status) => {
    const headers = { 'Content-Type': 'text/html; charset=utf-8' };
    service.answer((response) => response.writeHead(status, headers).end('<h1>Welcome</h1>'));
    const { reports, next } = followTurn();
    await next('end');
    expect(reports).toEqual([LOST]);
  },
);

test('after a turn is aborted in a callback, nothing more is reported, not even the rest of the frame', async () => {
  service.answer((response) =>
    response.end(`${dataLine({ type: 'route', model: 'm' })}${text('a')}data: [DONE]\n\n`),
  );
  const onModelUsed = jest.fn();
  const reports = await new Promise<unknown[]>((resolve) => {
    const turn = followTurn({
      // Runs when the response is read, which is after `followTurn` has returned, so `turn` is
      // already set.
      onRoute() {
        turn.handle.abort();
        resolve(turn.reports);
      },
      onModelUsed,
    });
  });
  // `reports` is still the turn's own list, so anything reported during this wait would appear in
  // it.
  await silence();
  expect(reports).toEqual([]);
  expect(onModelUsed).not.toHaveBeenCalled();
});

test('a session that takes 15 s to renew counts as a lost connection, and nothing is sent later', async () => {
  service.answer((response) => response.end());
  const user = await signInNewUser({ tokenLifetime: 1 });
  const renewal = '/backend/sg/auth/v1/token';
  await prepareService('/local/faults', { for: user.id, path: renewal, delay: 100 });
  stopClock();
  const { reports } = followTurn();
  // The deadline for the session is set before `readStream` first waits, so it is already running
  // when `followTurn` returns.
  jest.advanceTimersByTime(15_000);
  expect(reports).toEqual([LOST]);

  // Waits for the session, so that the turn gets its token after it has ended. It must then stop
  // before sending the request.
  expect(await getCurrentSession()).not.toBeNull();
  jest.useRealTimers();
  await silence();
  expect(service.received).toEqual([]);
});
