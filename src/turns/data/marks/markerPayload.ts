import { parseJson } from '@/services/parse';
import { findJsonValueEnd } from './markerScanner';

/**
 * Parses the JSON object or list at `start`. `value` is undefined if it is invalid. `end` is the end of the marker,
 * whose closing bracket may be missing. Returns null if there is no JSON, or if it is incomplete.
 */
export function readMarkerPayload(text: string, start: number) {
  const end = findJsonValueEnd(text, start);
  if (end === null) return null;
  const hasBracket = text[end] === ']';
  return { value: parseJson(text.slice(start, end)), end: hasBracket ? end + 1 : end, hasBracket };
}

/** Parses the payload of the first marker with this `opening`, such as "[PLAN:". */
export function readFirstPayload(text: string, opening: string) {
  const start = text.indexOf(opening);
  return start < 0 ? null : readMarkerPayload(text, start + opening.length);
}
