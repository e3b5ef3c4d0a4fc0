import { isRecord } from '@/services/parse';
import { readMarkerPayload } from '@/turns/data/marks/markerPayload';
import { isJsonOpener } from '@/turns/data/marks/markerScanner';
import { RUN_MARKERS } from '../planMarkers';

/** The parts of a run's stream: text and markers. `[PLAN_STEP_START:{"key":"a"}]Some text[PLAN_DONE]` has three. */
export type RunRecord =
  | { type: 'text' | 'reasoning'; text: string }
  | { type: 'done' }
  | { type: (typeof RUN_MARKERS)[number]; payload: Record<string, unknown> };

const DONE = '[PLAN_DONE]';
const REASONING = '[REASONING_CHUNK_B64:';
// `RUN_MARKERS` comes first, because `readMarker` finds a marker's type by its position in this list.
const OPENINGS = [...RUN_MARKERS.map((name) => `[${name}:`), DONE, REASONING];

/**
 * Returns a function that parses a run's stream, whose pieces may be cut anywhere. Text is returned as soon as it can't
 * be the beginning of a marker.
 */
export function createRunStreamReader() {
  const withoutKeepalives = createKeepaliveFilter();
  let buffer = '';

  return (piece: string, isLast = false): RunRecord[] => {
    const records: RunRecord[] = [];
    buffer += withoutKeepalives(piece, isLast);
    for (;;) {
      const { start, opening } = findOpening(buffer, isLast);
      if (start > 0) records.push({ type: 'text', text: buffer.slice(0, start) });
      buffer = buffer.slice(start);
      const marker = opening && readMarker(buffer, opening, isLast);
      if (!marker) return records;
      if (marker.record) records.push(marker.record);
      buffer = buffer.slice(marker.end);
    }
  };
}

/** Finds the next marker. Without one, `start` is where an incomplete marker may begin, or the end of the text. */
function findOpening(text: string, isLast: boolean): { start: number; opening?: string } {
  for (let start = text.indexOf('['); start >= 0; start = text.indexOf('[', start + 1)) {
    const opening = OPENINGS.find((candidate) => text.startsWith(candidate, start));
    if (opening) return { start, opening };
    // A marker may begin here if the text ends with "[PLAN_ST", for example.
    const mayBeOpening = OPENINGS.some((candidate) =>
      candidate.startsWith(text.slice(start, start + candidate.length)),
    );
    if (mayBeOpening && !isLast) return { start };
  }
  return { start: text.length };
}

/** Returns null if the marker at the beginning of the text may be incomplete. */
function readMarker(
  text: string,
  opening: string,
  isLast: boolean,
): { end: number; record?: RunRecord } | null {
  const start = opening.length;
  if (opening === DONE) return { end: start, record: { type: 'done' } };
  if (opening === REASONING) {
    const end = text.indexOf(']', start);
    return end < 0
      ? null
      : { end: end + 1, record: { type: 'reasoning', text: decodeReasoningChunk(text.slice(start, end)) } };
  }

  if (text.length > start && !isJsonOpener(text[start])) {
    // What follows counts as text.
    console.warn('[PlanCard] Dropping malformed marker (payload is not JSON)', opening);
    return { end: start };
  }
  const payload = readMarkerPayload(text, start);
  // The JSON is incomplete, or the marker's closing bracket may be in the next piece.
  if (!payload || (!payload.hasBracket && payload.end === text.length && !isLast)) return null;
  const type = RUN_MARKERS[OPENINGS.indexOf(opening)];
  return {
    end: payload.end,
    record: type && isRecord(payload.value) ? { type, payload: payload.value } : undefined,
  };
}

/**
 * Matches the markers that only keep the connection open, such as "[KEEPALIVE]", with their own line breaks. The white
 * space after these belongs to the text, as a marker may come between two words.
 */
const KEEPALIVE = /data:\s*\[KEEPALIVE(?:\s[^\]]*)?\]\n{0,2}|\[KEEPALIVE(?:\s[^\]]*)?\]\n?/g;

/** Matches an incomplete keepalive marker at the end of a text, such as "data: [KEEP", or else the empty end. */
const INCOMPLETE_KEEPALIVE =
  /(?:data:\s*)?(?:\[KEEPALIVE(?:\s[^\]]*)?(?:\]\n?)?|\[(?:K|KE|KEE|KEEP|KEEPA|KEEPAL|KEEPALI|KEEPALIV)?)?$|(?:d|da|dat|data)$/;

function createKeepaliveFilter() {
  let pending = '';
  return (piece: string, isLast: boolean) => {
    const text = pending + piece;
    const end = isLast ? text.length : text.search(INCOMPLETE_KEEPALIVE);
    pending = text.slice(end);
    return text.slice(0, end).replace(KEEPALIVE, '');
  };
}

/**
 * Decodes UTF-8 in base64: "w7w=" → the bytes C3 BC → "%c3%bc" → "ü". Invalid UTF-8 results in one character for each
 * byte, and invalid base64 in an empty text.
 */
function decodeReasoningChunk(payload: string) {
  let bytes = '';
  try {
    bytes = atob(payload.trim());
    return decodeURIComponent(
      bytes.replace(/[^a-z ]/gi, (byte) => `%${byte.charCodeAt(0).toString(16).padStart(2, '0')}`),
    );
  } catch {
    return bytes;
  }
}
