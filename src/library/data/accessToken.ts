import { getCurrentSession, refreshSession } from '@/services/session/session';

/** The library's calls renew a session that has no token, but never send a refused request again. */
export const readAccessToken = async () =>
  (await getCurrentSession())?.access_token || (await refreshSession())?.access_token || null;
