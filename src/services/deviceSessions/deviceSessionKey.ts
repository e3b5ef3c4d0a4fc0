import type { Session } from '@supabase/supabase-js';
import { asText } from '../parse';
import { tokenClaims } from '../session/tokenClaims';

/**
 * Identifies a sign-in: the key stays the same when the token is renewed. Never sent, because it may contain the token.
 */
export function deviceSessionKey(session: Pick<Session, 'access_token' | 'user'> | null): string | null {
  if (!session) return null;
  return `${session.user.id}:${asText(tokenClaims(session.access_token).session_id) ?? session.access_token}`;
}
