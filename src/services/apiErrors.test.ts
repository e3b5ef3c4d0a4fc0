/*
 * Checks how a refused request becomes a text for the user. The code in the body is looked up
 * first, then the HTTP status, and a general text is the last resort. Errors made this way carry
 * `userSafe`, without which `getUserFacingErrorMessage` returns its fallback.
 */
import { loadLanguage } from '@/i18n/languages/languagePacks';
import {
  createUserSafeApiError,
  getUserFacingErrorMessage,
  parseApiErrorResponse,
  setApiErrorLocale,
  throwResponseError,
} from './apiErrors';
import { onAppEvent } from './appEvents';

// `FILE_TOO_LARGE` is listed with null, so the status decides; 404 has no text of its own and is
// below 500, which leaves the general one. "constructor" finds nothing because the codes are in a
// `Map`, not a plain object, so 403 decides.
test.each([
  [403, '{"code":" SSO_REQUIRED "}', 'SSO_REQUIRED', 'requires single sign-on'],
  [
    429,
    '{"code":"ENTERPRISE_TENANT_RATE_LIMIT"}',
    'ENTERPRISE_TENANT_RATE_LIMIT',
    'Your organization has reached',
  ],
  [400, '{"code":"HISTORY_UNAVAILABLE"}', 'HISTORY_UNAVAILABLE', 'history is unavailable'],
  [404, '{"code":"FILE_TOO_LARGE"}', 'FILE_TOO_LARGE', 'could not be completed'],
  [403, '{"code":"constructor"}', 'constructor', 'do not have permission'],
  [401, '{"error":"jwt expired at 10:00"}', null, 'Your session has expired'],
  [429, '{"code":7}', null, 'Too many requests'],
  [503, '<html>Bad gateway</html>', null, 'Something went wrong on our end'],
  [418, '', null, 'could not be completed'],
])('%i with the body %s', (status, body, code, message) => {
  const parsed = parseApiErrorResponse({ status, body });
  expect(parsed).toEqual({ code, message: expect.stringContaining(message) });
});

test('the message is in the language of the interface, unless the call names another', async () => {
  await loadLanguage('hi');
  const english = parseApiErrorResponse({ status: 401 }).message;
  setApiErrorLocale('hi');
  // The range is Devanagari, the script of Hindi.
  expect(parseApiErrorResponse({ status: 401 }).message).toMatch(/[\u0900-\u097F]/);
  expect(parseApiErrorResponse({ status: 401, locale: 'en' }).message).toBe(english);
  // The locale is module state, so it would otherwise stay Hindi for the tests below.
  setApiErrorLocale('en');
});

test('a refused request throws an error with a text for the user, and emits an event if an organisation’s rules are the cause', async () => {
  const events: string[] = [];
  onAppEvent('enterprise-sso-required', () => events.push('sso'));
  onAppEvent('enterprise-policy-changed', () => events.push('policy'));
  const fail = (code: string) =>
    throwResponseError(new Response(JSON.stringify({ code }), { status: 403 })).catch((error) => error);

  const ssoError = await fail('SSO_REQUIRED');
  expect(ssoError).toMatchObject({ userSafe: true, code: 'SSO_REQUIRED', httpStatus: 403 });
  expect(getUserFacingErrorMessage(ssoError, 'fallback')).toContain('single sign-on');
  await fail('PUBLIC_SHARING_ENTERPRISE_BLOCKED');
  // This code has its own text but isn't in `POLICY_CODES`, so three refusals emit only two
  // events.
  await fail('ENTERPRISE_TENANT_RATE_LIMIT');
  expect(events).toEqual(['sso', 'policy']);
});

test('only a text written for the user is shown', () => {
  const show = (error: unknown) => getUserFacingErrorMessage(error, 'fallback');
  expect(show(createUserSafeApiError({ message: ' Shown ', code: null }))).toBe('Shown');
  // The trimmed message is empty and therefore falsy, which selects the fallback despite
  // `userSafe`.
  expect(show(createUserSafeApiError({ message: '  ', code: null }))).toBe('fallback');
  expect(show(new Error('ECONNRESET'))).toBe('fallback');
  expect(show('text')).toBe('fallback');
});
