import { hasStatus } from '@/services/apiErrors';
import { getCurrentSession, refreshSession } from '@/services/session/session';

/** The library's calls renew a session that has no token. */
export const readAccessToken = async () =>
  (await getCurrentSession())?.access_token || (await refreshSession())?.access_token || null;

/** A refused request isn't sent again by itself. This lets the user's next try succeed. */
export const renewIfRefused = async (error: unknown) => {
  if (hasStatus(error, 401)) await refreshSession().catch(() => {});
};
