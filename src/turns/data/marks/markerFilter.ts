import { createJsonReader, findMarkerHead, isJsonOpener, type Reader } from './markerScanner';

/**
 * Returns a function that removes markers such as `[PLAN:{…}]` from a text that arrives in pieces. The pieces "A[PL"
 * and "AN:{}]B" become "A" and "B".
 */
export function createMarkerFilter(names: readonly string[]): (piece: string) => string {
  /** The end of the last piece, if a marker may begin there. */
  let heldBack = '';
  /** Continues to read the marker in which the last piece ended. */
  let readMarker: Reader | null = null;

  return (piece) => {
    const text = heldBack + piece;
    heldBack = '';
    let shown = '';
    let position = 0;

    for (;;) {
      if (readMarker) {
        const end = readMarker(text, position);
        // The rest of the text belongs to the marker.
        if (end === null) return shown;
        position = end;
        readMarker = null;
      }
      const head = findMarkerHead(text, position, names);
      // The payload's first character, which decides how to read it, may arrive with the next piece.
      if (!head || head.payloadStart === text.length) break;
      shown += text.slice(position, head.start);
      position = head.payloadStart;
      readMarker = createPayloadReader(text[position]);
    }

    const lastBracketIndex = text.lastIndexOf('[');
    const possibleMarker = lastBracketIndex < position ? '' : text.slice(lastBracketIndex);
    // For example, the text ends with "[PL".
    if (possibleMarker && names.some((name) => `[${name}:`.startsWith(possibleMarker)))
      heldBack = possibleMarker;
    return shown + text.slice(position, text.length - heldBack.length);
  };
}

function createPayloadReader(first?: string): Reader {
  if (!isJsonOpener(first)) {
    return (text, from) => {
      const bracket = text.indexOf(']', from);
      return bracket === -1 ? null : bracket + 1;
    };
  }
  const readValue = createJsonReader(first);
  /** Whether the JSON has ended. The marker's "]" may still follow. */
  let isValueRead = false;
  return (text, from) => {
    const end = isValueRead ? from : readValue(text, from);
    isValueRead = end !== null;
    if (end === null || end === text.length) return null;
    return text[end] === ']' ? end + 1 : end;
  };
}
