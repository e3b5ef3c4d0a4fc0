import { shorten } from '@/services/shorten';
import { stripMarkers } from '@/turns/data/marks/markerScanner';
import type { VoiceTaskDeliverable } from '../voiceTask';

/** Data that a text may contain, such as `[SEARCH_QUERIES:…]`. */
const MARKERS = ['CITATIONS', 'RAG_CITATIONS', 'MEETING_CITATIONS', 'SEARCH_QUERIES', 'MEETING_SEARCH'];

export const withoutMarkers = (text: string) => stripMarkers(text, MARKERS);

export const oneLine = (text: string) => text.replace(/\s+/g, ' ').trim();

/** Returns `kept` characters in one line, and an ellipsis if there were more. */
export const clip = (text: string, kept: number) => shorten(oneLine(text), kept, '…', kept);

/** Returns at most `maxLength` characters, including the ellipsis. */
export function truncate(text: string, maxLength: number) {
  const kept = shorten(text, maxLength, '', maxLength - 1);
  return kept === text ? text : `${kept.trimEnd()}…`;
}

export const lastSegment = (path: string) => path.split('/').at(-1);

export const deliverableName = ({ title, path, kind }: VoiceTaskDeliverable) =>
  title || lastSegment(path) || kind;

/**
 * Makes a result plain enough to be said: removes code blocks, images, Markdown signs and the addresses of links. Cuts
 * a long text after a whole sentence, unless that would leave much too little.
 */
export function summarizeForSpeech(text: string, maxLength = 280) {
  const plain = oneLine(
    withoutMarkers(text)
      .replace(/```[\s\S]*?```/g, ' ')
      .replace(/!\[[^[\]]*\]\([^)]*\)/g, ' ')
      .replace(/\[([^[\]]*)\]\([^)]*\)/g, '$1')
      .replace(/[#*_>`|]/g, ' '),
  );
  const start = shorten(plain, maxLength, '');
  if (start === plain) return plain;
  const sentenceEnd = Math.max(...['. ', '! ', '? '].map((mark) => start.lastIndexOf(mark)));
  return sentenceEnd > maxLength * 0.4 ? start.slice(0, sentenceEnd + 1) : `${start.trimEnd()}…`;
}
