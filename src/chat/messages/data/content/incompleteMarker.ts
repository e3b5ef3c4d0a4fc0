import { findJsonValueEnd, isJsonOpener } from '@/turns/data/marks/markerScanner';

// Matches the beginning of a marker such as "[STATUS:thinking]" or "[PLAN:{…}]".
const SERVICE_MARKER =
  /\[(?:PLAN|CANVAS|RESEARCH|MEETING|MEDIA_|GENERATED_|REASONING|CONTEXT_|(?:RAG_)?CITATIONS|RAG_|SEARCH_|IMAGE|VIDEO|AUDIO|STATUS)[A-Z\d_]*:/g;

/** Returns the positions of the service's markers. `end` is null if the last one is incomplete. */
export function findServiceMarkers(text: string): { start: number; end: number | null }[] {
  const markers = [];
  const heads = new RegExp(SERVICE_MARKER);
  for (let head = heads.exec(text); head; head = heads.exec(text)) {
    const payload = heads.lastIndex;
    const bracket = text.indexOf(']', payload);
    const end = isJsonOpener(text[payload]) ? findJsonValueEnd(text, payload) : bracket < 0 ? null : bracket;
    markers.push({ start: head.index, end });
    if (end === null) break;
    heads.lastIndex = end;
  }
  return markers;
}

/**
 * Matches what may become a marker, a link to a video, an image, a URL, or one of the model's own tags. For example
 * "[STAT", "[Video](htt", "![Kite](", "https://exa" and "<|end".
 */
const INCOMPLETE_PATTERNS = [
  /\[\/?(?:[A-Z][A-Z\d_]*|CANVAS_[^\]]*)?/,
  /\[[VA][a-z]{0,4}(?:\](?:\([^)]*)?)?/,
  /(?<!\S)!|!\[[^\]]*(?:\](?:\([^)]*)?)?/,
  /https?:\/\/[^\s)\]>]*|(?<!\w)htt?(?:ps?:?\/?)?/,
  /<\|[a-z_]*\|?|^<(?:[tfrs][a-z_]*)?|【(?:\d[^】]{0,80})?|\ue200[^\ue201]{0,200}/,
];
const INCOMPLETE = new RegExp(`(?:${INCOMPLETE_PATTERNS.map(({ source }) => source).join('|')})$`);

/** Longer text isn't a URL. */
const MAX_URL_LENGTH = 4000;

/**
 * Removes an incomplete marker or URL from the end of a growing text. Except for thoughts, a marker is in one line. So
 * if the text continues on the next line, it wasn't a marker.
 */
export function withoutIncompleteMarker(text: string): string {
  const thoughts = text.indexOf('[REASONING', text.lastIndexOf(']') + 1);
  if (thoughts >= 0) return text.slice(0, thoughts);

  const lineStart = text.lastIndexOf('\n') + 1;
  const line = text.slice(lineStart);
  const marker = findServiceMarkers(line).at(-1);
  if (marker?.end === null) return text.slice(0, lineStart + marker.start);
  const incomplete = INCOMPLETE.exec(line.slice(-MAX_URL_LENGTH));
  return incomplete ? text.slice(0, text.length - incomplete[0].length) : text;
}
