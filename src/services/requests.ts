import { resolveUiLocale, type UiLocale } from '@/i18n/locales';
import { settings } from './settings';
import { parseUrl } from './urls';

/** Tells the service what this client can handle. */
export const CLIENT_CAPS_HEADER = 'x-marrowtide-client-caps';
export const CLIENT_CAPS = 'gated-media-v1,staged-upload-v1';
export const UI_LOCALE_HEADER = 'x-marrowtide-locale';

/** A path on the service. Only `apiPath` creates one, so every id in it is checked and escaped. */
export type ApiPath = string & { readonly apiPath: unique symbol };

/** Builds a path, as in apiPath`chats/${chatId}/title`. Each value becomes exactly one segment. */
export function apiPath(texts: TemplateStringsArray, ...values: (string | number)[]): ApiPath {
  // `index` begins at 1, so each text follows the value before it.
  const path = texts.reduce((start, text, index) => start + pathSegment(values[index - 1]) + text);
  return path as ApiPath;
}

function pathSegment(value: string | number | undefined) {
  const segment = String(value ?? '');
  if (['', '.', '..'].includes(segment)) throw new Error(`"${segment}" can't stand in a path`);
  return encodeURIComponent(segment);
}

let baseUrl: string | undefined;

export function getAppBaseUrl(): string {
  baseUrl ??= normalizeWebOrigin(settings.webOrigin);
  return baseUrl;
}

export function normalizeWebOrigin(setting: string): string {
  const origin = setting.trim();
  if (!origin) throw new Error('The app URL is not set: give EXPO_PUBLIC_WEB_ORIGIN');
  return (parseUrl(origin)?.href ?? origin).replace(/\/+$/, '');
}

export const buildAppUrl = (path: string) => getAppBaseUrl() + (path.startsWith('/') ? path : `/${path}`);

const LOOPBACK = ['127.0.0.1', 'localhost', '[::1]'];

/**
 * Whether a request to this address can't be read or changed on its way. The app's own service on this device needs no
 * https.
 */
export function isSecureAddress(address: unknown): address is string {
  const url = parseUrl(address);
  if (url?.protocol !== 'http:') return url?.protocol === 'https:';
  return LOOPBACK.includes(url.hostname) && url.origin === parseUrl(getAppBaseUrl())?.origin;
}

/** Null and undefined values are left out. */
export type Query = Record<string, string | number | boolean | null | undefined>;

export const buildAppApiUrl = (path: ApiPath, query?: Query) =>
  withQuery(buildAppUrl(`api/${path.replace(/^\/+/, '')}`), query);

export function withQuery(url: string, query: Query = {}): string {
  const parameters = Object.entries(query)
    .filter(([, value]) => value != null)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`);
  return parameters.length ? `${url}?${parameters.join('&')}` : url;
}

let requestUiLocale: UiLocale = 'en';

export const getRequestUiLocale = () => requestUiLocale;

export function setRequestUiLocale(locale: unknown) {
  requestUiLocale = resolveUiLocale(locale);
}

/** Headers that tell only our own service the interface language and what the client can handle. */
export const clientHeaders = (url: string): Record<string, string> =>
  isOwnService(url) ? { [UI_LOCALE_HEADER]: requestUiLocale, [CLIENT_CAPS_HEADER]: CLIENT_CAPS } : {};

/** `fetch` with `clientHeaders`. */
export async function fetchWithUiLocale(input: string | URL | Request, options?: RequestInit) {
  const request = typeof input === 'string' || input instanceof URL ? undefined : input;
  const added = Object.entries(clientHeaders(request?.url ?? String(input)));
  if (added.length === 0) return send(input, options);

  const headers = new Headers(options?.headers ?? request?.headers);
  for (const [name, value] of added) headers.set(name, value);
  return send(input, { ...options, headers });
}

/** Phones and browsers report a cancelled request with different errors. Here it is always an "AbortError". */
const send: typeof fetch = (input, options) =>
  fetch(input, options).catch((error) => {
    throw options?.signal?.aborted ? requestCancelled() : error;
  });

function isOwnService(url: string) {
  try {
    return new URL(url).origin === new URL(getAppBaseUrl()).origin;
  } catch {
    return false;
  }
}

/**
 * For reads without a time limit of their own. If a connection dies silently, some phones would wait for
 * ever.
 */
export const READING_DEADLINE_MS = 60_000;

/** The same for changes, which may take the service longer. Files and streams have no such limit. */
export const WRITING_DEADLINE_MS = 120_000;

export class DeadlineError extends Error {
  constructor() {
    super("Couldn't reach the server.");
  }
}

/**
 * Limits the time that `run` may take. Rejects with an "AbortError" if `signal` is aborted, and with a `DeadlineError`
 * if the time is over.
 */
export async function withRequestDeadline<Result>(
  run: (signal: AbortSignal) => Promise<Result>,
  timeoutMs = 15_000,
  signal?: AbortSignal,
): Promise<Result> {
  if (signal?.aborted) throw requestCancelled();

  const controller = new AbortController();
  let stopWaiting = () => {};
  const interruption = new Promise<never>((_, reject) => {
    // Rejects first, because aborting makes `run` fail with another error.
    const interrupt = (error: Error) => {
      reject(error);
      controller.abort();
    };
    const cancel = () => interrupt(requestCancelled());
    const timer = setTimeout(() => interrupt(new DeadlineError()), timeoutMs);
    signal?.addEventListener('abort', cancel);
    stopWaiting = () => {
      clearTimeout(timer);
      signal?.removeEventListener('abort', cancel);
    };
  });

  try {
    return await Promise.race([run(controller.signal), interruption]);
  } finally {
    stopWaiting();
  }
}

export const requestCancelled = () => Object.assign(new Error('Request cancelled'), { name: 'AbortError' });

export const isRequestCancelled = (error: unknown) => error instanceof Error && error.name === 'AbortError';
