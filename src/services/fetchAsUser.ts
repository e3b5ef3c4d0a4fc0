import { postForm } from './device/files/fileTransfer';
import type { FileToSend } from './device/files/fileTransfer.types';
import { streamedFetch } from './device/network/streamedFetch';
import { untilFound } from './justMade';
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
import { forSameUser } from './session/userChange';
import { whileUploading } from './unsentWork';

/** Nothing was sent. Asking again can't help: the user has to sign in. */
export class NotAuthenticatedError extends Error {
  override name = 'NotAuthenticatedError';

  constructor() {
    super('Not authenticated');
  }
}

/** For the few changes that announce JSON although they send nothing. */
export const ANNOUNCES_JSON = { 'Content-Type': 'application/json' };

/** A path of the API, or a function of the backend platform in the user's region. */
export type ApiTarget = ApiPath | { platformFunction: string };

export type ApiRequest = {
  /** POST where something is sent, else GET. */
  method?: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
  query?: Query;
  /** Sent as JSON; a text is JSON already. */
  body?: object | string;
  /** A multipart POST, in place of `body`. A `FormData` won't do: the phones' `fetch` can't send its files. */
  form?: Record<string, string | FileToSend | undefined>;
  headers?: Record<string, string>;
  signal?: AbortSignal;
  /** It sends something, but changes nothing. Any other stands in `makeOnce`, `makeSure` or `deletion`. */
  asks?: true;
  /** The answer is read while it arrives. */
  streams?: true;
  /** A 404 says that there is none, and nothing of the record above it, which may have just been made. */
  mayLack?: true;
  /** In place of the session's, and never renewed. Null asks as nobody. */
  accessToken?: string | null;
};

/**
 * The bare response, whatever its status: for streams, files and headers. JSON comes from `callApi`.
 * A token that is missing or refused is renewed once.
 */
export async function fetchAsUser(target: ApiTarget, request: ApiRequest = {}): Promise<Response> {
  const { accessToken } = request;
  if (accessToken !== undefined) return send(target, request, accessToken);

  const session = (await getCurrentSession()) ?? (await refreshSession());
  if (!session?.access_token) throw new NotAuthenticatedError();
  const response = await forSameUser(send(target, request, session.access_token));
  if (response.status !== 401) return response;

  const renewedToken = (await refreshSession())?.access_token;
  return renewedToken ? forSameUser(send(target, request, renewedToken)) : response;
}

function send(target: ApiTarget, request: ApiRequest, token: string | null) {
  const { signal, method } = request;
  const url = urlOf(target, request.query);
  const sendIt = () => sendOnce(url, request, token);
  return request.mayLack ? sendIt() : untilFound({ url, method, signal }, sendIt);
}

/** A page comes from something on the way, such as a hotel's login: of the service nobody has heard. */
export function failFromPage(response: Response) {
  const isPage = response.headers.get('Content-Type')?.startsWith('text/html');
  // Only these would be taken for the service's word.
  if (isPage && [200, 403, 404].includes(response.status)) throw new TypeError('Network request failed');
  return response;
}

function sendOnce(url: string, request: ApiRequest, token: string | null) {
  const { body, form, signal, method = body === undefined ? 'GET' : 'POST' } = request;
  const headers = { ...request.headers, ...(token && { Authorization: `Bearer ${token}` }) };
  // Its answer may be a page: where a company forbids uploads, another try would only send the file again.
  if (form)
    return whileUploading(
      postForm(url, { headers: { ...headers, ...clientHeaders(url) }, fields: form, signal }),
    );

  // Strict servers refuse a change that announces JSON and brings none.
  const announcesJson = body !== undefined || method === 'GET';
  const sent = {
    method,
    headers: { ...(announcesJson && ANNOUNCES_JSON), ...headers },
    body: typeof body === 'object' ? JSON.stringify(body) : body,
  };
  const answer = request.streams
    ? streamedFetch({ url, ...sent, headers: { ...sent.headers, ...clientHeaders(url) } }, signal)
    : fetchWithUiLocale(url, { ...sent, signal });
  return answer.then(failFromPage);
}

function urlOf(target: ApiTarget, query?: Query) {
  if (typeof target === 'string') return buildAppApiUrl(target, query);
  const { url } = getRegion(getActiveRegionIdSync());
  return withQuery(`${url}/functions/v1/${target.platformFunction}`, query);
}
