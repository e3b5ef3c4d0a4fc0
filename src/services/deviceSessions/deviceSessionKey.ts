import type { Session } from '@supabase/supabase-js';
import { asRecord, asText } from '../parse';

function sessionIdOf(accessToken: string): string | null {
  try {
    const payload = accessToken.split('.')[1] ?? '';
    const base64 = payload.replaceAll('-', '+').replaceAll('_', '/');
    const claims = asRecord(JSON.parse(atob(base64.padEnd(Math.ceil(base64.length / 4) * 4, '='))));
    return asText(claims.session_id);
  } catch {
    return null;
  }
}

/** Stays the same when the session's token is renewed, and changes with every sign-in. Never sent. */
export function deviceSessionKey(session: Pick<Session, 'access_token' | 'user'> | null): string | null {
  if (!session) return null;
  return `${session.user.id}:${sessionIdOf(session.access_token) ?? session.access_token}`;
}
