// Signs in and up with email and password, and requests emails that reset a password. If the screen is closed
// meanwhile, `login.unlessClosed` throws, which `login.attempt` ignores.

import type { AuthError } from '@supabase/supabase-js';
import { asRecord, asTexts } from '@/services/parse';
import { DEFAULT_REGION_ID } from '@/services/session/regions';
import { setActiveRegion, supabase } from '@/services/session/supabase';
import { type AuthFailure, describeAuthError } from '../data/describeAuthError';
import { hasPlusAlias, looksLikeEmail } from '../data/emailAddress';
import {
  accountHint,
  requestPasswordReset,
  resendConfirmation,
  signUpWithEmail,
  ssoEnforcedFor,
} from '../data/passwordAuth';
import { checkPasswordPolicy } from '../data/passwordPolicy';
import { type Wording, wording } from '../login.copy';
import type { Login } from './login';
import {
  type EmailMode,
  type EmailNotice,
  emptyPasswords,
  isDisabled,
  type LoginState,
  openSso,
} from './loginState';

/**
 * Applies after an email was sent and after an answer that there were too many requests.
 */
const RESEND_PAUSE_MS = 30_000;

type Entries = { email: string; password: string };

/**
 * Checks the entries locally first and starts an attempt only if they pass, so a simple mistake
 * costs no request and never sets `activeMethod`.
 */
export async function submitEmailForm(login: Login) {
  const state = login.state.snapshot();
  const { form, password } = state;
  if (isDisabled(state) || form.kind !== 'email') return;
  const email = state.email.trim().toLowerCase();
  const problem = findProblem(form.mode, { ...state, email });
  if (problem) {
    login.update({ errorLine: problem });
    return;
  }

  await login.attempt(
    'email',
    () => submitByMode[form.mode](login, { email, password }),
    (error) => {
      // Refusals by the service are shown by the handlers themselves, so what arrives here is an
      // unexpected error.
      console.warn('[Auth] email/password attempt failed:', error);
      return { errorLine: wording('email.error.generic') };
    },
  );
}

/** Returns the first error that can be found without a request, or null. */
function findProblem(mode: EmailMode, { email, password, confirmPassword }: LoginState): Wording | null {
  if (!email) return wording('email.error.emailRequired');
  if (!looksLikeEmail(email)) return wording('email.error.invalidEmail');
  if (mode === 'forgot') return null;
  if (mode === 'signup' && hasPlusAlias(email)) {
    return describeAuthError({ code: 'email_alias_not_allowed' }, email);
  }
  if (!password) return wording('email.error.passwordRequired');
  // The password policy is not applied here, so an existing password that breaks it can still be
  // used.
  if (mode === 'signin') return null;

  // Comes before the comparison: "short" with a different confirmation is reported as weak, not as
  // a mismatch.
  const weakness = checkPasswordPolicy(password);
  if (weakness) return wording(passwordProblems[weakness]);
  return password === confirmPassword ? null : wording('email.error.mismatch');
}

const passwordProblems = {
  too_short: 'email.error.weakPassword',
  too_long: 'email.error.passwordTooLong',
  blank: 'email.error.passwordBlank',
} as const;

/**
 * The handlers run inside `login.attempt`, with entries that `findProblem` has accepted. The
 * `Record` type makes the compiler demand one for each mode.
 */
const submitByMode: Record<EmailMode, (login: Login, entries: Entries) => Promise<void>> = {
  async forgot(login, { email }) {
    // The token is awaited before the request starts, so nothing is sent if the screen closes
    // during the captcha.
    const result = await login.unlessClosed(requestPasswordReset(email, await requestCaptchaToken(login)));
    if (result.ok) login.update(emailSentChanges('forgot', { kind: 'reset', email, sent: true }));
    else login.update({ errorLine: describeAuthError(result, email) });
  },

  async signup(login, entries) {
    const { email, password } = entries;
    const result = await login.unlessClosed(
      signUpWithEmail(email, password, await requestCaptchaToken(login)),
    );
    if (!result.ok) {
      login.update(describeSignUpFailure(result, email));
      return;
    }
    // Any other successful status leads to the notice about confirming the address. The passwords
    // are emptied, but the address stays in the form.
    if (result.status !== 'signed_in') {
      const notice = { kind: 'confirm', email, sent: true } as const;
      login.update({ ...emailSentChanges('signup', notice), password: '', confirmPassword: '' });
      return;
    }
    // The account is ready, but the response has no session.
    const { data, error } = await signInWithPassword(login, entries);
    if (data.session) await login.finishSignIn(data.session.access_token);
    else login.update({ errorLine: describeAuthError({ code: error?.code ?? 'auth_failed' }, email) });
  },

  async signin(login, entries) {
    const { email } = entries;
    // Must come before the password is sent, because members of such an organisation may not use
    // one here.
    if (await login.unlessClosed(ssoEnforcedFor(email))) {
      login.update({ errorLine: wording('email.error.ssoRequired') });
      return;
    }
    const { data, error } = await signInWithPassword(login, entries);
    if (data.session) await login.finishSignIn(data.session.access_token);
    else if (error) await showRefusal(login, error, email);
    else {
      // Reached if the service returns neither a session nor an error, which would otherwise leave
      // the user without a message.
      login.update({
        errorLine: wording('error.sessionCreation'),
        statusLine: wording('status.sessionFailed'),
      });
    }
  },
};

const requestCaptchaToken = (login: Login) => login.unlessClosed(login.getCaptchaToken());

/** Accounts with a password are always in the default region. */
async function signInWithPassword(login: Login, { email, password }: Entries) {
  await login.unlessClosed(setActiveRegion(DEFAULT_REGION_ID));
  const options = { captchaToken: (await requestCaptchaToken(login)) ?? undefined };
  return login.unlessClosed(supabase.auth.signInWithPassword({ email, password, options }));
}

async function showRefusal(login: Login, error: AuthError, email: string) {
  const code = refusalCode(error);
  // Shown before the lookup below, so the user sees the failure while that request runs.
  login.update({ statusLine: wording('status.authFailed') });

  if (code === 'email_not_confirmed') {
    // Nothing was sent now, so the user can request the email at once.
    const notice = { kind: 'confirm', email, sent: false } as const;
    // With `resendAt` at 0, the time check in `resendEmailNotice` passes at once. The code goes on
    // to the end, which adds the error line.
    login.update({ form: { kind: 'email', mode: 'signin', notice }, resendAt: 0 });
  }
  // The account may have been created with Google, and have no password.
  if (code === 'invalid_credentials') {
    const providers = await login.unlessClosed(accountHint(email));
    // An empty list falls through to the usual message about wrong credentials.
    if (providers.length > 0) {
      login.update({ errorLine: socialAccountError(providers) });
      return;
    }
  }
  // The `AuthError` type doesn't declare `reasons`, so the field is read through `asRecord`.
  const reasons = asTexts(asRecord(error).reasons);
  login.update({ errorLine: describeAuthError({ code, reasons }, email) });
}

/**
 * A retryable error with status 503 gives "server", and one with status 0 gives "network", as no
 * answer arrived. Otherwise the service's code counts; without one, a status from 500 up gives
 * "server" and the rest an empty code.
 */
function refusalCode({ name, status, code }: AuthError) {
  if (name === 'AuthRetryableFetchError') return status ? 'server' : 'network';
  return code ?? (status && status >= 500 ? 'server' : '');
}

/**
 * Unlike `showRefusal`, this needs no second request, because a failed sign-up brings its
 * providers along.
 */
function describeSignUpFailure(failure: AuthFailure & { providers: string[] }, email: string) {
  if (failure.code === 'sso_required') return ssoRequiredChanges(email);
  if (failure.code === 'social_account') return { errorLine: socialAccountError(failure.providers) };
  return { errorLine: describeAuthError(failure, email) };
}

/**
 * `openSso` clears the error line, so `errorLine` has to come after it.
 */
const ssoRequiredChanges = (email: string): Partial<LoginState> => ({
  ...openSso,
  ...emptyPasswords,
  ssoEmail: email,
  errorLine: wording('email.error.ssoRequired'),
});

const providerNames = new Map([
  ['google', 'Google'],
  ['azure', 'Microsoft'],
  ['apple', 'Apple'],
]);

/**
 * `['google', 'other']` gives "Google / other". An empty list joins to an empty text, which is
 * replaced by "Google".
 */
const socialAccountError = (providers: string[]) =>
  wording('email.error.socialAccount', {
    provider: providers.map((id) => providerNames.get(id) ?? id).join(' / ') || 'Google',
  });

/** After a pause, the user can request another email. */
const emailSentChanges = (mode: EmailMode, notice: EmailNotice): Partial<LoginState> => ({
  form: { kind: 'email', mode, notice },
  resendAt: Date.now() + RESEND_PAUSE_MS,
  errorLine: null,
  statusLine: wording('email.sent', { email: notice.email }),
});

export async function resendEmailNotice(login: Login) {
  const { form, resendAt, activeMethod } = login.state.snapshot();
  // Returns silently if no notice is shown, another attempt is running or the pause isn't over. At
  // exactly `resendAt` a request is allowed.
  if (form.kind !== 'email' || !form.notice || activeMethod || Date.now() < resendAt) return;
  const { mode, notice } = form;
  const send = notice.kind === 'reset' ? requestPasswordReset : resendConfirmation;

  async function resend() {
    const result = await login.unlessClosed(send(notice.email, await requestCaptchaToken(login)));
    // Setting `sent` turns the notice of a refused sign-in, where nothing had been sent, into one
    // about a sent email. The pause starts again.
    if (result.ok) login.update(emailSentChanges(mode, { ...notice, sent: true }));
    else {
      login.update({ errorLine: describeAuthError(result, notice.email) });
      // Other failures leave `resendAt` alone, so the user can retry at once.
      if (result.httpStatus === 429) login.update({ resendAt: Date.now() + RESEND_PAUSE_MS });
    }
  }
  // Runs as an attempt of its own, so the sign-in forms are disabled until the answer arrives.
  await login.attempt('email', resend, (error) => {
    console.warn('[Auth] email resend failed:', error);
    return { errorLine: wording('email.error.generic') };
  });
}
