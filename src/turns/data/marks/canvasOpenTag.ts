/** Models escape the quotes within, or set curly ones around. */
const QUOTED = String.raw`=\s*(?:"(?:\\"|[^"\n])*"|'[^'\n]*'|“[^”\n]*”)`;

/** The attributes of a tag, up to its bracket. A quoted title may hold others: "Letter – [Your Name]". */
export const attributesOf = (anythingElse: string) => `(?:${QUOTED}|(?!${QUOTED})${anythingElse})*`;

/** The tag by which a reply opens a document in the canvas, with its attributes as its one group. */
export const CANVAS_OPEN_TAG = new RegExp(
  String.raw`\[CANVAS_OPEN(?!\w)(${attributesOf(String.raw`[^\]]`)})\]`,
  'gi',
);
