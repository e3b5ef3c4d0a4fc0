import { postForm } from './device/files/fileTransfer';
import type { FileToSend } from './device/files/fileTransfer.types';
import { streamedFetch } from './device/network/streamedFetch';
import { retryWhileNotFound } from './justCreated';
import {
  type ApiPath,
  buildAppApiUrl,
  clientHeaders,
  fetchWithUiLocale,
  type Query,
  withQuery,
} from './requests';
import { getRegion } from './session/regions';
import { getCurrentSession, refreshSession } from './session/session';
import { getActiveRegionIdSync } from './session/supabase';
import { rejectIfUserChanges } from './session/userChange';
import { trackUpload } from './unsentWork';

/** Thrown before anything is sent, because the user isn't signed in. */
export class NotAuthenticatedError extends Error {
  override name = 'NotAuthenticatedError';

  constructor() {
    super('Not authenticated');
  }
}

export const JSON_CONTENT_TYPE = { 'Content-Type': 'application/json' };

/** A path of the API, or a Supabase function in the user's region. */
export type ApiTarget = ApiPath | { platformFunction: string };

export type ApiRequest = {
  /** Defaults to POST with a `body` or `form`, and otherwise to GET. */
  method?: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
  query?: Query;
  /** Sent as JSON. A string must be JSON already. */
  body?: object | string;
  /** Sent as a multipart POST. */
  form?: Record<string, string | FileToSend | undefined>;
  headers?: Record<string, string>;
  signal?: AbortSignal;
  /**
   * For a request that sends data but changes nothing. The linter requires `makeOnce`, `makeSure` or `deletion` for any
   * other, because its response may get lost.
   */
  changesNothing?: true;
  streams?: true;
  /** Set this if a 404 is a normal response. Otherwise, a 404 for a new record is retried for a few seconds. */
  expects404?: true;
  /** Used instead of the session's token, and never renewed. Null sends no token. */
  accessToken?: string | null;
};

/**
 * Sends a request as the signed-in user, and returns any response. For JSON, use `callApi`. A missing or refused token
 * is renewed once.
 */
export async function fetchAsUser(target: ApiTarget, request: ApiRequest = {}): Promise<Response> {
  const { accessToken } = request;
  if (accessToken !== undefined) return sendWithRetries(target, request, accessToken);

  const session = (await getCurrentSession()) ?? (await refreshSession());
  if (!session?.access_token) throw new NotAuthenticatedError();
  const response = await rejectIfUserChanges(sendWithRetries(target, request, session.access_token));
  if (response.status !== 401) return response;

  const renewedToken = (await refreshSession())?.access_token;
  return renewedToken ? rejectIfUserChanges(sendWithRetries(target, request, renewedToken)) : response;
}

function sendWithRetries(target: ApiTarget, request: ApiRequest, token: string | null) {
  const { signal, method } = request;
  const url = urlOf(target, request.query);
  const attempt = () => sendOnce(url, request, token);
  return request.expects404 ? attempt() : retryWhileNotFound({ url, method, signal }, attempt);
}

/** Throws if the response is a web page, such as a hotel's login. This counts as a lost connection. */
export function rejectWebPage(response: Response) {
  const isPage = response.headers.get('Content-Type')?.startsWith('text/html');
  // The app acts on these statuses: a 404 would mean that a record is deleted.
  if (isPage && [200, 403, 404].includes(response.status)) throw new TypeError('Network request failed');
  return response;
}

function sendOnce(url: string, request: ApiRequest, token: string | null) {
  const { body, form, signal, method = body === undefined ? 'GET' : 'POST' } = request;
  const headers = { ...request.headers, ...(token && { Authorization: `Bearer ${token}` }) };
  // No `rejectWebPage`: if a company's web page blocks uploads, each retry would send the whole file.
  if (form)
    return trackUpload(
      postForm(url, { headers: { ...headers, ...clientHeaders(url) }, fields: form, signal }),
    );

  // Strict servers refuse a request that declares JSON but has no body, except for a GET.
  const declaresJson = body !== undefined || method === 'GET';
  const sent = {
    method,
    headers: { ...(declaresJson && JSON_CONTENT_TYPE), ...headers },
    body: typeof body === 'object' ? JSON.stringify(body) : body,
  };
  // `fetchWithUiLocale` adds the client's headers itself.
  const response = request.streams
    ? streamedFetch({ url, ...sent, headers: { ...sent.headers, ...clientHeaders(url) } }, signal)
    : fetchWithUiLocale(url, { ...sent, signal });
  return response.then(rejectWebPage);
}

function urlOf(target: ApiTarget, query?: Query) {
  if (typeof target === 'string') return buildAppApiUrl(target, query);
  const { url } = getRegion(getActiveRegionIdSync());
  return withQuery(`${url}/functions/v1/${target.platformFunction}`, query);
}
