const ESCAPES: Record<string, string> = { 'r\\n': '\n', n: '\n', r: '\r', t: '\t', '"': '"', '\\': '\\' };

/** Repairs a document that arrived as the inside of a JSON string. Only for reading: an edit keeps the text as it is. */
export function unescapeMarkdownIfStringified(text: string): string {
  const escapedBreaks = text.split('\\n').length - 1;
  if (escapedBreaks < 3 || escapedBreaks < 2 * (text.split('\n').length - 1)) return text;
  return text.replace(/\\(r\\n|[nrt"\\])/g, (_, escaped: string) => ESCAPES[escaped] ?? escaped);
}

/** Arabic, Devanagari, Bengali, kana or ideographs, which the app's own fonts don't draw. */
export const hasComplexScript = (text: string) =>
  /[\u0600-\u06ff\u0900-\u09ff\u3040-\u30ff\u3400-\u9fff]/.test(text);

/** A picture's bytes would make a short document too long to be drawn, so short names stand in for them. */
export function setPicturesAside(markdown: string) {
  const pictures = new Map<string, string>();
  const text = markdown.replace(
    /(!\[[^[\]\n]*\]\(\s*)(data:image\/[\w.+-]+;base64,[\w+/=]+)/g,
    (_, start, address) => {
      const name = `picture:${pictures.size}`;
      pictures.set(name, address);
      return start + name;
    },
  );
  return { text, pictures };
}

/** Drawing more than this takes a cheap phone a moment. */
const LONG = 10_000;
const PART = 5000;

/** It begins on the line `start` of its document. */
export type DocumentPart = { text: string; start: number };

/** Of a long document, the blocks around a line of its source. */
export function partAround(line: number, text: string): DocumentPart {
  const whole = { text, start: 0 };
  if (text.length < LONG) return whole;
  const begins = [{ line: 0, offset: 0 }];
  let [offset, isInCode, isAfterBlank] = [0, false, false];
  for (const [index, content] of text.split('\n').entries()) {
    // What is indented may belong to a list above it.
    if (isAfterBlank && !isInCode && /^\S/.test(content)) begins.push({ line: index, offset });
    if (/^\s*(?:```|~~~)/.test(content)) isInCode = !isInCode;
    isAfterBlank = content.trim() === '';
    offset += content.length + 1;
  }
  const read = begins.findLast((begin) => begin.line <= line && begin.offset < text.length - PART);
  const first = read && read.offset > PART ? read : { line: 0, offset: 0 };
  const end = begins.find(({ offset: at }) => at >= (read?.offset ?? 0) + PART)?.offset;
  return { text: text.slice(first.offset, end), start: first.line };
}

/** What the user typed as a link's target: without a scheme it is a site. */
export const linkTarget = (typed: string) => (/^\w+:\/\//.test(typed) ? typed : `https://${typed}`);
