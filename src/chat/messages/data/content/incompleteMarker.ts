import { findJsonValueEnd, isJsonOpener } from '@/turns/data/marks/markerScanner';

// Matches the beginning of a marker such as "[STATUS:thinking]".
const SERVICE_MARKER =
  /\[(?:PLAN|CANVAS|RESEARCH|MEETING|MEDIA_|GENERATED_|REASONING|CONTEXT_|(?:RAG_)?CITATIONS|RAG_|SEARCH_|IMAGE|VIDEO|AUDIO|STATUS)[A-Z\d_]*:/g;

/** `end` is the position after the marker's content, such as "thinking", or null if that is incomplete. */
export function findServiceMarkers(text: string): { start: number; end: number | null }[] {
  const markers = [];
  const pattern = new RegExp(SERVICE_MARKER);
  for (let match = pattern.exec(text); match; match = pattern.exec(text)) {
    const payload = pattern.lastIndex;
    const bracket = text.indexOf(']', payload);
    const end = isJsonOpener(text[payload]) ? findJsonValueEnd(text, payload) : bracket < 0 ? null : bracket;
    markers.push({ start: match.index, end });
    if (end === null) break;
    pattern.lastIndex = end;
  }
  return markers;
}

const INCOMPLETE_PATTERNS = [
  // A marker: "[STAT" or "[CANVAS_OPEN ht".
  /\[\/?(?:[A-Z][A-Z\d_]*|CANVAS_[^\]]*)?/,
  // A link to a video or a recording: "[Video](htt" or "[Aud".
  /\[[VA][a-z]{0,4}(?:\](?:\([^)]*)?)?/,
  // An image: "![Kite](".
  /(?<!\S)!|!\[[^\]]*(?:\](?:\([^)]*)?)?/,
  // A URL: "https://exa" or "htt". Chinese and Japanese punctuation ends it, too.
  /https?:\/\/[^\s)\]>。，、；：！？）」』】]*|(?<!\w)htt?(?:ps?:?\/?)?/,
  // The model's own tags and references: "<|end", "<thin", "【5†sour", or one between the invisible characters \ue200
  // and \ue201.
  /<\|[a-z_]*\|?|^<(?:[tfrs][a-z_]*)?|【(?:\d[^】]{0,80})?|\ue200[^\ue201]{0,200}/,
];
const INCOMPLETE = new RegExp(`(?:${INCOMPLETE_PATTERNS.map(({ source }) => source).join('|')})$`);

/** No URL is longer. */
const MAX_URL_LENGTH = 4000;

/**
 * Removes an incomplete marker or URL from the end of a growing text. Only markers with thoughts can have several
 * lines, so others are only searched for in the last line.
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
