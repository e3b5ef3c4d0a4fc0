/** Matches a quoted value. Models escape the quotes within it, or put curly quotes around it. */
const QUOTED = String.raw`=\s*(?:"(?:\\"|[^"\n])*"|'[^'\n]*'|“[^”\n]*”)`;

/**
 * Matches the attributes of a tag, up to its closing bracket. A quoted title can contain brackets as well: "Letter –
 * [Your Name]".
 */
export const attributesOf = (anythingElse: string) => `(?:${QUOTED}|(?!${QUOTED})${anythingElse})*`;

/** Matches the tag with which a reply opens a document in the canvas. Its only group contains the attributes. */
export const CANVAS_OPEN_TAG = new RegExp(
  String.raw`\[CANVAS_OPEN(?!\w)(${attributesOf(String.raw`[^\]]`)})\]`,
  'gi',
);
