import { parseJson } from '@/services/parse';
import { findJsonValueEnd } from './markerScanner';

/**
 * The JSON value that begins at `start`, and the end of its marker, whose last bracket may be missing. Null while
 * the value isn't closed; one that doesn't parse is undefined.
 */
export function readMarkerPayload(text: string, start: number) {
  const end = findJsonValueEnd(text, start);
  if (end === null) return null;
  const hasBracket = text[end] === ']';
  return { value: parseJson(text.slice(start, end)), end: hasBracket ? end + 1 : end, hasBracket };
}

/** Of the first marker with this opening. Later ones are never tried. */
export function readFirstPayload(text: string, opening: string) {
  const start = text.indexOf(opening);
  return start < 0 ? null : readMarkerPayload(text, start + opening.length);
}
