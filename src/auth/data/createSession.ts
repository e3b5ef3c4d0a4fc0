import type { AuthSession } from '@/services/session/session';
import { supabase } from '@/services/session/supabase';
import { type LoginTextKey, type Wording, wording } from '../login.copy';
import type { AuthCallbackParams } from './callbackLink';

type Outcome = { session: AuthSession } | { errorLine: Wording; statusLine: Wording };

const failed = (error: LoginTextKey, status: LoginTextKey): Outcome => ({
  errorLine: wording(error),
  statusLine: wording(status),
});

/**
 * Exchanges the code of a redirect for a session. Tokens in a redirect are ignored: anybody could send their own, while
 * a code only works on the device that began the sign-in.
 */
export async function createSession(params: AuthCallbackParams | null): Promise<Outcome> {
  // The error's code may have either of two names.
  const { code, error_code, errorCode = error_code, error: errorName, error_description } = params ?? {};
  const refusal = errorCode || errorName || error_description;
  if (errorCode === 'provider_email_needs_verification')
    return failed('status.confirmByMail', 'status.callbackFailed');
  if (!params || refusal) {
    console.warn('[Auth] Callback error:', refusal);
    return failed('error.callbackFallback', 'status.callbackFailed');
  }
  if (!code) return failed('error.sessionCreation', 'status.sessionFailed');

  const { data, error } = await supabase.auth.exchangeCodeForSession(code);
  if (data.session) return { session: data.session };
  console.warn('[Auth] exchangeCodeForSession failed:', error);
  return failed('status.callbackFailed', 'status.sessionFailed');
}
