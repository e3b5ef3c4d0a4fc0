/*
 * Tests how the app builds addresses, which headers it adds to a request, and how a request ends
 * early. The address tests compare strings and send nothing. The header tests replace the global
 * `fetch` and look at its last call. The deadline tests pass in a function that stands for the
 * request and obeys an abort signal, while a fake clock moves the time.
 */
import {
  apiPath,
  buildAppApiUrl,
  buildAppUrl,
  fetchWithUiLocale,
  getAppBaseUrl,
  isSecureAddress,
  normalizeWebOrigin,
  setRequestUiLocale,
  withRequestDeadline,
} from './requests';

describe('addresses of the service', () => {
  test('a value stays one segment of its path', () => {
    expect(apiPath`chats/${'a/b?c#d é'}/pages/${2}`).toBe('chats/a%2Fb%3Fc%23d%20%C3%A9/pages/2');
  });

  // Encoding can't help here, because it leaves dots as they are, and a URL parser resolves them:
  // `chats/../messages` would become `messages`.
  test.each(['', '.', '..'])('the value "%s" is refused, since it would lead to another path', (id) => {
    expect(() => apiPath`chats/${id}/messages`).toThrow("can't stand in a path");
  });

  test('slashes in front of a path make no difference', () => {
    const url = `${getAppBaseUrl()}/api/user/init`;
    expect(buildAppApiUrl(apiPath`user/init`)).toBe(url);
    // Resolved as a URL, a path that starts with two slashes would name a host, here `user`.
    expect(buildAppApiUrl(apiPath`//user/init`)).toBe(url);
    expect(buildAppUrl('api/user/init')).toBe(url);
    expect(buildAppUrl('/api/user/init')).toBe(url);
  });

  // The third row differs from the second only if the app's base URL ends in a port, so these
  // tests need one that does.
  test.each([
    ['https://files.example/a.jpg', true],
    [`${getAppBaseUrl()}/a.jpg`, true],
    [`${getAppBaseUrl().replace(/:\d+$/, ':1')}/a.jpg`, false],
    ['http://files.example/a.jpg', false],
    ['marrowtide://a', false],
  ])('whether %s may be opened: %s', (address, isSecure) => {
    expect(isSecureAddress(address)).toBe(isSecure);
  });

  test('parameters without a value are left out', () => {
    // Only `undefined` drops a parameter. Zero and false are values, and are sent.
    const url = buildAppApiUrl(apiPath`meetings/people`, {
      q: 'a&b=ü',
      page: 0,
      all: false,
      meeting: undefined,
    });
    expect(url.split('?')[1]).toBe('q=a%26b%3D%C3%BC&page=0&all=false');
  });

  test.each([
    [' https://App.example// ', 'https://app.example'],
    ['https://app.example:8443/', 'https://app.example:8443'],
    ['app.example/', 'app.example'],
  ])('the setting "%s" gives the base URL %s', (setting, baseUrl) => {
    expect(normalizeWebOrigin(setting)).toBe(baseUrl);
  });

  test('the error names a blank setting', () => {
    expect(() => normalizeWebOrigin('  ')).toThrow('app URL is not set');
  });
});

describe('fetchWithUiLocale', () => {
  const send = jest.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response());
  // Reads the second argument of `fetch`, so added headers must be passed there even if the first
  // is a Request. `Headers` turns the names into lower case, as in the expected objects.
  const sentHeaders = () => Object.fromEntries(new Headers(send.mock.lastCall?.[1]?.headers));
  afterAll(() => send.mockRestore());

  test('sends the language and the capabilities to the app’s own service, whatever headers the caller sets', async () => {
    setRequestUiLocale('hi');
    const headers = { Authorization: 'Bearer token', 'X-Marrowtide-Locale': 'fr' };
    const expected = {
      authorization: 'Bearer token',
      'x-marrowtide-locale': 'hi',
      'x-marrowtide-client-caps': 'gated-media-v1,staged-upload-v1',
    };

    await fetchWithUiLocale(buildAppUrl('/page'), { method: 'POST', headers });
    expect(sentHeaders()).toEqual(expected);
    expect(send.mock.lastCall?.[1]?.method).toBe('POST');

    // Headers in the second argument of `fetch` replace those of a Request, so the token arrives
    // only if it is copied over.
    await fetchWithUiLocale(new Request(buildAppUrl('/page'), { headers }));
    expect(sentHeaders()).toEqual(expected);
  });

  test('sends them to no other address', async () => {
    const ownHost = new URL(getAppBaseUrl()).hostname;
    // Sharing the host name isn't enough: another port or scheme makes it another address. A
    // relative path doesn't count as the app's own service either.
    for (const url of [
      'https://elsewhere.example/',
      `http://${ownHost}:1/`,
      `https://${ownHost}/`,
      '/api/x',
    ]) {
      await fetchWithUiLocale(url, { headers: { Accept: '*/*' } });
      expect(sentHeaders()).toEqual({ accept: '*/*' });
    }
  });
});

describe('withRequestDeadline', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  /** Like `fetch`: resolves after the delay, or rejects as soon as its signal is aborted. */
  const answerAfter = (delay: number) => (signal: AbortSignal) =>
    new Promise<string>((resolve, reject) => {
      // This timer keeps running after an abort, but a promise settles only once, so the late
      // answer has no effect.
      setTimeout(() => resolve('answer'), delay);
      signal.addEventListener('abort', () => reject(new DOMException('The request stopped', 'AbortError')));
    });

  test('a response in time is the result', async () => {
    const answer = withRequestDeadline(answerAfter(14_900));
    await jest.advanceTimersByTimeAsync(14_900);
    await expect(answer).resolves.toBe('answer');
    // The answer's own timer has fired, so a remaining one would be that of the deadline.
    expect(jest.getTimerCount()).toBe(0);
  });

  test('a missed deadline stops the work, and doesn’t look like a cancellation', async () => {
    // The answer would come 1 ms after the deadline of 15,000 ms. The `catch` is attached before
    // the clock moves, so that the rejection is never unhandled.
    const failure = withRequestDeadline(answerAfter(15_001)).catch((error) => error);
    await jest.advanceTimersByTimeAsync(15_000);
    expect(await failure).toMatchObject({ name: 'Error', message: "Couldn't reach the server." });
  });

  test('a cancel stops the work at once', async () => {
    const caller = new AbortController();
    let innerSignal: AbortSignal | undefined;
    const run = (signal: AbortSignal) => {
      innerSignal = signal;
      return answerAfter(10_000)(signal);
    };
    const failure = withRequestDeadline(run, undefined, caller.signal).catch((error) => error);
    caller.abort();
    // The message isn't the one from `answerAfter`, so the caller gets the wrapper's own error.
    // The clock hasn't moved, so no timer was needed for it.
    expect(await failure).toMatchObject({ name: 'AbortError', message: 'Request cancelled' });
    expect(innerSignal?.aborted).toBe(true);
  });

  test('nothing starts for a caller that has already cancelled', async () => {
    const run = jest.fn();
    // A signal that is already aborted fires no further event, so it has to be checked before the
    // work starts.
    await expect(withRequestDeadline(run, undefined, AbortSignal.abort())).rejects.toThrow(
      'Request cancelled',
    );
    expect(run).not.toHaveBeenCalled();
  });
});
