import { changeProse } from '@/markdown/data/fencedCode';
import { extractYouTubeVideoId, youTubeLinkPattern } from '@/media/data/youTube';
import { asNumber, asOneOf, asRecords, asText, parseJson } from '@/services/parse';
import { findMarkers } from '@/turns/data/marks/markerScanner';
import { replaceClosed } from '@/turns/data/marks/replaceClosed';
import { imageAttributionDomain } from './imageAttribution';
import { normalizeUrl, replaceImages } from './images';

export type MessageMedia = {
  videos: { url: string }[];
  audios: MessageAudio[];
  /** Images to which the text links, without duplicates. */
  inlineImages: { url: string }[];
  generatedImages: GeneratedImage[];
  youtubeVideos: YouTubeVideo[];
  pendingMedia: PendingMedia | null;
};

export type MessageAudio = {
  url: string;
  kind: 'music' | 'speech';
  title: string | null;
  coverImageUrl: string | null;
};

export type GeneratedImage = { url: string; width: number; height: number };

export type YouTubeVideo = { videoId: string; url: string };

/** Media that are being generated, as in the marker "[MEDIA_GENERATING:image,16:9,40]". */
export type PendingMedia = {
  kind: 'image' | 'video' | 'music';
  /** "16:9" in the example. Can be empty. */
  aspectLabel: string;
  /** A percentage: 40 in the example. */
  progress: number | null;
};

export const hasMedia = ({ pendingMedia, ...lists }: MessageMedia) =>
  pendingMedia !== null || Object.values(lists).some((list) => list.length > 0);

/** A marker, a YouTube link or an image in the text. */
export type FoundMedia =
  | { kind: 'media'; name: string; payload: string }
  | { kind: 'youtube'; video: YouTubeVideo }
  | { kind: 'image'; url: string };

type OnFound = (found: FoundMedia) => void;

/**
 * Reports the media in a reply, and returns the text without them. Links to YouTube stay, as do images that are part of
 * the text (`isPartOfText`).
 */
export const extractMedia = (text: string, onFound: OnFound): string =>
  changeProse(text, (prose) => {
    const rest = prose.includes('[') ? extractMarkers(prose, onFound) : prose;
    for (const [address] of rest.matchAll(YOUTUBE_ADDRESS)) {
      for (const [url, videoId = ''] of address.matchAll(youTubeLinkPattern())) {
        onFound({
          kind: 'youtube',
          video: { videoId, url: url.startsWith('http') ? url : `https://${url}` },
        });
      }
    }
    return replaceImages(rest, ({ url, source, isPartOfText }) => {
      const isMarker = source.startsWith('[');
      // Images whose data is in the text itself ("data:image/…") aren't shown.
      const isImage = isMarker ? isWebAddress(url) : !url.startsWith('data:image/');
      if (isImage) onFound({ kind: 'image', url });
      return isPartOfText ? source : '';
    });
  });

/** Finds what may be a link, as searching a whole line would take too long. */
const YOUTUBE_ADDRESS = /(?:https?:\/\/)?(?:www\.)?youtu\S{0,500}/g;

const extractMarkers = (prose: string, onFound: OnFound) =>
  replaceMediaMarkers(prose, (name, payload) => {
    onFound({ kind: 'media', name, payload });
    return '';
  });

/** Matches a marker such as "[VIDEO:https://…]", but not "[VIDEO:x]", "[AUDIO: Waves]" or "[MEDIA_GENERATING:x]". */
const MARKER =
  /\[(?=VIDEO:https?:\/\/.|AUDIO(?:_|:\s*https?:\/\/)|MEDIA_GENERATING:(?:image|video|music)(?:,[^,\]]*)?(?:,\d{1,3})?\])(VIDEO|AUDIO|AUDIO_DESCRIPTION|AUDIO_COVER|MEDIA_GENERATING):([^\]]*)\](\n?)/g;

export function replaceMediaMarkers(
  prose: string,
  replace: (name: string, payload: string) => string,
): string {
  let rest = '';
  let position = 0;
  // The JSON in this marker contains brackets, so `MARKER` would end it too early.
  for (const { name, payload, start, end } of findMarkers(prose, ['GENERATED_IMAGES'])) {
    rest += prose.slice(position, start) + replace(name, payload);
    position = end;
  }
  // "[Video](…)" says the same as "[VIDEO:…]", unless it leads to a web page, as in a list of lectures.
  const markers = replaceClosed(
    rest + prose.slice(position),
    ')',
    /\[(Video|Audio)\]\((https?:\/\/[^)]+)\)/g,
    (link, name = '', url = '') => (isMediaFile(url) ? `[${name.toUpperCase()}:${url}]` : link),
  );
  return replaceClosed(markers, ']', MARKER, (_, name = '', payload = '', lineEnd = '') => {
    // Markers that describe a recording, such as "[AUDIO_COVER:…]", have their own line, which is removed too.
    const isOwnLine = name.startsWith('AUDIO_');
    return replace(name, payload.trim()) + (isOwnLine ? '' : lineEnd);
  });
}

const MEDIA_FILE = /\.(?:mp4|m4v|mov|webm|mkv|ogv|m3u8|mp3|m4a|aac|wav|ogg|oga|opus|flac)(?:[?#]|$)/i;

/** The service's own links lead to files, even if they don't name the file type. */
export const isMediaFile = (url: string) => MEDIA_FILE.test(url) || imageAttributionDomain(url) === null;

export function listMedia(found: FoundMedia[]): MessageMedia {
  const payloads = (name: string) =>
    found.flatMap((mention) => (mention.kind === 'media' && mention.name === name ? mention.payload : []));

  const videos = payloads('VIDEO').map((url) => ({ url, videoId: extractYouTubeVideoId(url) }));
  const youtubeVideos = videos.flatMap(({ url, videoId }) => (videoId ? [{ url, videoId }] : []));
  for (const link of found) {
    const isNew = ({ videoId }: YouTubeVideo) => youtubeVideos.every((video) => video.videoId !== videoId);
    if (link.kind === 'youtube' && isNew(link.video)) youtubeVideos.push(link.video);
  }
  const images = new Map<string, { url: string }>();
  for (const image of found) {
    if (image.kind !== 'image' || images.has(normalizeUrl(image.url))) continue;
    images.set(normalizeUrl(image.url), { url: image.url });
  }
  const title = payloads('AUDIO_DESCRIPTION')[0] || null;
  const coverImageUrl = payloads('AUDIO_COVER').find(isWebAddress) ?? null;

  const media = {
    videos: videos.filter(({ videoId }) => !videoId).map(({ url }) => ({ url })),
    audios: [...new Set(payloads('AUDIO').filter(isWebAddress))].map((url) => ({
      url,
      kind: audioKindFromUrl(url),
      title,
      coverImageUrl,
    })),
    inlineImages: [...images.values()],
    generatedImages: payloads('GENERATED_IMAGES').flatMap(readGeneratedImages),
    youtubeVideos,
  };
  // A placeholder is shown until the reply contains media of its kind.
  const arrived = {
    image: media.inlineImages.length + media.generatedImages.length,
    video: media.videos.length,
    music: media.audios.length,
  };
  const pending = readPendingMedia(payloads('MEDIA_GENERATING').at(-1));
  return { ...media, pendingMedia: pending && arrived[pending.kind] === 0 ? pending : null };
}

const isWebAddress = (text: string) => /^https?:\/\/./.test(text);

/** Music has "plan-music-" in its path, or a file type that isn't used for speech. */
export function audioKindFromUrl(url: string): MessageAudio['kind'] {
  const address = url.replace(/\?.*/, '').toLowerCase();
  return /plan-music-|\.(?:mp3|flac|opus|ogg)$/.test(address) ? 'music' : 'speech';
}

export function readGeneratedImages(payload: string): GeneratedImage[] {
  const images = parseJson(payload);
  if (images === undefined) console.warn('Failed to parse generated images:', payload.slice(0, 200));
  return asRecords(images, ({ url, width, height }) => ({
    url: asText(url) ?? '',
    width: asNumber(width) ?? 1024,
    height: asNumber(height) ?? 1024,
  })).filter(({ url }) => isWebAddress(url));
}

export function readPendingMedia(payload = ''): PendingMedia | null {
  const [name, aspectLabel = '', progress] = payload.split(',');
  const kind = asOneOf(['image', 'video', 'music'] as const, name);
  return kind && { kind, aspectLabel, progress: progress ? Number(progress) : null };
}
