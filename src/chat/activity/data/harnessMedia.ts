import { asRecord, asText } from '@/services/parse';
import { isStillRunning, type ToolExecution } from './toolExecution';

/**
 * While an image is being generated, the reply contains a marker for a placeholder, and then a link:
 * "[MEDIA_GENERATING:image,1:1]" → "![Kite](https://…)". Each update of the stream replaces the reply's text. So
 * markers and links are also kept in the turn's "media text", and `joinStreamAndMedia` adds them again.
 */
export type MediaKind = 'image' | 'video' | 'music';

export type ArrivingMedia = { kind?: string; url: string; name?: string; mimeType?: string };

const KINDS = ['image', 'video', 'music'] as const;
const MARKER_HEAD = '[MEDIA_GENERATING:';
/** "16:9" or "2.39:1" */
const ASPECT_RATIO = /^\d{1,2}(?:\.\d{1,3})?:\d{1,2}(?:\.\d{1,3})?$/;

type KindRules = {
  tools: string[];
  /** The service's names for this kind. MIME types begin with the first one, as in "audio/mpeg". */
  names: string[];
  fileExtension: RegExp;
  /** If the text matches, it needs no placeholder. */
  finishedMedia: RegExp;
  /** The second group is the URL. The first one is an image's name. */
  linkPattern: RegExp;
  makeLink: (url: string, name: string) => string;
  defaultAspect?: string;
};

const RULES: Record<MediaKind, KindRules> = {
  image: {
    tools: ['generate_image', 'edit_image', 'fetch_image'],
    names: ['image'],
    fileExtension: /\.(?:png|jpe?g|gif|webp|avif)(?:\?|$)/i,
    finishedMedia: /!\[[^\]]*\]\(|\[IMAGE:/,
    linkPattern: /!\[([^\]]*)\]\(<?([^\s>)]+)>?\)/g,
    makeLink: (url, name) => `![${name.replace(/[[\]]/g, '') || 'image'}](${url})`,
    defaultAspect: '1:1',
  },
  video: {
    tools: ['generate_video'],
    names: ['video'],
    fileExtension: /\.(?:mp4|webm|mov)(?:\?|$)/i,
    finishedMedia: /\[Video\]\(/,
    linkPattern: /\[(Video)\]\((https?:\/\/[^\s)]+)\)/g,
    makeLink: (url) => `[Video](${url})`,
    defaultAspect: '16:9',
  },
  music: {
    tools: ['generate_music'],
    names: ['audio', 'music'],
    fileExtension: /\.(?:mp3|wav|m4a|aac|ogg)(?:\?|$)/i,
    finishedMedia: /\[Audio\]\(|\[AUDIO:|\.(?:mp3|wav|m4a|aac|ogg)(?:\?|$)/i,
    linkPattern: /\[(Audio\]\(|AUDIO:)(https?:\/\/[^\s)\]]+)[)\]]/g,
    makeLink: (url) => `[Audio](${url})`,
  },
};

const findKind = (fits: (rules: KindRules) => boolean) => KINDS.find((kind) => fits(RULES[kind]));

export const mediaKindFromToolName = (name: string) =>
  findKind(({ tools }) => tools.includes(name.slice(name.lastIndexOf('.') + 1)));

export const resolveInlineMediaKind = ({ kind = '', url, name = '', mimeType = '' }: ArrivingMedia) =>
  findKind(({ names }) => names.includes(kind)) ??
  findKind(({ names }) => mimeType.startsWith(`${names[0]}/`)) ??
  findKind(({ fileExtension }) => fileExtension.test(`${name} ${url}`));

const markerPattern = (kind: MediaKind) => new RegExp(`\\[MEDIA_GENERATING:${kind}(?:,[^\\]]*)?\\]\\s*`, 'g');

const append = (text: string, block: string) => [text.trimEnd(), block].filter(Boolean).join('\n\n');

const stripSettledGeneratingMarkers = (text: string) =>
  KINDS.filter((kind) => RULES[kind].finishedMedia.test(text))
    .reduce((rest, kind) => rest.replace(markerPattern(kind), ''), text)
    .trimEnd();

function upsertMediaGeneratingMarker(text: string, kind: MediaKind, aspect?: string) {
  const { finishedMedia, defaultAspect } = RULES[kind];
  if (finishedMedia.test(text) || markerPattern(kind).test(text)) return text;
  return append(text, `${MARKER_HEAD}${kind}${defaultAspect ? `,${aspect || defaultAspect}` : ''}]`);
}

function replacePlaceholdersWithLink(text: string, kind: MediaKind, url: string, name: string) {
  const rest = withoutGeneratingMarkers(text, kind);
  return rest.includes(url) ? rest : append(rest, RULES[kind].makeLink(url, name));
}

export function applyHarnessMediaToolStart(mediaText: string, toolName: string, input: unknown): string {
  const kind = mediaKindFromToolName(toolName);
  if (!kind) return mediaText;
  const { aspectRatio, aspect_ratio } = asRecord(input);
  const aspect = asText(aspectRatio ?? aspect_ratio)?.trim() ?? '';
  return upsertMediaGeneratingMarker(mediaText, kind, ASPECT_RATIO.test(aspect) ? aspect : undefined);
}

/** Call this when no media of this kind is being generated any more. */
export const withoutGeneratingMarkers = (mediaText: string, kind: MediaKind) =>
  mediaText.replace(markerPattern(kind), '').trimEnd();

export function applyHarnessMediaArrival(mediaText: string, media: ArrivingMedia): string {
  const kind = media.url ? resolveInlineMediaKind(media) : undefined;
  return kind ? replacePlaceholdersWithLink(mediaText, kind, media.url, media.name ?? kind) : mediaText;
}

/** Adds the markers and links that the streamed text lacks, and removes the markers of finished media. */
export function joinStreamAndMedia(streamed: string, mediaText: string): string {
  if (!mediaText && !streamed.includes(MARKER_HEAD)) return streamed;
  let text = streamed;
  for (const kind of KINDS) {
    for (const [, name = '', url = ''] of mediaText.matchAll(RULES[kind].linkPattern)) {
      if (!text.includes(url)) text = replacePlaceholdersWithLink(text, kind, url, name);
    }
  }
  for (const [, name, aspect] of mediaText.matchAll(/\[MEDIA_GENERATING:(\w+)(?:,([^,\]]*))?[^\]]*\]/g)) {
    const kind = KINDS.find((one) => one === name);
    if (kind) text = upsertMediaGeneratingMarker(text, kind, aspect);
  }
  return stripSettledGeneratingMarkers(text);
}

/** Call this when media of this kind has arrived. */
export const completeMediaToolsForKind = (
  executions: ToolExecution[],
  kind: MediaKind,
  completedAt = Date.now(),
): ToolExecution[] =>
  executions.map((one) =>
    isStillRunning(one) && mediaKindFromToolName(one.toolName) === kind
      ? { ...one, status: 'completed', completedAt }
      : one,
  );
