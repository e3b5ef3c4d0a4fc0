/*
 * Checks how replies, lost connections and timeouts become results of the password requests, and
 * what the requests send. The global `fetch` is replaced for the whole file, and each test queues
 * the responses it needs.
 */
import { accountHint, requestPasswordReset, signUpWithEmail, ssoEnforcedFor } from './passwordAuth';

const mockFetch = jest.fn<Promise<Response>, [string, RequestInit]>();
const realFetch = globalThis.fetch;
beforeAll(() => {
  globalThis.fetch = (input, init = {}) => mockFetch(String(input), init);
});
afterAll(() => {
  globalThis.fetch = realFetch;
});

const respondWith = (status: number, body: string) =>
  mockFetch.mockResolvedValueOnce(new Response(body, { status }));

// The body's `ok` decides, not the status: a 500 with `ok` counts as a success, and a 200 without
// it fails as `auth_failed`. Reasons that aren't text, like the 7, are dropped. A 429 becomes
// `rate_limited` whatever its code, except for `email_rate_limited`.
test.each([
  [200, '{"ok":true,"status":"signed_in"}', { ok: true, status: 'signed_in' }],
  [500, '{"ok":true}', { ok: true, status: null }],
  [200, '{"status":"sent"}', { ok: false, code: 'auth_failed', httpStatus: 200 }],
  [422, '{"code":"weak_password","reasons":["length",7]}', { code: 'weak_password', reasons: ['length'] }],
  [409, '{"code":"social_account","providers":["google"]}', { providers: ['google'] }],
  [400, '{"code":"invalid_request","field":"email"}', { field: 'email' }],
  [429, '{"code":"email_rate_limited"}', { code: 'email_rate_limited', httpStatus: 429 }],
  [429, '{"code":"anything"}', { code: 'rate_limited' }],
  [502, '<html>', { code: 'auth_failed', httpStatus: 502 }],
])('a response with the status %s and the body %s', async (status, body, result) => {
  respondWith(status, body);
  expect(await signUpWithEmail('maya@marrowtide.test', 'tidepool', null)).toMatchObject(result);
});

test('a lost connection and a timeout have different codes', async () => {
  mockFetch.mockRejectedValueOnce(new TypeError('Network request failed'));
  expect(await requestPasswordReset('maya@marrowtide.test', null)).toMatchObject({
    code: 'network',
    httpStatus: 0,
  });

  jest.useFakeTimers();
  // Like a real `fetch`, this one rejects when its signal is aborted, but with a plain error. The
  // code `timeout` therefore has to come from the deadline itself.
  mockFetch.mockImplementation(
    (_, { signal }) =>
      new Promise((_resolve, reject) => signal?.addEventListener('abort', () => reject(new Error()))),
  );
  const results = Promise.all([
    requestPasswordReset('maya@marrowtide.test', null),
    accountHint('maya@marrowtide.test'),
    ssoEnforcedFor('maya@marrowtide.test'),
  ]);
  // Exactly the deadline of these requests.
  await jest.advanceTimersByTimeAsync(20_000);
  // The two lookups have no error result: they fall back to no providers and to no enforced single
  // sign-on.
  expect(await results).toEqual([expect.objectContaining({ code: 'timeout', httpStatus: 0 }), [], false]);
  jest.useRealTimers();
  // Removes the `fetch` that never answers and the recorded calls, as the next test compares the
  // whole list of calls.
  mockFetch.mockReset();
});

test('a captcha token is sent only when there is one', async () => {
  respondWith(200, '{}');
  await requestPasswordReset('maya@marrowtide.test', 'token');
  respondWith(200, '{}');
  await requestPasswordReset('maya@marrowtide.test', null);
  expect(mockFetch.mock.calls.map(([, { body }]) => JSON.parse(String(body)))).toEqual([
    { email: 'maya@marrowtide.test', captchaToken: 'token' },
    { email: 'maya@marrowtide.test' },
  ]);
});
