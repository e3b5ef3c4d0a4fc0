import { fetchResignedUrl, isPrivateMediaStorageUrl, shouldAttemptResign } from '@/media/data/privateLinks';
import { bytesToBase64 } from '@/services/base64';
import { streamedFetch } from '@/services/device/network/streamedFetch';
import { protectedMediaUrl } from '@/services/links/links';
import { CLIENT_CAPS, CLIENT_CAPS_HEADER, withRequestDeadline } from '@/services/requests';

/* A page has no token, so the app fetches what only the user may see and hands the page the bytes. */

export const UNAVAILABLE_CANVAS_MEDIA = 'about:blank#unavailable-media';
const MAX_CANVAS_MEDIA_ITEM_BYTES = 8 * 1024 * 1024;
const MAX_CANVAS_MEDIA_TOTAL_BYTES = 24 * 1024 * 1024;
const CANVAS_MEDIA_WORKERS = 6;
const CANVAS_MEDIA_TIMEOUT_MS = 10_000;
const CANVAS_MEDIA_TYPES =
  /^(?:image\/(?:png|jpeg|gif|webp|avif|bmp)|audio\/(?:mpeg|mp3|mp4|aac|wav|x-wav|ogg|webm|flac|x-m4a)|video\/(?:mp4|webm|quicktime|ogg))$/;

const LINK = /(?:https?:\/\/|\/api\/)[^\s"'`<>\\)\]]*/g;
const ATTACHMENT_PATH = '/api/attachments/file';
const ARTIFACT_MEDIA_PATH = /^\/api\/canvas\/artifacts\/[^/]+\/media$/;

const unescapeLink = (link: string) => link.replaceAll('&amp;', '&');

/** The address of a link that the service answers only with the user's token. */
function gatedUrl(link: string, baseUrl: string) {
  const url = link.includes('/api/') ? protectedMediaUrl(unescapeLink(link), baseUrl) : null;
  return url && (url.pathname === ATTACHMENT_PATH || ARTIFACT_MEDIA_PATH.test(url.pathname)) ? url : null;
}

export function canvasMediaReferences(text: string, baseUrl: string): string[] {
  const links = [...new Set(text.match(LINK))];
  const stored = links.filter((link) => !link.startsWith('/') && isPrivateMediaStorageUrl(link));
  return [...new Set([...stored, ...links.filter((link) => gatedUrl(link, baseUrl))])];
}

/** Whole links, in one pass: one link may be the beginning of another. What is gated and not served is masked. */
const replaceContentUrls = (text: string, baseUrl: string, served?: Map<string, string>) =>
  text.replace(
    LINK,
    (link) => served?.get(link) ?? (gatedUrl(link, baseUrl) ? UNAVAILABLE_CANVAS_MEDIA : link),
  );

export const maskGatedCanvasMedia = (text: string, baseUrl: string) => replaceContentUrls(text, baseUrl);

export type MediaAccess = {
  chatId: string | null;
  artifactToken: string | null;
  baseUrl: string;
  accessToken: string;
  signal: AbortSignal;
};

/** Never fails: a link that can't be served stays masked, or as it was written. */
export async function hydrateCanvasMedia(text: string, access: MediaAccess): Promise<string> {
  const { baseUrl, signal } = access;
  const waiting = canvasMediaReferences(text, baseUrl);
  const served = new Map<string, string>();
  let budget = MAX_CANVAS_MEDIA_TOTAL_BYTES;

  async function resolveOne(link: string) {
    const source = await findSource(link, access);
    if (!source || signal.aborted) return;
    const url = protectedMediaUrl(source, baseUrl);
    if (!url) return void served.set(link, source);
    const media = await mediaDataUrl(url.href, access).catch(() => null);
    if (!media || media.size > budget) return;
    budget -= media.size;
    served.set(link, media.dataUrl);
  }

  const work = async () => {
    for (let link = waiting.shift(); link && !signal.aborted; link = waiting.shift()) await resolveOne(link);
  };
  await Promise.all(Array.from({ length: CANVAS_MEDIA_WORKERS }, work));
  return replaceContentUrls(text, baseUrl, served);
}

/** Of published media only the shown artifact's own is fetched. */
function findSource(link: string, { chatId, artifactToken, baseUrl, accessToken, signal }: MediaAccess) {
  const url = gatedUrl(link, baseUrl);
  if (artifactToken && url?.pathname === `/api/canvas/artifacts/${encodeURIComponent(artifactToken)}/media`)
    return url.href;
  const needsSigning = url ? url.pathname === ATTACHMENT_PATH : shouldAttemptResign(unescapeLink(link));
  return needsSigning ? fetchResignedUrl(chatId, unescapeLink(link), accessToken, signal) : null;
}

function mediaDataUrl(url: string, { accessToken, signal }: MediaAccess) {
  const download = async (deadline: AbortSignal) => {
    const headers = { Authorization: `Bearer ${accessToken}`, [CLIENT_CAPS_HEADER]: CLIENT_CAPS };
    const response = await streamedFetch(
      { url, headers, cache: 'no-store', credentials: 'omit', redirect: 'error' },
      deadline,
    );
    const type = response.headers.get('Content-Type')?.split(';')[0]?.trim().toLowerCase() ?? '';
    const isWhatWasAsked =
      response.ok && !response.redirected && response.url === url && CANVAS_MEDIA_TYPES.test(type);
    if (!isWhatWasAsked || Number(response.headers.get('Content-Length')) > MAX_CANVAS_MEDIA_ITEM_BYTES)
      return null;

    const bytes = await response.arrayBuffer();
    if (bytes.byteLength > MAX_CANVAS_MEDIA_ITEM_BYTES) return null;
    return { dataUrl: `data:${type};base64,${bytesToBase64(bytes)}`, size: bytes.byteLength };
  };
  return withRequestDeadline(download, CANVAS_MEDIA_TIMEOUT_MS, signal);
}
