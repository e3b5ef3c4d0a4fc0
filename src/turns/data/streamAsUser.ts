import { streamedFetch } from '@/services/device/network/streamedFetch';
import type { StreamedRequest } from '@/services/device/network/streamedFetch.types';
import { refreshSession } from '@/services/session/session';
import { forSameUser } from '@/services/session/userChange';

/**
 * `fetchAsUser` for a response that is read while it arrives. A refused token is renewed once: by a clock
 * that is late, one that has expired looks fresh.
 */
export async function streamAsUser(
  accessToken: string,
  startRequest: (accessToken: string) => StreamedRequest,
  signal: AbortSignal,
): Promise<Response> {
  const response = await forSameUser(streamedFetch(startRequest(accessToken), signal));
  if (response.status !== 401) return response;
  const renewed = (await refreshSession().catch(() => null))?.access_token;
  return renewed && !signal.aborted ? forSameUser(streamedFetch(startRequest(renewed), signal)) : response;
}
