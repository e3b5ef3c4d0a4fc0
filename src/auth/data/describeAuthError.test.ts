/*
 * Checks which English login text a failure ends up as. Each row's `Wording` is called with the
 * English copy and compared with the text looked up by key, so a changed translation breaks
 * nothing here, while a changed mapping does.
 */
import { getLoginCopy } from '../login.copy';
import { type AuthFailure, describeAuthError } from './describeAuthError';

const copy = getLoginCopy('en');

// The code `constructor` guards the lookup: a plain object would find an inherited property there.
// The last row gives its reasons in another order than the one shown.
test.each<[AuthFailure, string]>([
  [{ code: 'email_exists' }, copy.text('email.error.userExists')],
  [{ code: 'bad_jwt' }, copy.text('email.error.linkExpired')],
  [{ code: 'timeout' }, copy.text('email.error.network')],
  [{ code: '' }, copy.text('email.error.generic')],
  [{ code: 'constructor' }, copy.text('email.error.generic')],
  [{ code: 'email_alias_not_allowed' }, copy.text('email.error.alias', { email: 'maya@marrowtide.test' })],
  [{ code: 'invalid_request', field: 'captchaToken' }, copy.text('email.error.captcha')],
  [{ code: 'invalid_request', field: 'next' }, copy.text('email.error.invalidRequest')],
  [{ code: 'weak_password', reasons: ['new'] }, copy.text('email.error.weakPasswordGeneric')],
  [
    { code: 'weak_password', reasons: ['length', 'pwned'] },
    `${copy.text('email.error.weakPasswordPwned')}\n${copy.text('email.error.weakPassword')}`,
  ],
])('%j reads "%s"', (failure, text) => {
  expect(describeAuthError(failure, 'maya+tag@marrowtide.test')(copy)).toBe(text);
});
