import { type ApiPath, buildAppApiUrl, fetchWithUiLocale, type Query } from './requests';
import { getCurrentSession, refreshSession } from './session/session';

/** Nothing was sent. Asking again can't help: the user has to sign in. */
export class NotAuthenticatedError extends Error {
  override name = 'NotAuthenticatedError';

  constructor() {
    super('Not authenticated');
  }
}

/**
 * A call to the API by the signed-in user. A token that is missing or refused is renewed once. The
 * response may still be a failure: `failFromResponse` turns it into an error.
 */
export async function fetchAsUser(path: ApiPath, options: RequestInit & { query?: Query } = {}) {
  const { query, ...request } = options;
  const send = (token: string) => {
    const headers = new Headers(request.headers);
    // A form or a file brings its own type.
    const isJson = request.body == null || typeof request.body === 'string';
    if (isJson && !headers.has('Content-Type')) headers.set('Content-Type', 'application/json');
    headers.set('Authorization', `Bearer ${token}`);
    return fetchWithUiLocale(buildAppApiUrl(path, query), { ...request, headers });
  };

  const token = (await getCurrentSession())?.access_token ?? (await refreshSession())?.access_token;
  if (!token) throw new NotAuthenticatedError();
  const response = await send(token);
  if (response.status !== 401) return response;

  const renewedToken = (await refreshSession())?.access_token;
  return renewedToken ? send(renewedToken) : response;
}
