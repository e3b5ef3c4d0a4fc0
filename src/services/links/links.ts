import { deleteDownload, downloadFile, shareFile } from '@/services/device/files/downloads';
import { openWebPage, openWithSystem } from '@/services/device/pages/webPage';
import { CLIENT_CAPS, CLIENT_CAPS_HEADER, getAppBaseUrl } from '@/services/requests';
import { getCurrentSession } from '@/services/session/session';
import { decodeUrlPart, parseUrl } from '@/services/urls';

/** What an image, a player or a download is given for one address. */
export type MediaSource = {
  uri: string;
  /** Only for what the service protects. */
  headers?: Record<string, string>;
  /** What an image cache knows the file by, in place of an address that changes. */
  cacheKey?: string;
};

export type ProtectedMediaAccess = {
  /** Null for what only a signed-in user may see while nobody is signed in. */
  sourceFor: (url: string) => MediaSource | null;
  /** The same function for the screen's whole life, always with the newest session. */
  requestSourceFor: (url: string) => MediaSource | null;
  /** What the service protects never reaches the disk. */
  cachePolicyFor: (url: string) => 'memory' | 'memory-disk';
  /** Whose media are shown: views are keyed by it, so that no account sees those of another. */
  accountKey: string;
};

/** What protected media need of a session. */
export type MediaSession = { access_token: string; user: { id: string } };

const RECIPE_VISUAL = '/api/recipes/visuals/content';

/** The paths of the service that ask for the session, and the only ones that ever get it as media. */
const PROTECTED_PATHS = [
  /^\/api\/gallery\/assets\/[\w-]+\/content$/,
  /^\/api\/canvas\/artifacts\/[\w-]{1,100}\/(?:preview-image|media)$/,
  /^\/api\/projects\/[\da-f-]{36}\/documents\/[\da-f-]{36}\/content$/i,
  /^\/api\/s\/[\w-]{1,200}\/attachment$/,
  /^\/api\/chats\/[\da-f-]{36}\/project$/i,
  /^\/api\/library\/projects\/[\da-f-]{36}$/i,
  /^\/api\/(?:attachments\/file|canvas\/og-image|recipes\/visuals\/content)$/,
];

/** The whole address when it names protected media of the service at `base`, else null. */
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
  return address.pathname === RECIPE_VISUAL ? { uri, cacheKey: `anonymous-recipe:${uri}` } : null;
}

/** Where the service stands; empty, so that nothing counts as protected, when that isn't known. */
export function mediaBaseUrl() {
  try {
    return getAppBaseUrl();
  } catch {
    return '';
  }
}

/** The source for fetching a file now, as the user who is signed in now. */
export async function mediaDownloadSource(url: string): Promise<MediaSource> {
  const base = mediaBaseUrl();
  if (!protectedMediaUrl(url, base)) return { uri: url };
  const source = nativeMediaSource(url, base, await getCurrentSession());
  if (!source) throw new Error('Sign in to download this file');
  return source;
}

/** One key for all links to a stored object, whatever their tokens; null for any other address. */
export function storageCacheKey(url: string): string | null {
  const path = /\/storage\/v1\/object\/(?:public|sign|authenticated)\/([^?#]+)/.exec(url)?.[1];
  return path ? `storage:${decodeUrlPart(path) ?? path}` : null;
}

export const isProtectedFileLink = (url: string) => protectedMediaUrl(url, mediaBaseUrl()) !== null;

/** Fetches a protected file and offers it to other programs. False when the device has no way to do so. */
export async function shareProtectedFile(
  url: string,
  { name = linkedFileName(url), mimeType }: { name?: string; mimeType?: string } = {},
): Promise<boolean> {
  const file = await downloadFile(await mediaDownloadSource(url), `${Date.now()}_${name}`);
  try {
    return await shareFile(file, { mimeType });
  } finally {
    deleteDownload(file);
  }
}

function linkedFileName(url: string) {
  const path = decodeUrlPart((/[?&](?:p|path)=([^&#]*)/.exec(url)?.[1] ?? '').replaceAll('+', ' ')) ?? '';
  const name = path.split(/[/?#]/).findLast(Boolean) ?? '';
  // Indic words hold marks and joiners. A mark at the start has lost its letter.
  const safeName = name.slice(-120).replace(/^\p{M}+|[^\p{L}\p{M}\p{N}\u200c-\u200d_. -]+/gu, '_');
  return ['', '.', '..'].includes(safeName) ? 'file' : safeName;
}

/** Schemes that would run a script or read the device's files. */
const REFUSED_SCHEMES = ['javascript', 'data', 'file', 'blob'];

/**
 * Opens a link outside the app, whoever wrote it. False when it is refused, or nothing could open it. Call it within the
 * press, and give what must be asked first as `isAllowed` (see `OpenWebPage`).
 */
export async function openOutside(link: string, isAllowed?: Promise<boolean>): Promise<boolean> {
  const url = link.trim();
  const scheme = /^([a-z][a-z\d+.-]*):/i.exec(url)?.[1]?.toLowerCase();
  if (!scheme || REFUSED_SCHEMES.includes(scheme)) return false;
  const isWebPage = scheme === 'http' || scheme === 'https';
  if (isWebPage && (await openWebPage(url, isAllowed))) return true;
  if (isAllowed && !(await isAllowed)) return false;
  return openWithSystem(url).then(
    () => true,
    () => false,
  );
}

/** Opens what the user tapped. Never fails, and never shows anything of its own. */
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
