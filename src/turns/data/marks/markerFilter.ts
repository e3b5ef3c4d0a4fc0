import { createJsonReader, findMarkerHead, isJsonOpener, type Reader } from './markerScanner';

/**
 * For a text that arrives in pieces: takes the markers of these names out, and gives what can be shown
 * of each piece. The beginning of a marker waits until its end has come. However small the pieces are,
 * the time grows with the text.
 */
export function createMarkerFilter(names: readonly string[]): (piece: string) => string {
  /** May turn out to begin a marker. */
  let held = '';
  /** Reads on in the marker in which the last piece ended. */
  let readMarker: Reader | null = null;

  return (piece) => {
    const text = held + piece;
    held = '';
    let shown = '';
    let position = 0;

    for (;;) {
      if (readMarker) {
        const end = readMarker(text, position);
        if (end === null) return shown;
        position = end;
        readMarker = null;
      }
      const head = findMarkerHead(text, position, names);
      if (!head || head.payloadStart === text.length) break;
      shown += text.slice(position, head.start);
      position = head.payloadStart;
      readMarker = createPayloadReader(text[position]);
    }

    const lastBracket = text.lastIndexOf('[');
    const end = lastBracket < position ? '' : text.slice(lastBracket);
    if (end && names.some((name) => `[${name}:`.startsWith(end))) held = end;
    return shown + text.slice(position, text.length - held.length);
  };
}

/** Reads a payload with the bracket behind it. */
function createPayloadReader(first?: string): Reader {
  if (!isJsonOpener(first)) {
    return (text, from) => {
      const bracket = text.indexOf(']', from);
      return bracket === -1 ? null : bracket + 1;
    };
  }
  const readValue = createJsonReader(first);
  let isValueRead = false;
  return (text, from) => {
    const end = isValueRead ? from : readValue(text, from);
    isValueRead = end !== null;
    if (end === null || end === text.length) return null;
    return text[end] === ']' ? end + 1 : end;
  };
}
