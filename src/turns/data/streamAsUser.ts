import { streamedFetch } from '@/services/device/network/streamedFetch';
import type { StreamedRequest } from '@/services/device/network/streamedFetch.types';
import { failFromPage } from '@/services/fetchAsUser';
import { isUnreachableAuthError } from '@/services/session/authErrors';
import { getCurrentSession, refreshSession } from '@/services/session/session';
import { forSameUser } from '@/services/session/userChange';
import { pollUntil } from '@/services/timing';
import { untilOnline } from '@/services/useNetworkStatus';

/** Null when it can't be renewed for want of a line. */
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

/** Waits until there is a line, and a token for it. */
export const untilReachable = (signal: AbortSignal) =>
  pollUntil(() => untilOnline(signal).then(tokenForStream), { isDone: Boolean, intervalMs: 1000, signal });

/**
 * `fetchAsUser` for a response that is read while it arrives. A refused token is renewed once: by a clock
 * that is late, one that has expired looks fresh.
 */
export async function streamAsUser(
  accessToken: string,
  startRequest: (accessToken: string) => StreamedRequest,
  signal: AbortSignal,
): Promise<Response> {
  const open = (token: string) => forSameUser(streamedFetch(startRequest(token), signal).then(failFromPage));
  const response = await open(accessToken);
  if (response.status !== 401) return response;
  const renewed = (await refreshSession().catch(() => null))?.access_token;
  return renewed && !signal.aborted ? open(renewed) : response;
}
