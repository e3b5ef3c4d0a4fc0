import { fetchResignedUrl, isPrivateMediaStorageUrl, shouldAttemptResign } from '@/media/data/privateLinks';
import { bytesToBase64 } from '@/services/base64';
import { streamedFetch } from '@/services/device/network/streamedFetch';
import { protectedMediaUrl } from '@/services/links/links';
import { CLIENT_CAPS, CLIENT_CAPS_HEADER, withRequestDeadline } from '@/services/requests';
import { getCurrentSession } from '@/services/session/session';

/*
 * Pages in the canvas have no access token. So the app replaces links to the user's private media by the bytes of their
 * files, or by newly signed URLs. There are two kinds of private links:
 * - "gated": URLs of the service, which need the user's token.
 * - signed: URLs of the storage, which need no token but expire.
 */

export const UNAVAILABLE_CANVAS_MEDIA = 'about:blank#unavailable-media';
const MAX_CANVAS_MEDIA_ITEM_BYTES = 8 * 1024 * 1024;
const MAX_CANVAS_MEDIA_TOTAL_BYTES = 24 * 1024 * 1024;
const CANVAS_MEDIA_WORKERS = 6;
const CANVAS_MEDIA_TIMEOUT_MS = 10_000;
const CANVAS_MEDIA_TYPES =
  /^(?:image\/(?:png|jpeg|gif|webp|avif|bmp)|audio\/(?:mpeg|mp3|mp4|aac|wav|x-wav|ogg|webm|flac|x-m4a)|video\/(?:mp4|webm|quicktime|ogg))$/;

// Finds a link with the attribute and the quote before it, as in ` src="https://…`. In styles, the bracket of `url(`
// takes the place of the quote.
const LINK = /(\s[\w:-]+\s*=\s*)?(["'`(]?)((?:https?:\/\/|\/api\/)[^\s"'`<>\\)\]]*)/g;

/**
 * Where links are replaced: only in attributes, or also in the strings of scripts and styles. "strings" needs the
 * user's permission, because a script could send private pictures on.
 */
export type MediaPlaces = 'attributes' | 'strings';

/**
 * Added before each replaced attribute, unless the user has allowed "strings". If that was only text within another
 * attribute, as in `href="https://other.site/? src=https://…"`, these quotes end the other one. Otherwise, the picture
 * would be sent to that site.
 */
const END_OF_ANY_ATTRIBUTE = ` data-a='' data-b=""`;

/** Replaces the links in a page, but not those within other URLs, whose sites would get the bytes. */
const replaceLinks = (page: string, places: MediaPlaces, change: (link: string) => string) =>
  page.replace(LINK, (found, attribute = '', quote: string, link: string, start: number) => {
    const nextCharacter = page.charAt(start + found.length);
    const closingQuote = quote === '(' ? ')' : quote;
    const isWholeValue = quote ? nextCharacter === closingQuote : attribute && /[\s>]/.test(nextCharacter);
    const isAllowedPlace = places === 'strings' || (attribute && /^["']?$/.test(quote));
    const address = isWholeValue && isAllowedPlace ? change(link) : link;
    if (address === link) return found;
    if (places === 'strings') return attribute + quote + address;
    const value = address.replaceAll('&', '&amp;').replaceAll("'", '%27');
    return END_OF_ANY_ATTRIBUTE + attribute + (quote ? quote + value : `"${value}"`);
  });

const ATTACHMENT_PATH = '/api/attachments/file';
const ARTIFACT_MEDIA_PATH = /^\/api\/canvas\/artifacts\/[^/]+\/media$/;

const unescapeLink = (link: string) => link.replaceAll('&amp;', '&');

/** Returns the URL of a "gated" link, or null for other links. */
function gatedUrl(link: string, baseUrl: string) {
  const url = link.includes('/api/') ? protectedMediaUrl(unescapeLink(link), baseUrl) : null;
  return url && (url.pathname === ATTACHMENT_PATH || ARTIFACT_MEDIA_PATH.test(url.pathname)) ? url : null;
}

export const isPrivateMedia = (link: string, baseUrl: string) =>
  isPrivateMediaStorageUrl(link) || gatedUrl(link, baseUrl) !== null;

const maskIfGated = (link: string, baseUrl: string) =>
  gatedUrl(link, baseUrl) ? UNAVAILABLE_CANVAS_MEDIA : link;

export function canvasMediaReferences(text: string, baseUrl: string, places: MediaPlaces): string[] {
  const links = new Set<string>();
  replaceLinks(text, places, (link) => {
    if (isPrivateMedia(link, baseUrl)) links.add(link);
    return link;
  });
  return [...links];
}

/** Replaces the "gated" links by a URL that shows nothing. */
export const maskGatedCanvasMedia = (text: string, baseUrl: string) =>
  replaceLinks(text, 'strings', (link) => maskIfGated(link, baseUrl));

export type MediaAccess = {
  chatId: string | null;
  artifactToken: string | null;
  baseUrl: string;
  signal?: AbortSignal;
};

/**
 * Returns a function that turns a private link into a URL that the page can show. If that fails, a "gated" link is
 * masked, and any other stays. All files share a size limit.
 */
export function createMediaFinder(access: MediaAccess) {
  const found = new Map<string, Promise<string | null>>();
  let budget = MAX_CANVAS_MEDIA_TOTAL_BYTES;

  async function find(link: string) {
    const accessToken = (await getCurrentSession())?.access_token;
    const source = accessToken && (await findSource(link, accessToken, access));
    if (!source || access.signal?.aborted) return null;
    const url = protectedMediaUrl(source, access.baseUrl);
    // This is a signed URL, which the page can load by itself.
    if (!url) return source;
    const media = await mediaDataUrl(url.href, accessToken, access.signal);
    if (!media || media.size > budget) return null;
    budget -= media.size;
    return media.dataUrl;
  }

  return async (link: string) => {
    const finding = found.get(link) ?? find(link).catch(() => null);
    found.set(link, finding);
    const address = await finding;
    // Forgets a failure, because the next attempt may succeed.
    if (!address) found.delete(link);
    return address ?? maskIfGated(link, access.baseUrl);
  };
}

/** Replaces the private links in a page by the bytes of their files, or by newly signed URLs. */
export async function hydrateCanvasMedia(text: string, places: MediaPlaces, access: MediaAccess) {
  const waiting = canvasMediaReferences(text, access.baseUrl, places);
  const find = createMediaFinder(access);
  const replacements = new Map<string, string>();
  const work = async () => {
    for (let link = waiting.shift(); link && !access.signal?.aborted; link = waiting.shift())
      replacements.set(link, await find(link));
  };
  await Promise.all(Array.from({ length: CANVAS_MEDIA_WORKERS }, work));
  return replaceLinks(text, places, (link) => replacements.get(link) ?? maskIfGated(link, access.baseUrl));
}

/**
 * Returns the URL from which a private link can be loaded, or null. Published media must belong to the artifact on
 * screen.
 */
function findSource(
  link: string,
  accessToken: string,
  { chatId, artifactToken, baseUrl, signal }: MediaAccess,
) {
  const url = gatedUrl(link, baseUrl);
  if (artifactToken && url?.pathname === `/api/canvas/artifacts/${encodeURIComponent(artifactToken)}/media`)
    return url.href;
  const needsSigning = url ? url.pathname === ATTACHMENT_PATH : shouldAttemptResign(unescapeLink(link));
  return needsSigning ? fetchResignedUrl(chatId, unescapeLink(link), accessToken, signal) : null;
}

function mediaDataUrl(url: string, accessToken: string, signal?: AbortSignal) {
  const download = async (deadline: AbortSignal) => {
    const headers = { Authorization: `Bearer ${accessToken}`, [CLIENT_CAPS_HEADER]: CLIENT_CAPS };
    const response = await streamedFetch(
      { url, headers, cache: 'no-store', credentials: 'omit', redirect: 'error' },
      deadline,
    );
    const type = response.headers.get('Content-Type')?.split(';')[0]?.trim().toLowerCase() ?? '';
    const isRequestedMedia =
      response.ok && !response.redirected && response.url === url && CANVAS_MEDIA_TYPES.test(type);
    if (!isRequestedMedia || Number(response.headers.get('Content-Length')) > MAX_CANVAS_MEDIA_ITEM_BYTES)
      return null;

    const bytes = await response.arrayBuffer();
    if (bytes.byteLength > MAX_CANVAS_MEDIA_ITEM_BYTES) return null;
    return { dataUrl: `data:${type};base64,${bytesToBase64(bytes)}`, size: bytes.byteLength };
  };
  return withRequestDeadline(download, CANVAS_MEDIA_TIMEOUT_MS, signal);
}
