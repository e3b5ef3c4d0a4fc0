/**
 * The service adds data to the text of a reply as markers: `[NAME:payload]`. A payload that begins with "{" or "[" is a
 * JSON value. Any other payload, and JSON without an end, ends at the first "]".
 */
export type Marker = { name: string; payload: string; start: number; end: number };

/** Finds the markers in a complete text. A marker without an end counts as text. */
export function findMarkers(text: string, names: readonly string[]): Marker[] {
  const markers: Marker[] = [];
  const lastClosingBracket = text.lastIndexOf(']');
  let endlessValues: Set<number> | undefined;
  let position = 0;

  for (;;) {
    const head = findMarkerHead(text, position, names);
    if (!head) return markers;
    const { name, start, payloadStart } = head;
    position = payloadStart;

    let payloadEnd = endlessValues?.has(payloadStart) ? null : findJsonValueEnd(text, payloadStart);
    if (payloadEnd === null) {
      if (isJsonOpener(text[payloadStart])) endlessValues ??= findEndlessValues(text, payloadStart);
      // Without a "]", this isn't a marker. The search continues after its name.
      if (payloadStart > lastClosingBracket) continue;
      payloadEnd = text.indexOf(']', payloadStart);
    }
    // After complete JSON, the "]" may be missing.
    position = text[payloadEnd] === ']' ? payloadEnd + 1 : payloadEnd;
    markers.push({ name, payload: text.slice(payloadStart, payloadEnd), start, end: position });
  }
}

export function stripMarkers(text: string, names: readonly string[]): string {
  let stripped = '';
  let position = 0;
  for (const { start, end } of findMarkers(text, names)) {
    stripped += text.slice(position, start);
    position = end;
  }
  return stripped + text.slice(position);
}

/** Finds the next marker's beginning, even if the marker is incomplete. */
export function findMarkerHead(text: string, from: number, names: readonly string[]) {
  // Matches "[PLAN:", for example.
  const heads = /\[([A-Z\d_]{1,29}):/g;
  heads.lastIndex = from;
  for (let head = heads.exec(text); head; head = heads.exec(text)) {
    const name = head[1] ?? '';
    if (names.includes(name)) return { name, start: head.index, payloadStart: heads.lastIndex };
  }
  return null;
}

type JsonOpener = '{' | '[';

export const isJsonOpener = (character?: string): character is JsonOpener =>
  character === '{' || character === '[';

const closerOf = (opener: JsonOpener) => (opener === '{' ? '}' : ']');

/**
 * Returns the position after the JSON object or list that begins at `start`, or null if there is none or it has no end.
 */
export function findJsonValueEnd(text: string, start: number): number | null {
  const opener = text[start];
  return isJsonOpener(opener) ? createJsonReader(opener)(text, start) : null;
}

/**
 * Finds the end of something, such as a JSON value, in a text that may arrive in pieces. Returns the position after it,
 * or null if the next piece is needed too.
 */
export type Reader = (text: string, from: number) => number | null;

/** Counts only brackets of the same type as the opening one. In valid JSON, the others are balanced. */
export function createJsonReader(opener: JsonOpener): Reader {
  const closer = closerOf(opener);
  let depth = 0;
  let isInString = false;
  let isEscaped = false;

  return (text, from) => {
    for (let position = from; position < text.length; position++) {
      const character = text[position];
      if (isEscaped) isEscaped = false;
      else if (character === '"') isInString = !isInString;
      else if (isInString) isEscaped = character === '\\';
      else if (character === opener) depth++;
      else if (character === closer && --depth === 0) return position + 1;
    }
    return null;
  };
}

/**
 * Finds the payloads whose JSON never ends, such as `{"a":1` in `[PLAN:{"a":1`. Reads the text backwards, as following
 * each payload would take quadratic time.
 */
function findEndlessValues(text: string, from: number): Set<number> {
  const endless = new Set<number>();
  for (const opener of ['{', '['] as const) {
    const closer = closerOf(opener);
    // How many closing brackets follow without an opening one. Read backwards, the text doesn't tell whether this is in
    // a string. So there is a count for each case: outside, inside, and after a backslash inside.
    let ifOutside = 0;
    let ifInside = 0;
    let ifEscaped = 0;
    for (let position = text.length - 1; position >= from; position--) {
      const character = text[position];
      const ifInsideAfterThis = ifInside;
      if (character === '"') [ifOutside, ifInside] = [ifInside, ifOutside];
      else if (character === '\\') ifInside = ifEscaped;
      else if (character === closer) ifOutside++;
      else if (character === opener && ifOutside > 0) ifOutside--;
      // No bracket closes this value. A payload always follows a ":".
      else if (character === opener && text[position - 1] === ':') endless.add(position);
      // After a backslash, this character doesn't count.
      ifEscaped = ifInsideAfterThis;
    }
  }
  return endless;
}
