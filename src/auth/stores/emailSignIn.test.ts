/*
 * Runs the email form's sign-in, sign-up and reset flows through a real login store against a
 * local service, and checks the texts, the form and the route that result. The router and the
 * launch link are replaced, while requests go out over `fetch` unless a test makes it fail.
 * Helpers prepare the service over HTTP: they create users, order failures and read the mails it
 * sent. `openForm` then puts a login into the state of a filled-in form, and each test submits it
 * and compares the result with the English copy.
 */
import { settings } from '@/services/settings';
import { getLoginCopy, type LoginTextKey } from '../login.copy';
import { resendEmailNotice, submitEmailForm } from './emailSignIn';
import { createLogin } from './login';
import { type EmailMode, type LoginState, openEmailForm } from './loginState';

/**
 * Jest moves `jest.mock` above the other code and lets its factories use outer variables if their
 * names start with "mock". The arrow function below reads this one only when a route is replaced,
 * by which time it has its value.
 */
const mockReplace = jest.fn();
jest.mock('expo-router', () => ({ router: { replace: (route: string) => mockReplace(route) } }));
jest.mock('@/services/device/system/launchLink', () => ({ getLaunchLink: async () => null }));

const copy = getLoginCopy('en');

async function call(method: string, path: string, body?: object) {
  const response = await fetch(settings.webOrigin + path, {
    method,
    headers: { 'Content-Type': 'application/json' },
    body: body && JSON.stringify(body),
  });
  return response.headers.get('content-type')?.includes('json') ? response.json() : response.text();
}
const createUser = (options: object = {}): Promise<{ email: string; password: string }> =>
  call('POST', '/local/users', options);
/**
 * The failure applies to one address and path. The test of the reset email relies on each order
 * being used up by a single request.
 */
const failNext = (email: string, path: string, answer: object) =>
  call('POST', '/local/faults', { for: email, path, ...answer });
const mailsTo = (email: string): Promise<{ link: string }[]> => call('GET', `/local/mails?to=${email}`);

let count = 0;
/**
 * The time separates test runs, and the counter separates addresses made within the same
 * millisecond.
 */
const newAddress = () => `new-${Date.now()}-${++count}@example.test`;

/** Opens a login screen with the email form, and fills it in. */
async function openForm(mode: EmailMode, entries: Partial<LoginState>) {
  const login = createLogin();
  // Without this the login counts as closed, and `unlessClosed` would end each attempt without a
  // message.
  login.show();
  // The order matters: `openEmailForm` empties the passwords, so the entries have to come after
  // it. `initialLinkChecked` must be true, or `isDisabled` could refuse the submission.
  login.update({ initialLinkChecked: true, ...openEmailForm(mode), ...entries });
  const shown = () => {
    const { errorLine, statusLine, form } = login.state.snapshot();
    // A `Wording` is a function that takes the copy. A line that is null comes out as undefined,
    // which is what the tests compare with.
    return { error: errorLine?.(copy), status: statusLine?.(copy), form };
  };
  return { login, shown, submit: () => submitEmailForm(login) };
}

beforeEach(() => {
  mockReplace.mockClear();
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  jest.spyOn(console, 'error').mockImplementation(() => {});
});

const good = { email: 'maya@example.test', password: 'tidepool-1', confirmPassword: 'tidepool-1' };
// Most rows spoil one field of `good`. The address " " is empty once trimmed, eight spaces are
// long enough but blank, and 37 times "é" is 37 characters but 74 bytes in UTF-8.
test.each<[EmailMode, Partial<LoginState>, LoginTextKey]>([
  ['signin', { ...good, email: ' ' }, 'email.error.emailRequired'],
  ['forgot', { email: 'maya' }, 'email.error.invalidEmail'],
  ['signin', { ...good, password: '' }, 'email.error.passwordRequired'],
  ['signup', { ...good, email: 'maya+1@example.test' }, 'email.error.alias'],
  ['signup', { ...good, password: '' }, 'email.error.passwordRequired'],
  ['signup', { ...good, password: 'short' }, 'email.error.weakPassword'],
  ['signup', { ...good, password: ' '.repeat(8) }, 'email.error.passwordBlank'],
  ['signup', { ...good, password: 'é'.repeat(37) }, 'email.error.passwordTooLong'],
  ['signup', { ...good, confirmPassword: 'tidepool-2' }, 'email.error.mismatch'],
])('the form in the mode "%s" with %j is refused without a request', async (mode, entries, key) => {
  const { shown, submit } = await openForm(mode, entries);
  // Starts after `openForm`, so that only requests made by the submission count.
  const request = jest.spyOn(globalThis, 'fetch');
  await submit();
  expect(shown().error).toBe(copy.text(key, { email: 'maya@example.test' }));
  expect(request).not.toHaveBeenCalled();
  request.mockRestore();
});

test('a new user signs up, confirms the address and signs in', async () => {
  const email = newAddress();
  // The space and the capitals check that the address is normalised: the notice below must hold
  // the plain lower-case `email`.
  const entries = { email: ` ${email.toUpperCase()}`, password: 'tidepool-1', confirmPassword: 'tidepool-1' };
  const signUp = await openForm('signup', entries);
  await signUp.submit();
  expect(signUp.shown().form).toMatchObject({ notice: { kind: 'confirm', email, sent: true } });
  expect(signUp.login.state.snapshot().password).toBe('');

  const signIn = await openForm('signin', entries);
  await signIn.submit();
  // `sent` is false because a refused sign-in sends no mail; the one read below comes from the
  // sign-up.
  expect(signIn.shown()).toMatchObject({
    error: copy.text('email.error.notConfirmed'),
    form: { notice: { kind: 'confirm', email, sent: false } },
  });

  const [mail] = await mailsTo(email);
  await fetch(mail?.link ?? '');
  const again = await openForm('signin', entries);
  await again.submit();
  // Compares the whole list of calls, so it also proves that neither the sign-up nor the refused
  // sign-in navigated.
  expect(mockReplace.mock.calls).toEqual([['/(auth)/onboarding']]);
});

// The third column goes to `createUser`, the last fills in the expected text. "other" has no
// display name and therefore appears as its id.
test.each<[string, EmailMode, object, LoginTextKey, Record<string, string>]>([
  ['a wrong password', 'signin', {}, 'email.error.invalidCredentials', {}],
  [
    'a password for an account without one',
    'signin',
    { providers: ['google', 'azure', 'other'] },
    'email.error.socialAccount',
    { provider: 'Google / Microsoft / other' },
  ],
  [
    'a sign-up with an address that uses a provider',
    'signup',
    { providers: ['apple'] },
    'email.error.socialAccount',
    { provider: 'Apple' },
  ],
  ['a sign-up with a known address', 'signup', {}, 'email.error.userExists', {}],
])('%s', async (_, mode, options, key, values) => {
  const { email } = await createUser(options);
  const { shown, submit } = await openForm(mode, {
    email,
    password: 'tidepool-1',
    confirmPassword: 'tidepool-1',
  });
  await submit();
  expect(shown().error).toBe(copy.text(key, values));
});

test('all reasons why a password is weak are shown', async () => {
  const { shown, submit } = await openForm('signup', {
    email: newAddress(),
    password: '12345678',
    confirmPassword: '12345678',
  });
  await submit();
  // Eight digits pass the form's own check, so both reasons come from the service's answer, one
  // per line.
  expect(shown().error).toBe(
    `${copy.text('email.error.weakPasswordPwned')}\n${copy.text('email.error.weakPasswordCharacters')}`,
  );
});

// Sign-in keeps its form and only shows the error. Sign-up switches to the single sign-on form,
// with the address carried over in lower case and the password emptied.
test.each([
  ['signin', { form: { kind: 'email' }, ssoEmail: '' }],
  ['signup', { form: { kind: 'sso' }, ssoEmail: 'asha@harbour.test', password: '' }],
] as const)('the "%s" form tells users of an organisation to use single sign-on', async (mode, state) => {
  const entries = { email: 'Asha@Harbour.test', password: 'tidepool-1', confirmPassword: 'tidepool-1' };
  const { login, shown, submit } = await openForm(mode, entries);
  const request = jest.spyOn(globalThis, 'fetch');
  await submit();
  expect(shown()).toMatchObject({ error: copy.text('email.error.ssoRequired') });
  expect(login.state.snapshot()).toMatchObject(state);
  // The password must not have been sent: the check for the organisation comes before the token
  // request.
  expect(request.mock.calls.filter(([url]) => String(url).includes('/token'))).toEqual([]);
  request.mockRestore();
});

test('a lost connection and a failing service have different messages, and a retry clears the last message', async () => {
  const { email, password } = await createUser();
  const { shown, submit } = await openForm('signin', { email, password });
  await failNext(email, '/backend/sg/auth/v1/token', { status: 503 });
  await submit();
  expect(shown().error).toBe(copy.text('email.error.server'));
  expect(shown().status).toBe(copy.text('status.authFailed'));

  const request = jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Network request failed'));
  // Not awaited on purpose. `attempt` clears both lines before the first wait, so the next line
  // can see them empty while the request is still pending.
  const again = submit();
  expect(shown()).toMatchObject({ error: undefined, status: undefined });
  await again;
  expect(shown().error).toBe(copy.text('email.error.network'));
  request.mockRestore();
});

test('the reset email can be requested again after a pause, and after another if there were too many', async () => {
  const { email } = await createUser();
  const { login, shown, submit } = await openForm('forgot', { email });
  const dateNow = jest.spyOn(Date, 'now');
  await submit();
  expect(shown().status).toBe(copy.text('email.sent', { email }));
  // Falls within the pause that the first email started, so nothing is sent and the count stays at
  // one.
  await resendEmailNotice(login);
  expect(await mailsTo(email)).toHaveLength(1);

  // Each call adds to the time that the previous one set, and the clock then stands still.
  const pass = (time: number) => dateNow.mockReturnValue(Date.now() + time);
  pass(30_000);
  await failNext(email, '/api/auth/password/forgot', { status: 500 });
  // A status of 500 starts no new pause, so the next request may follow at the same moment. The
  // 429 after it does start one, which is why the third request is ignored.
  await resendEmailNotice(login);
  expect(shown().error).toBe(copy.text('email.error.generic'));
  await failNext(email, '/api/auth/password/forgot', { status: 429 });
  await resendEmailNotice(login);
  expect(shown().error).toBe(copy.text('email.error.rateLimited'));

  await resendEmailNotice(login);
  expect(await mailsTo(email)).toHaveLength(1);
  // Brings the clock exactly to `resendAt`, which is already late enough.
  pass(30_000);
  await resendEmailNotice(login);
  expect(await mailsTo(email)).toHaveLength(2);
  dateNow.mockRestore();
});

test('only one sign-in runs at a time, and a closed screen doesn’t navigate', async () => {
  const { email, password } = await createUser();
  const { login, submit } = await openForm('signin', { email, password });
  // `openForm` has shown the login before; this second call is made to get the function that
  // closes it.
  const hide = login.show();
  // The first call sets `activeMethod` before it waits for anything, so the second finds the form
  // disabled and returns.
  const attempts = [submit(), submit()];
  expect(login.state.snapshot().activeMethod).toBe('email');
  hide();
  // Resolves although the screen is closed, because `attempt` swallows the error that
  // `unlessClosed` throws.
  await Promise.all(attempts);
  expect(mockReplace).not.toHaveBeenCalled();
});
