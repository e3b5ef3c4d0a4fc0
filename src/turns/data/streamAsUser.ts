import { streamedFetch } from '@/services/device/network/streamedFetch';
import type { StreamedRequest } from '@/services/device/network/streamedFetch.types';
import { rejectWebPage } from '@/services/fetchAsUser';
import { isUnreachableAuthError } from '@/services/session/authErrors';
import { getCurrentSession, refreshSession } from '@/services/session/session';
import { rejectIfUserChanges } from '@/services/session/userChange';
import { pollUntil } from '@/services/timing';
import { untilOnline } from '@/services/useNetworkStatus';

/** Returns null if the token has expired and can't be renewed, because there is no connection. */
export async function tokenForStream(): Promise<string | null> {
  try {
    const session = (await getCurrentSession()) ?? (await refreshSession());
    if (session) return session.access_token;
  } catch (error) {
    if (isUnreachableAuthError(error)) return null;
    throw error;
  }
  throw new Error('Not authenticated');
}

export const untilReachable = (signal: AbortSignal) =>
  pollUntil(() => untilOnline(signal).then(tokenForStream), { isDone: Boolean, intervalMs: 1000, signal });

/** If the service refuses the token, renews it once: a slow clock can make an expired token look valid. */
export async function streamAsUser(
  accessToken: string,
  startRequest: (accessToken: string) => StreamedRequest,
  signal: AbortSignal,
): Promise<Response> {
  // Rejects if another user signs in meanwhile, or if a web page responds, such as a hotel's sign-in page.
  const open = (token: string) =>
    rejectIfUserChanges(streamedFetch(startRequest(token), signal).then(rejectWebPage));
  const response = await open(accessToken);
  if (response.status !== 401) return response;
  const renewed = (await refreshSession().catch(() => null))?.access_token;
  return renewed && !signal.aborted ? open(renewed) : response;
}
