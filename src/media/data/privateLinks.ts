import { streamedFetch } from '@/services/device/network/streamedFetch';
import {
  type MediaSession,
  type MediaSource,
  mediaBaseUrl,
  nativeMediaSource,
  storageCacheKey,
} from '@/services/links/links';
import { asNumber } from '@/services/parse';
import {
  apiPath,
  buildAppApiUrl,
  CLIENT_CAPS,
  CLIENT_CAPS_HEADER,
  clientHeaders,
  withRequestDeadline,
} from '@/services/requests';
import { tokenClaims } from '@/services/session/tokenClaims';
import { isSignedMediaEnabled } from './signedMedia';

// The service signs the links to private files, and the signature expires. These functions request a newly signed link
// ("resign" it), and check that it leads to the same file. Links have two forms:
// https://…/storage/v1/object/sign/BUCKET/PATH?token=…
// /api/attachments/file?b=BUCKET&p=PATH

const PRIVATE_MEDIA_BUCKETS = new Set([
  'chat-attachments',
  'generated-images',
  'generated-audio',
  'video-generations',
  'gallery-assets',
  'branch-assets',
  'spreadsheet-exports',
]);

const STORAGE = '/storage/v1/object/';
const ATTACHMENT_ROUTE = '/api/attachments/file';
const ACCESS_KINDS = /^(?:public|sign|authenticated)$/;

export function isPrivateMediaStorageUrl(link: string): boolean {
  return PRIVATE_MEDIA_BUCKETS.has(storageBucket(link) ?? '');
}

/** ".../storage/v1/object/sign/avatars/a.png" → "avatars". */
export function storageBucket(link: string): string | undefined {
  const start = link.indexOf(STORAGE);
  if (start < 0) return undefined;
  const [first = '', second] = link
    .slice(start + STORAGE.length)
    .split('/')
    .filter(Boolean);
  return ACCESS_KINDS.test(first) ? second : first;
}

/**
 * Whether to request a new link to replace this one. Except for the bucket "branch-assets", the service has to enable
 * that.
 */
export const shouldAttemptResign = (link: string) =>
  isPrivateMediaStorageUrl(link) &&
  (isSignedMediaEnabled() ||
    /\/storage\/v1\/object\/(?:public|sign|authenticated)\/branch-assets\//.test(link));

const resignEndpoint = (chatId: string, path: string) =>
  buildAppApiUrl(apiPath`chats/${chatId}/attachment`, { path });

/** Returns a source that loads the file itself through the service, for when there is no new link. */
export function buildOwnerResignSource(
  chatId: string | null | undefined,
  path: string,
  accessToken: string | null | undefined,
): MediaSource | null {
  if (!chatId || !accessToken) return null;
  return {
    uri: resignEndpoint(chatId, path),
    headers: { Authorization: `Bearer ${accessToken}`, [CLIENT_CAPS_HEADER]: CLIENT_CAPS },
  };
}

const RESIGN_DEADLINE_MS = 10_000;

/**
 * Requests a new link for an old one, or for a path in the bucket "chat-attachments". Resolves to null if there is no
 * new link, or if it leads to another file.
 */
export async function fetchResignedUrl(
  chatId: string | null | undefined,
  linkOrPath: string,
  accessToken: string | null | undefined,
  signal?: AbortSignal,
): Promise<string | null> {
  if (!chatId || !accessToken || signal?.aborted) return null;
  try {
    const endpoint = new URL(resignEndpoint(chatId, linkOrPath));
    const response = await withRequestDeadline(
      (deadline) =>
        streamedFetch(
          {
            url: endpoint.href,
            method: 'HEAD',
            headers: { Authorization: `Bearer ${accessToken}`, ...clientHeaders(endpoint.href) },
            redirect: 'follow',
          },
          deadline,
        ),
      RESIGN_DEADLINE_MS,
      signal,
    );
    return acceptResignedLink(endpoint, linkOrPath, response);
  } catch {
    return null;
  }
}

type LinkResponse = Pick<Response, 'status' | 'url' | 'headers'>;

function acceptResignedLink(endpoint: URL, linkOrPath: string, response: LinkResponse): string | null {
  const isRefusal = response.status === 401 || response.status === 403;
  const target = redirectTarget(endpoint, response, isRefusal);
  if (!target) return null;

  const link = new URL(target, endpoint);
  if (!/^https?:$/.test(link.protocol) || link.username || link.password) return null;
  if (link.origin === endpoint.origin && link.pathname === ATTACHMENT_ROUTE) {
    return isRequestedAttachment(link, linkOrPath, endpoint) ? link.href : null;
  }
  return !isRefusal && isSignedLinkTo(link, linkOrPath) ? link.href : null;
}

/**
 * Returns the link to which the endpoint has redirected the request. If the request has stopped at the redirect,
 * "location" names the link. If only the redirected request was refused, the link may still be right.
 */
function redirectTarget(endpoint: URL, { status, url, headers }: LinkResponse, isRefusal: boolean) {
  if (status >= 200 && status < 300) return url;
  if (status >= 300 && status < 400) return headers.get('location');
  return isRefusal && url !== endpoint.href ? url : null;
}

function isSignedLinkTo(link: URL, linkOrPath: string): boolean {
  const object = storedObject(link);
  const isSigned = link.pathname.startsWith(`${STORAGE}sign/`) && Boolean(queryParam(link, 'token'));
  if (!isSigned || !object || !PRIVATE_MEDIA_BUCKETS.has(object.bucket)) return false;
  // A path contains no bucket or server to compare with.
  if (!/^https?:\/\//i.test(linkOrPath)) return true;
  const requested = new URL(linkOrPath);
  const requestedObject = storedObject(requested);
  return (
    requested.origin === link.origin &&
    requestedObject?.bucket === object.bucket &&
    requestedObject.path === object.path
  );
}

function isRequestedAttachment(link: URL, linkOrPath: string, endpoint: URL): boolean {
  const [bucket, object] = [queryParam(link, 'b'), queryParam(link, 'p')];
  if (!bucket || !object || !PRIVATE_MEDIA_BUCKETS.has(bucket)) return false;
  const expected = requestedAttachment(linkOrPath, endpoint);
  return expected?.bucket === bucket && expected.path === object;
}

type StoredObject = { bucket: string; path: string };

function requestedAttachment(linkOrPath: string, endpoint: URL): StoredObject | null {
  const isLink = /^https?:\/\//i.test(linkOrPath) || linkOrPath.startsWith(`${ATTACHMENT_ROUTE}?`);
  if (!isLink) return { bucket: 'chat-attachments', path: linkOrPath };
  const url = new URL(linkOrPath, endpoint);
  if (url.origin !== endpoint.origin || url.pathname !== ATTACHMENT_ROUTE) return storedObject(url);
  return { bucket: queryParam(url, 'b') ?? '', path: queryParam(url, 'p') ?? '' };
}

/** Throws if the link isn't correctly encoded. */
function storedObject({ pathname }: URL): StoredObject | null {
  if (!pathname.startsWith(STORAGE)) return null;
  const object = decodeURIComponent(
    pathname.slice(STORAGE.length).replace(/^(?:public|sign|authenticated)\//, ''),
  );
  const slash = object.indexOf('/');
  return slash < 0 ? null : { bucket: object.slice(0, slash), path: object.slice(slash + 1) };
}

/** Throws like `storedObject`. `URLSearchParams` would turn a broken escape sequence into other text. */
function queryParam({ search }: URL, name: string): string | null {
  const decode = (text: string) => decodeURIComponent(text.replaceAll('+', ' '));
  for (const piece of search.slice(1).split('&')) {
    const [key = ''] = piece.split('=', 1);
    if (decode(key) === name) return decode(piece.slice(key.length + 1));
  }
  return null;
}

/** Returns milliseconds since the epoch, or null if the link doesn't say. */
export function signedUrlExpiry(link: string): number | null {
  const seconds = asNumber(tokenClaims(/[?&]token=([^&#]*)/.exec(link)?.[1]).exp);
  return seconds === null ? null : seconds * 1000;
}

export type SourceRefreshState = {
  count: number;
  /** When the current link or credentials were obtained. */
  mintedAt: number | null;
  /** The new link, or null if only the token was renewed. */
  uri: string | null;
};

export const UNREFRESHED: SourceRefreshState = { count: 0, mintedAt: null, uri: null };

const MAX_SOURCE_REFRESHES = 6;
const USUAL_LIFETIME_MS = 3_600_000;

/**
 * Whether to renew a link that has failed. If it fails long before it expires, a new one wouldn't help. The age of the
 * first link isn't known, so that is always renewed.
 */
export function sourceRefreshDue({ count, mintedAt, uri }: SourceRefreshState, now = Date.now()): boolean {
  if (count >= MAX_SOURCE_REFRESHES) return false;
  if (count === 0 || mintedAt === null) return true;
  const expiry = uri === null ? null : signedUrlExpiry(uri);
  const lifetime = expiry !== null && expiry > mintedAt ? expiry - mintedAt : USUAL_LIFETIME_MS;
  return now - mintedAt >= 0.8 * lifetime;
}

/** Returns the next source to try for a private image that didn't load, or null. */
export async function resolveOwnerImageSource(
  chatId: string | null | undefined,
  path: string,
  session: MediaSession | null,
): Promise<MediaSource | null> {
  const link = await fetchResignedUrl(chatId, path, session?.access_token);
  const source = link && nativeMediaSource(link, mediaBaseUrl(), session);
  if (!source) return buildOwnerResignSource(chatId, path, session?.access_token);
  // Each new link has another token, so the image cache knows the image by its file.
  const cacheKey = source.cacheKey ?? storageCacheKey(path);
  return cacheKey ? { ...source, cacheKey } : source;
}
