/** Matches a quoted value and the "=" before it. Models escape quotes within the value, or use curly ones around it. */
const QUOTED = String.raw`=\s*(?:"(?:\\"|[^"\n])*"|'[^'\n]*'|“[^”\n]*”)`;

/**
 * Matches the attributes of a tag, up to its closing bracket. A quoted title can contain brackets, as in "Letter –
 * [Your Name]". `outsideQuotes` matches one character outside quotes.
 */
export const attributesOf = (outsideQuotes: string) => `(?:${QUOTED}|(?!${QUOTED})${outsideQuotes})*`;

/** Matches a reply's tag that opens a document in the canvas. The group contains the attributes. */
export const CANVAS_OPEN_TAG = new RegExp(
  String.raw`\[CANVAS_OPEN(?!\w)(${attributesOf(String.raw`[^\]]`)})\]`,
  'gi',
);
