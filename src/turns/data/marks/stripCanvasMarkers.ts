import { findFencedCode } from '@/markdown/data/fencedCode';
import { CANVAS_OPEN_TAG } from './canvasOpenTag';

const EDIT_MARKERS = ['CANVAS_DOC_UPDATE', 'CANVAS_PATCH', 'CANVAS_UPDATE', 'CANVAS_REWRITE'];

/**
 * Removes the markers with which the assistant and the app exchange a document and its edits, such as
 * `[CANVAS_PATCH]…[/CANVAS_PATCH]`. Searches only up to the last "]", as many incomplete markers would take quadratic
 * time.
 */
export function stripCanvasMarkers(text: string): string {
  if (!/\[\/?CANVAS_/i.test(text)) return text;
  // The context comes first, because its instructions for the assistant mention the other markers.
  let rest = removeFencedEdits(removeContext(text));
  for (const name of EDIT_MARKERS) rest = removeEdits(rest, name);

  // Also removes markers without a closing tag, such as "[CANVAS_PATCH:…]".
  const end = rest.lastIndexOf(']') + 1;
  const cleaned = rest
    .slice(0, end)
    .replace(/\[CANVAS_(?:CONTEXT|REWRITE|PATCH|DOC_UPDATE|UPDATE):[^\]]*\]/g, '');
  return stripCanvasOpenTags(cleaned + rest.slice(end));
}

/** Removes only the tags. The document between them stays. */
function stripCanvasOpenTags(text: string) {
  const end = text.lastIndexOf(']') + 1;
  const cleaned = text
    .slice(0, end)
    .replace(CANVAS_OPEN_TAG, '')
    .replace(/\[\/CANVAS_OPEN\s*\]/gi, '');
  return cleaned + text.slice(end);
}

/** Matches "[CANVAS_PATCH]" and "[CANVAS_PATCH file=…]". */
const openingOf = (name: string) => new RegExp(`\\[${name}(?:\\s[^\\]]*)?\\]`, 'g');

/**
 * Removes the open document, which the app adds to the user's message. It ends at the last closing marker, as the
 * document can contain any marker.
 */
export function removeContext(text: string) {
  const closing = '[/CANVAS_CONTEXT]';
  const end = text.lastIndexOf(closing);
  const start = openingOf('CANVAS_CONTEXT').exec(text.slice(0, Math.max(end, 0)))?.index;
  return start === undefined ? text : text.slice(0, start) + text.slice(end + closing.length);
}

// Matches the beginning of a fenced edit: "```diff" and "[CANVAS_PATCH]".
const FENCED_EDIT = /^[^\n]*\n\s*\[CANVAS_(?:DOC_UPDATE|PATCH|UPDATE|(REWRITE))(?:\s[^\]]*)?\]\n?/;

/**
 * Removes edits in fenced code, and the fence. A CANVAS_REWRITE contains a whole text, which the reply may quote. So it
 * only loses its markers.
 */
function removeFencedEdits(text: string) {
  let result = '';
  let position = 0;
  for (const { start, end } of findFencedCode(text)) {
    const code = text.slice(start, end);
    const edit = FENCED_EDIT.exec(code);
    if (!edit) continue;
    const isRewrite = edit[1] !== undefined;
    const openingFence = code.slice(0, code.indexOf('\n') + 1);
    const newText = code.slice(edit[0].length).replace(/\n?\[\/CANVAS_REWRITE\]/, '');
    result += text.slice(position, start) + (isRewrite ? openingFence + newText : '');
    position = end;
  }
  return result + text.slice(position);
}

/** An edit that is still arriving has no end yet, so everything after its beginning is removed. */
function removeEdits(text: string, name: string) {
  const upToLastBracket = text.slice(0, text.lastIndexOf(']') + 1);
  const opening = openingOf(name);
  const closing = `[/${name}]`;
  let result = '';
  let position = 0;
  for (let tag = opening.exec(upToLastBracket); tag; tag = opening.exec(upToLastBracket)) {
    const end = text.indexOf(closing, opening.lastIndex);
    result += text.slice(position, tag.index);
    position = end === -1 ? text.length : end + closing.length;
    opening.lastIndex = position;
  }
  return result + text.slice(position);
}
