/** Opens links, and loads files that only the signed-in user may see ("protected media"). */

import { deleteDownload, downloadFile, shareFile } from '@/services/device/files/downloads';
import { openWebPage, openWithSystem } from '@/services/device/pages/webPage';
import { CLIENT_CAPS, CLIENT_CAPS_HEADER, getAppBaseUrl } from '@/services/requests';
import { getCurrentSession } from '@/services/session/session';
import { decodeUrlPart, parseUrl } from '@/services/urls';

export type MediaSource = {
  uri: string;
  /** Only for protected files: they contain the user's token. */
  headers?: Record<string, string>;
  /** The file's name in caches: one for each user if it is protected, and the same when its link is signed anew. */
  cacheKey?: string;
};

export type ProtectedMediaAccess = {
  /** Returns null if the user must first sign in to see the file, or allow it to load. */
  sourceFor: (url: string) => MediaSource | null;
  /** Like `sourceFor`, but always the same function, for effects. */
  requestSourceFor: (url: string) => MediaSource | null;
  /** Protected files are cached in memory, and never on disk. */
  cachePolicyFor: (url: string) => 'memory' | 'memory-disk';
  /** Use this as the `key` of views, so that no account sees another's media. */
  accountKey: string;
};

export type MediaSession = { access_token: string; user: { id: string } };

const RECIPE_VISUAL = '/api/recipes/visuals/content';

/** Only these paths get the user's token. */
const PROTECTED_PATHS = [
  /^\/api\/gallery\/assets\/[\w-]+\/content$/,
  /^\/api\/canvas\/artifacts\/[\w-]{1,100}\/(?:preview-image|media)$/,
  /^\/api\/projects\/[\da-f-]{36}\/documents\/[\da-f-]{36}\/content$/i,
  /^\/api\/s\/[\w-]{1,200}\/attachment$/,
  /^\/api\/chats\/[\da-f-]{36}\/project$/i,
  /^\/api\/library\/projects\/[\da-f-]{36}$/i,
  /^\/api\/(?:attachments\/file|canvas\/og-image|recipes\/visuals\/content)$/,
];

/** Returns null if `candidate` isn't protected media of the service at `base`. */
export function protectedMediaUrl(candidate: string, base: string): URL | null {
  // biome-ignore lint/suspicious/noControlCharactersInRegex: Browsers drop some of them, and would ask for another address than was checked.
  if (!candidate || /[\\\u0000-\u0020\u007f]/.test(candidate) || candidate.startsWith('//')) return null;
  const service = parseUrl(base);
  if (!service || hasCredentials(service) || !/^https?:$/.test(service.protocol)) return null;

  const url = parseUrl(candidate.startsWith('/') ? service.origin + candidate : candidate);
  if (!url || url.origin !== service.origin || hasCredentials(url)) return null;
  return PROTECTED_PATHS.some((path) => path.test(url.pathname)) ? url : null;
}

const hasCredentials = ({ username, password }: URL) => username !== '' || password !== '';

/** Returns null if `session` can't load the file. */
export function nativeMediaSource(
  url: string,
  base: string,
  session: MediaSession | null,
): MediaSource | null {
  if (!url) return null;
  const address = protectedMediaUrl(url, base);
  if (!address) return { uri: url };

  const uri = address.href;
  if (session?.access_token && session.user.id) {
    return {
      uri,
      headers: { Authorization: `Bearer ${session.access_token}`, [CLIENT_CAPS_HEADER]: CLIENT_CAPS },
      cacheKey: `protected-media:${session.user.id}:${uri}`,
    };
  }
  // Visitors without an account also see the pictures of recipes.
  return address.pathname === RECIPE_VISUAL ? { uri, cacheKey: `anonymous-recipe:${uri}` } : null;
}

/** Empty if unknown, so that nothing counts as protected. */
export function mediaBaseUrl() {
  try {
    return getAppBaseUrl();
  } catch {
    return '';
  }
}

/** Like `nativeMediaSource`, for the signed-in user. Throws if the user must first sign in to see the file. */
export async function mediaDownloadSource(url: string): Promise<MediaSource> {
  const base = mediaBaseUrl();
  if (!protectedMediaUrl(url, base)) return { uri: url };
  const source = nativeMediaSource(url, base, await getCurrentSession());
  if (!source) throw new Error('Sign in to download this file');
  return source;
}

/** Returns the same key for all links to a stored file, and null for any other URL. */
export function storageCacheKey(url: string): string | null {
  const path = /\/storage\/v1\/object\/(?:public|sign|authenticated)\/([^?#]+)/.exec(url)?.[1];
  return path ? `storage:${decodeUrlPart(path) ?? path}` : null;
}

export const isProtectedFileLink = (url: string) => protectedMediaUrl(url, mediaBaseUrl()) !== null;

/** Returns false if the device can't share files. */
export async function shareProtectedFile(
  url: string,
  {
    name = linkedFileName(url),
    mimeType,
    signal,
  }: { name?: string; mimeType?: string; signal?: AbortSignal } = {},
): Promise<boolean> {
  const folder = String(Date.now());
  const file = await downloadFile(await mediaDownloadSource(url), name, { folder, signal });
  try {
    return await shareFile(file, { mimeType });
  } finally {
    deleteDownload(file);
  }
}

/** Returns "boats.csv" for "/api/attachments/file?path=1f3a%2Fboats.csv". */
function linkedFileName(url: string) {
  const path = decodeUrlPart((/[?&](?:p|path)=([^&#]*)/.exec(url)?.[1] ?? '').replaceAll('+', ' ')) ?? '';
  const name = path.split(/[/?#]/).findLast(Boolean) ?? '';
  // Keeps combining marks and joiners, which Indic words need. Replaces a mark at the start, whose letter `slice` has
  // cut off.
  const safeName = name.slice(-120).replace(/^\p{M}+|[^\p{L}\p{M}\p{N}\u200c-\u200d_. -]+/gu, '_');
  return ['', '.', '..'].includes(safeName) ? 'file' : safeName;
}

/** Schemes that would run a script or read the device's files. */
const UNSAFE_SCHEMES = ['javascript', 'data', 'file', 'blob'];

/**
 * Returns false if the link is refused or nothing can open it. Call this directly on a press, or browsers open no tab.
 * `isAllowed` may take a while.
 */
export async function openOutside(link: string, isAllowed?: Promise<boolean>): Promise<boolean> {
  const url = link.trim();
  const scheme = /^([a-z][a-z\d+.-]*):/i.exec(url)?.[1]?.toLowerCase();
  if (!scheme || UNSAFE_SCHEMES.includes(scheme)) return false;
  const isWebPage = scheme === 'http' || scheme === 'https';
  if (isWebPage && (await openWebPage(url, isAllowed))) return true;
  // The system opens other links, and web pages on devices without a browser.
  if (isAllowed && !(await isAllowed)) return false;
  return openWithSystem(url).then(
    () => true,
    () => false,
  );
}

/** Never throws, and shows no error. */
export async function openLink(link: unknown): Promise<void> {
  if (typeof link !== 'string') return;
  const url = link.trim();
  if (isProtectedFileLink(url) && !url.startsWith('/')) {
    await shareProtectedFile(url).catch((error) =>
      console.warn('[openLink] protected file could not be opened', error),
    );
  } else {
    await openOutside(url);
  }
}
