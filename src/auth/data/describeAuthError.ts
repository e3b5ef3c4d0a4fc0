/*
 * Turns an error code into the text that the login screen shows. A few codes need more than a
 * fixed text: they depend on the email address, the rejected field or the reasons for a weak
 * password. The other codes go through a table, and a code that it lacks gets the generic text.
 * The result is a function of the login copy, so no language is chosen here.
 */
import { type LoginTextKey, type Wording, wording } from '../login.copy';
import { withoutPlusTag } from './emailAddress';

/**
 * `reasons` matters only for `weak_password` and `field` only for `invalid_request`; with other
 * codes they are ignored.
 */
export type AuthFailure = { code: string; reasons?: string[]; field?: string | null };

/** Accepts error codes of the service and Supabase. A `Wording` is translated when it is shown. */
export function describeAuthError({ code, reasons = [], field }: AuthFailure, email: string): Wording {
  switch (code) {
    case 'weak_password':
      return describeWeakPassword(reasons);
    case 'email_alias_not_allowed':
      return wording('email.error.alias', { email: withoutPlusTag(email) });
    case 'signup_invite_only':
      return () => 'Sign-up here is invite-only. Ask your administrator to add your email, then try again.';
    case 'invalid_request':
      // A missing field, or one without a text of its own such as `next`, gets the general text
      // for invalid requests.
      return wording(textByField.get(field ?? '') ?? 'email.error.invalidRequest');
    default:
      return wording(textByCode.get(code) ?? 'email.error.generic');
  }
}

function describeWeakPassword(reasons: string[]): Wording {
  // Filters the table instead of `reasons`. This fixes the order, shows a repeated reason once and
  // drops unknown ones: `['length', 'pwned']` gives the `pwned` text first.
  const texts = weaknesses.filter(([reason]) => reasons.includes(reason)).map(([, text]) => text);
  if (texts.length === 0) return wording('email.error.weakPasswordGeneric');
  // Several texts don't fit into one `wording` call, so this looks each of them up once the copy
  // is known and puts each on its own line.
  return (copy) => texts.map((text) => copy.text(text)).join('\n');
}

/** In the order in which the reasons are shown. */
const weaknesses: [reason: string, text: LoginTextKey][] = [
  ['pwned', 'email.error.weakPasswordPwned'],
  ['length', 'email.error.weakPassword'],
  ['characters', 'email.error.weakPasswordCharacters'],
];

const textByField = new Map<string, LoginTextKey>([
  ['email', 'email.error.invalidEmail'],
  ['password', 'email.error.passwordInvalid'],
  ['captchaToken', 'email.error.captcha'],
]);

/**
 * Grouped by text, because the service and Supabase name the same problem differently. A code
 * should stand in one row only: with duplicates, the last row would win. Codes with their own case
 * in `describeAuthError` never get here.
 */
const codesByText: [text: LoginTextKey, codes: string[]][] = [
  ['email.error.invalidCredentials', ['invalid_credentials']],
  ['email.error.notConfirmed', ['email_not_confirmed']],
  ['email.error.samePassword', ['same_password']],
  ['email.error.blockedDomain', ['email_domain_blocked']],
  ['email.error.userExists', ['user_already_exists', 'email_exists']],
  ['email.error.accountDisabled', ['account_disabled', 'user_banned']],
  ['email.error.invalidEmail', ['invalid_email', 'validation_failed']],
  ['email.error.emailRejected', ['email_rejected', 'email_address_invalid']],
  ['email.error.captcha', ['captcha_failed']],
  ['email.error.ssoRequired', ['sso_required', 'user_sso_managed']],
  ['email.error.ssoCheckUnavailable', ['sso_check_unavailable']],
  [
    'email.error.unavailable',
    [
      'password_auth_unavailable',
      'signup_disabled',
      'email_provider_disabled',
      'otp_disabled',
      'email_address_not_authorized',
    ],
  ],
  ['email.error.emailSendFailed', ['email_send_failed']],
  ['email.error.rateLimited', ['rate_limited', 'over_request_rate_limit']],
  ['email.error.emailRateLimited', ['email_rate_limited', 'over_email_send_rate_limit']],
  [
    'email.error.linkExpired',
    [
      'session_required',
      'recovery_required',
      'reauthentication_needed',
      'reauthentication_not_valid',
      'reauth_nonce_missing',
      'session_not_found',
      'session_expired',
      'no_authorization',
      'bad_jwt',
      'refresh_token_not_found',
      'refresh_token_already_used',
    ],
  ],
  ['email.error.network', ['network', 'timeout']],
  [
    'email.error.server',
    [
      'auth_failed',
      'server',
      'unexpected_failure',
      'request_timeout',
      'hook_timeout',
      'hook_timeout_after_retry',
    ],
  ],
];

/**
 * Turns the rows around, so that `user_already_exists` and `email_exists` both become keys for the
 * same text. It runs while the module loads, so it has to stay below `codesByText`.
 */
const textByCode = new Map(
  codesByText.flatMap(([text, codes]) => codes.map((code) => [code, text] as const)),
);
