/*
 * Runs `sendAgentMessageStream` against a test service and checks what reaches the callbacks and
 * what reaches the service. The tests set the response with `service.answer`, start a turn with
 * `followTurn`, and wait with `next` until a token or the end is reported. In `reports`, tokens
 * are strings, while the end is an object with either `reply` or `error`. All tests share one
 * service, so the response must be set before the turn starts.
 */
import { dataLine, recordTurn, silence, startTurnService, textLine as text } from '@/testing/testTurnService';
import { sendAgentMessageStream } from './agentStream';
import type { StreamCallbacks } from './turnTypes';

let service: Awaited<ReturnType<typeof startTurnService>>;
beforeAll(async () => {
  service = await startTurnService();
});
afterAll(() => service.stop());
// Only the test of silence uses fake timers. A hook restores the real ones even if an assertion in
// it fails.
afterEach(() => jest.useRealTimers());

const question = { chatId: 'chat-1', messages: [{ role: 'user' as const, content: 'Hello' }] };

/**
 * The default model doesn't begin with "gpt-", so these turns go to the general `agent` path.
 */
const followTurn = (callbacks?: Partial<StreamCallbacks>, agentModel = 'maker/model') =>
  recordTurn((noted) => sendAgentMessageStream({ ...question, agentModel }, noted), callbacks);

const done = dataLine({ type: 'done' });
/**
 * Written out rather than imported, so that a change to the text by which callers recognise a lost
 * connection fails here. It has none of the fields in `userSafe`, which mark an error that may be
 * shown as it is.
 */
const LOST = { error: 'Network error' };
const userSafe = { userSafe: true, code: null };

// Each row has a name, the body of the response and the complete list of reports. In the row with
// the cut-off line, the text after "data:" isn't valid JSON, so that line is never handled. "a"
// stays reported, and the missing "done" then makes the turn a lost connection.
test.each<[string, string, unknown[]]>([
  [
    'a turn ends once, and everything after its end is ignored',
    text('a') + done + text('b') + done,
    ['a', { reply: 'a' }],
  ],
  ['a reply can be empty', done, [{ reply: '' }]],
  [
    'the last event is read even if its line break is missing',
    text('a') + done.trimEnd(),
    ['a', { reply: 'a' }],
  ],
  ['a response that ends without a "done" event counts as a lost connection', text('a'), ['a', LOST]],
  ['… even if it contains no event at all', ': hi\n', [LOST]],
  ['an incomplete last line counts as a lost connection', `${text('a')}data: {"type":"text_del`, ['a', LOST]],
  [
    'an error is reported with the message of the service',
    text('a') + dataLine({ type: 'error', message: 'Busy' }) + text('b') + done,
    ['a', { error: 'Busy', ...userSafe }],
  ],
  [
    'an error without a message gets a general one',
    dataLine({ type: 'error' }),
    [{ error: 'Something went wrong. Please try again or switch to a different model.', ...userSafe }],
  ],
])('%s', async (_, body, expected) => {
  service.answer((response) => response.end(body));
  const { reports, next } = followTurn();
  await next('end');
  // `next` returns at the first end. Waiting a little longer gives a second end, or a token after
  // the end, the chance to appear in `reports` and fail the comparison.
  await silence();
  expect(reports).toEqual(expected);
});

test('the system prompt is never shown, even if it arrives letter by letter', async () => {
  // The prompt itself contains "}]" and "[1]" inside a JSON string, so a filter that stops at the
  // first closing bracket would show the rest of it.
  const prompt = JSON.stringify({ messages: [{ content: 'Secret }] [1]' }], systemPrompt: 'Secret' });
  const reply = `Hi [1] [CONTEXT_DEBUG:${prompt}]there`;
  service.answer((response) => response.end([...reply].map(text).join('') + done));
  const { reports, next } = followTurn();
  await next('end');
  // The completed reply still contains the marker, because the stream adds up the text before
  // filtering it. Taking this report off the list leaves only the tokens, which must join to "Hi
  // [1] there": an ordinary "[1]" is kept.
  expect(reports.pop()).toEqual({ reply });
  expect(reports.join('')).toBe('Hi [1] there');
});

test('a line is skipped if it isn’t JSON, or if the screen fails to show it', async () => {
  const log = jest.spyOn(console, 'warn').mockImplementation(() => {});
  const onStatusChange = () => {
    throw new Error('No such screen');
  };
  service.answer((response) =>
    response.end(
      `data: {"type\n${dataLine({ type: 'agent_status', status: 'thinking' })}${text('a')}${done}`,
    ),
  );
  const { reports, next } = followTurn({ onStatusChange });
  await next('end');
  expect(reports).toEqual(['a', { reply: 'a' }]);
  // One warning is for the broken JSON and one for the callback that throws. Both are caught for
  // each line separately, so "a" and "done" are still handled.
  expect(log).toHaveBeenCalledTimes(2);
  log.mockRestore();
});

test('events other than the reply are passed to their callbacks, unless they are invalid', async () => {
  // Three of these eleven must cause no call: the status without `status`, the request for
  // authorisation without `auth_url`, and the type that is also the name of a built-in property.
  const events = [
    { type: 'reasoning_delta', content: ' ' },
    { type: 'agent_status', status: 'planning', message: 'Looking around' },
    { type: 'agent_status', message: 'No status' },
    { type: 'tool_start', tool_name: 'GMAIL_FETCH' },
    {
      type: 'tool_start',
      tool_name: 'GMAIL_SEND',
      tool_input: { to: 'a' },
      execution_id: 'e1',
      toolkit_slug: 'gmail',
    },
    {
      type: 'tool_end',
      tool_name: 'GMAIL_SEND',
      execution_id: 'e1',
      success: true,
      output: [1],
      output_summary: { n: 1 },
    },
    { type: 'tool_end', tool_name: 'GMAIL_FETCH', error: 'Refused' },
    { type: 'auth_required', auth_url: 'https://connect.example' },
    { type: 'auth_required', app_name: 'Without an address' },
    { type: 'context_summary', summary: 'Before', summarized_at: '2026-12-26T10:00:00Z' },
    { type: 'constructor' },
  ];
  service.answer((response) => response.end(events.map(dataLine).join('') + done));
  const calls: unknown[] = [];
  // Callbacks that can get several values record them as a list, the others record their single
  // object. This is why `[' ']` is a list below.
  const { next } = followTurn({
    onReasoningToken: (...call) => calls.push(call),
    onStatusChange: (...call) => calls.push(call),
    onToolStart: (call) => calls.push(call),
    onToolEnd: (call) => calls.push(call),
    onAuthRequired: (call) => calls.push(call),
    onContextSummary: (call) => calls.push(call),
  });
  await next('end');
  expect(calls).toEqual([
    [' '],
    ['planning', 'Looking around'],
    { name: 'GMAIL_FETCH', input: {}, executionId: '' },
    { name: 'GMAIL_SEND', input: { to: 'a' }, executionId: 'e1', toolkitSlug: 'gmail' },
    { name: 'GMAIL_SEND', executionId: 'e1', success: true, output: [1], outputSummary: { n: 1 } },
    { name: 'GMAIL_FETCH', executionId: '', success: false, error: 'Refused' },
    { appName: 'Unknown', authUrl: 'https://connect.example' },
    { text: 'Before', summarizedAt: '2026-12-26T10:00:00Z' },
  ]);
});

// The pattern ignores case but only matches at the start, so "GPT-6" counts while
// "openai/gpt-5.4-mini" doesn't.
test.each([
  ['gpt-5.4', 'agent/openai'],
  ['GPT-6', 'agent/openai'],
  ['openai/gpt-5.4-mini', 'agent'],
])('a turn of %s goes to %s', async (agentModel, path) => {
  service.answer((response) => response.writeHead(200, { 'x-run-id': 'run-1' }).end(done));
  const { handle, next } = followTurn({}, agentModel);
  // The id comes from the response's `x-run-id` header, so it can't be known right after the call.
  expect(handle.getRunId()).toBeNull();
  await next('end');
  expect(handle.getRunId()).toBe('run-1');
  const { timeZone: timezone } = Intl.DateTimeFormat().resolvedOptions();
  // `toMatchObject` allows further fields, but the list must have exactly one entry: the turn is
  // sent once.
  expect(service.received).toMatchObject([
    {
      call: `POST /api/${path}`,
      headers: { authorization: expect.stringMatching(/^Bearer ./), 'x-marrowtide-locale': 'en' },
      body: { ...question, agentModel, timezone, mobile: true },
    },
  ]);
});

// The body of a refusal must not reach the user. 409 gets its own message, which replaces whatever
// the service wrote.
test.each([
  [429, expect.not.stringContaining('secret')],
  [409, expect.stringContaining('A reply is still being written')],
])('a refusal with %s is reported with its status', async (httpStatus, error) => {
  service.answer((response) => response.writeHead(httpStatus).end('{"error":"secret"}'));
  const { reports, next } = followTurn();
  await next('end');
  expect(reports).toEqual([{ error, ...userSafe, httpStatus }]);
});

// These are checked before the response's headers are read, so the report has no `httpStatus`.
test.each([502, 504, 520, 524])('%i comes from a proxy, and counts as a lost connection', async (status) => {
  service.answer((response) => response.writeHead(status).end());
  const { reports, next } = followTurn();
  await next('end');
  expect(reports).toEqual([LOST]);
});

test('five minutes of silence count as a lost connection', async () => {
  service.answer((response) => response.write(text('a')));
  // Must come before the turn starts, or its silence timer would be a real one. The functions left
  // out are still needed for the response to arrive.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
  const { reports, next } = followTurn();
  await next('token');
  // The token restarted the timer, so the limit of 300,000 ms is reached only with the one
  // millisecond that follows.
  jest.advanceTimersByTime(299_999);
  expect(reports).toEqual(['a']);
  jest.advanceTimersByTime(1);
  expect(reports).toEqual(['a', LOST]);
});
