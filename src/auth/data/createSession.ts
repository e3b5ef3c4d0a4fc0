import type { AuthSession } from '@/services/session/session';
import { supabase } from '@/services/session/supabase';
import { type LoginTextKey, say, type Wording } from '../login.copy';
import type { AuthCallbackParams } from './callbackLink';

type Outcome = { session: AuthSession } | { errorLine: Wording; statusLine: Wording };

const failed = (error: LoginTextKey, status: LoginTextKey): Outcome => ({
  errorLine: say(error),
  statusLine: say(status),
});

/** Turns what a provider's redirect carries, if it carries anything, into a session of the active region. */
export async function createSession(params: AuthCallbackParams | null): Promise<Outcome> {
  const { access_token, refresh_token, code, errorCode, error: errorName, error_description } = params ?? {};
  const refusal = errorCode || errorName || error_description;
  if (!params || refusal) {
    console.warn('[Auth] Callback error:', refusal);
    return failed('error.callbackFallback', 'status.callbackFailed');
  }

  if (access_token && refresh_token) {
    const { data, error } = await supabase.auth.setSession({ access_token, refresh_token });
    if (data.session) return { session: data.session };
    console.warn('[Auth] setSession failed:', error);
    return failed('error.sessionCreation', 'status.sessionFailed');
  }
  if (!code) return failed('error.sessionCreation', 'status.sessionFailed');

  const { data, error } = await supabase.auth.exchangeCodeForSession(code);
  if (data.session) return { session: data.session };
  console.warn('[Auth] exchangeCodeForSession failed:', error);
  return failed('status.callbackFailed', 'status.sessionFailed');
}
