/**
 * Matches a quoted value and the "=" before it. Models escape quotes within the value, or use curly quotes around it.
 */
const QUOTED = String.raw`=\s*(?:"(?:\\"|[^"\n])*"|'[^'\n]*'|“[^”\n]*”)`;

/**
 * Matches the attributes of a tag, up to its closing bracket. A quoted title can contain brackets, as in "Letter –
 * [Your Name]". `outsideQuotes` matches one character outside of quotes.
 */
export const attributesOf = (outsideQuotes: string) => `(?:${QUOTED}|(?!${QUOTED})${outsideQuotes})*`;

/** Matches the tag with which a reply opens a document in the canvas. Its only group contains the attributes. */
export const CANVAS_OPEN_TAG = new RegExp(
  String.raw`\[CANVAS_OPEN(?!\w)(${attributesOf(String.raw`[^\]]`)})\]`,
  'gi',
);
