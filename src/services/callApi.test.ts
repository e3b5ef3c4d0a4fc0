/*
 * Runs `callApi` as a newly signed-in user, with `fetch` replaced so that API requests get
 * prepared responses. `answerWith` queues these, and `sent` records each API request, so a test
 * can check both the outcome and how often and with which token the service was asked. `sent` is
 * emptied before each test, and the real `fetch` is put back after it.
 */
import { signInNewUser } from '@/testing/testUser';
import { onAppEvent } from './appEvents';
import { type ApiCall, callApi } from './callApi';
import { classifyFailure } from './failures';
import { deletion } from './makeOnce';
import { apiPath, DeadlineError } from './requests';
import { noteSignedInUser } from './session/userChange';
import { wait } from './timing';

/**
 * Taken before any test replaces `fetch`, because `answerWith` forwards to it and `afterEach`
 * restores it.
 */
const realFetch = globalThis.fetch;
let sent: RequestInit[];

/**
 * Answers API requests with these responses in turn. Requests that renew the session still reach the real
 * service.
 */
function answerWith(...answers: (Response | Promise<Response>)[]) {
  globalThis.fetch = async (url, request = {}) => {
    if (!String(url).includes('/api/')) return realFetch(url, request);
    sent.push(request);
    // Once the queue is empty, the response has the status 0 and isn't ok, so an unplanned request
    // can't pass for a success.
    return answers.shift() ?? Response.error();
  };
}

const refusal = (status: number, body: object = {}) => Response.json(body, { status });
const call = (options?: ApiCall) => callApi(apiPath`things`, options);
const tokens = () => sent.map(({ headers }) => new Headers(headers).get('Authorization'));

beforeAll(() => signInNewUser());
beforeEach(() => {
  sent = [];
});
afterEach(() => {
  globalThis.fetch = realFetch;
});

test('a body is sent as JSON, and a response without content gives an empty object', async () => {
  // The empty body parses to undefined, which `asRecord` turns into an empty object.
  answerWith(new Response(null, { status: 204 }));
  expect(await call({ body: { name: 'Ana' } })).toEqual({});
  expect(sent).toMatchObject([{ method: 'POST', body: '{"name":"Ana"}' }]);
});

test('half an emoji is removed from a response, because no URL could contain it', async () => {
  answerWith(new Response('{"names": ["Tide \\ud83c", "\\ud83c\\udf0a"]}'));
  expect(await call()).toEqual({ names: ['Tide ', '🌊'] });
});

test('a refused token is renewed once', async () => {
  // The third answer must remain unused: with a second renewal, the call would succeed instead of
  // rejecting.
  answerWith(refusal(401), refusal(401), Response.json({}));
  await expect(call()).rejects.toMatchObject({ httpStatus: 401 });
  expect(tokens()).toEqual([expect.stringMatching(/^Bearer ./), expect.stringMatching(/^Bearer ./)]);
});

test.each([
  [{ accessToken: 'given' }, 'Bearer given'],
  [{ accessToken: null }, null],
])('with %p, a refused request isn’t sent again', async (options, token) => {
  // A repeated request would get the second answer and succeed. A token given by the caller, even
  // null, rules that out; with null, there is no `Authorization` header at all.
  answerWith(refusal(401), Response.json({}));
  await expect(call(options)).rejects.toMatchObject({ httpStatus: 401 });
  expect(tokens()).toEqual([token]);
});

test.each([
  ['is cancelled, and its request isn’t repeated', refusal(401)],
  ['is cancelled', Response.json({ name: 'Ines' })],
])('a response that arrives after another user has signed in %s', async (_, answer) => {
  noteSignedInUser('ines');
  // The user changes just before the answer resolves, so a response to a request by "ines" arrives
  // while "omar" is signed in.
  answerWith(
    wait(0).then(() => {
      noteSignedInUser(null);
      noteSignedInUser('omar');
      return answer;
    }),
  );
  await expect(call()).rejects.toMatchObject({ name: 'AbortError' });
  expect(sent).toHaveLength(1);
});

const taken = { error: 'Row 7 is locked', code: 'TAKEN' };
/**
 * Null for other codes makes `callApi` go on to its usual error.
 */
const mine: ApiCall['toError'] = ({ code }) => (code === 'TAKEN' ? new Error('Mine') : null);

// In the third case, the body has no `error` text, so the fallback function is called with the
// status 409 and gives "No (409)". The first case shows the app's text because there is no
// `fallbackMessage`, although the service sent its own wording.
test.each<[string, ApiCall, object, object]>([
  ["the app's own text", {}, taken, { message: expect.not.stringContaining('Row 7'), userSafe: true }],
  ["the service's text", { fallbackMessage: 'No' }, taken, { message: 'Row 7 is locked', userSafe: false }],
  ['the fallback', { fallbackMessage: (status) => `No (${status})` }, {}, { message: 'No (409)' }],
  ["the caller's error", { toError: mine }, taken, { message: 'Mine' }],
  ['the usual error where the caller has none', { toError: mine }, { code: 'OTHER' }, { code: 'OTHER' }],
])('a refusal fails with %s', async (_case, options, body, error) => {
  answerWith(refusal(409, body));
  await expect(call(options)).rejects.toMatchObject(error);
});

test("an event announces that an organisation's rules have changed", async () => {
  const listener = jest.fn();
  const stop = onAppEvent('enterprise-policy-changed', listener);
  answerWith(refusal(403, { code: 'ENTERPRISE_POLICY_BLOCKED' }));
  await expect(call()).rejects.toMatchObject({ httpStatus: 403 });
  stop();
  expect(listener).toHaveBeenCalledTimes(1);
});

test.each<[string, ApiCall]>([
  ['<h1>Welcome to the hotel</h1>', {}],
  ['<h1>Welcome to the hotel</h1>', { method: 'DELETE' }],
  ['OK', {}],
])('the text "%s" in response to %j is a failure, despite the status 200', async (text, options) => {
  // A `Response` made from a string is declared as plain text, so `readBody` has to judge by the
  // content. Text that starts with "<" fails for every method, but "OK" fails only for a GET,
  // which needs data.
  answerWith(new Response(text));
  await expect(call(options)).rejects.toMatchObject({ userSafe: true });
});

test.each([200, 403, 404])(
  'a hotel’s web page with the status %i counts as a lost connection',
  async (status) => {
    const headers = { 'Content-Type': 'text/html; charset=utf-8' };
    // Makes a new response each time, because a body can be read only once. The second is there in
    // case `deletion` calls again.
    const page = () => new Response('<h1>Welcome</h1>', { status, headers });
    answerWith(page(), page());
    const failure = await deletion(() => call({ method: 'DELETE' })).catch((error) => error);
    expect(classifyFailure(failure)).toBe('offline');
  },
);

test('a change that is confirmed with a plain "OK" succeeds, and a change without a body declares no JSON', async () => {
  answerWith(new Response('OK'));
  expect(await call({ method: 'DELETE' })).toEqual({});
  expect(new Headers(sent[0]?.headers).has('Content-Type')).toBe(false);
});

test('the deadline also applies to a response that stalls halfway', async () => {
  // The headers have arrived but `text()` never settles, so the call can end only because the
  // deadline covers reading the body too.
  answerWith(Object.assign(Response.json({}), { text: () => new Promise<string>(() => {}) }));
  await expect(call({ deadlineMs: 20 })).rejects.toBeInstanceOf(DeadlineError);
});

test('a change whose connection has died ends some time, but a file may take as long as it needs', async () => {
  // Must come before the calls, so that their deadlines are set on the fake clock.
  jest.useFakeTimers();
  const ended = jest.fn();
  answerWith(new Promise(() => {}), new Promise(() => {}));
  // The calls aren't awaited, because the second one never settles. The first has a body and gets
  // `WRITING_DEADLINE_MS`; `streams` leaves the second without a deadline.
  void call({ body: { name: 'Ana' } }).catch((error) => ended(error));
  void call({ body: {}, streams: true }).catch((error) => ended(error));
  await jest.advanceTimersByTimeAsync(3_600_000);
  jest.useRealTimers();
  // After an hour on the fake clock, exactly one call has ended. A deadline for the stream would
  // add a second entry.
  expect(ended.mock.calls).toEqual([[expect.any(DeadlineError)]]);
});
