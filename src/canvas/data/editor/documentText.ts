import { preprocessMath } from '@/markdown/data/math/math';

// The keys are what follows a backslash in the text. "\r\n" is one line break.
const ESCAPES: Record<string, string> = { 'r\\n': '\n', n: '\n', r: '\r', t: '\t', '"': '"', '\\': '\\' };

/** Repairs a document in which most line breaks are a literal "\n". Only for display, not for the editor. */
export function unescapeMarkdownIfStringified(text: string): string {
  const lacksBreaks = (part: string) => {
    const escapedBreaks = part.split('\\n').length - 1;
    return escapedBreaks >= 3 && escapedBreaks >= 2 * (part.split('\n').length - 1);
  };
  // A formula may contain "\neg".
  if (!lacksBreaks(text) || !lacksBreaks(preprocessMath(text, false).processedContent)) return text;
  return text.replace(/\\(r\\n|[nrt"\\])/g, (_, escaped: string) => ESCAPES[escaped] ?? escaped);
}

/** The app's fonts lack Arabic, Devanagari, Bengali, Japanese and Chinese characters. */
export const hasComplexScript = (text: string) =>
  /[\u0600-\u06ff\u0900-\u09ff\u3040-\u30ff\u3400-\u9fff]/.test(text);

/** Replaces embedded pictures by names, as in "![Cat](picture:0)", because very long text is slow to render. */
export function extractPictures(markdown: string) {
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

/** From this length on, rendering takes a noticeable moment on a cheap phone. */
const LONG_DOCUMENT = 10_000;
const PART_LENGTH = 5000;

export type DocumentPart = { text: string; startLine: number };

/**
 * Returns the part of a long document to render first: about 5,000 characters from the block at `line` on, and near the
 * beginning also everything above.
 */
export function partFrom(line: number, text: string): DocumentPart {
  const whole = { text, startLine: 0 };
  if (text.length < LONG_DOCUMENT) return whole;
  const blockStarts = [{ line: 0, offset: 0 }];
  let [offset, isInCode, isAfterBlank] = [0, false, false];
  for (const [index, content] of text.split('\n').entries()) {
    // An indented line may belong to the list above it.
    if (isAfterBlank && !isInCode && /^\S/.test(content)) blockStarts.push({ line: index, offset });
    if (/^\s*(?:```|~~~)/.test(content)) isInCode = !isInCode;
    isAfterBlank = content.trim() === '';
    offset += content.length + 1;
  }
  // Near the end of the document, an earlier block makes the part long enough.
  const blockAtLine = blockStarts.findLast(
    (blockStart) => blockStart.line <= line && blockStart.offset < text.length - PART_LENGTH,
  );
  const first = blockAtLine && blockAtLine.offset > PART_LENGTH ? blockAtLine : { line: 0, offset: 0 };
  const end = blockStarts.find(({ offset: at }) => at >= (blockAtLine?.offset ?? 0) + PART_LENGTH)?.offset;
  return { text: text.slice(first.offset, end), startLine: first.line };
}

/** Turns "a.example" into "https://a.example", and "ann@a.example" into "mailto:ann@a.example". */
export function linkTarget(typed: string) {
  if (/^(?:\w+:\/\/|mailto:|tel:)/i.test(typed)) return typed;
  const isMailAddress = /^[^\s/@]+@[^\s/@]+$/.test(typed);
  return `${isMailAddress ? 'mailto:' : 'https://'}${typed}`;
}
