import { findFencedCode } from '@/markdown/data/fencedCode';
import { CANVAS_OPEN_TAG } from './canvasOpenTag';

const EDITS = ['CANVAS_DOC_UPDATE', 'CANVAS_PATCH', 'CANVAS_UPDATE', 'CANVAS_REWRITE'];

/**
 * A message's text without what the assistant and the app tell each other about an open document.
 * Every marker ends with a bracket, so nothing is looked for behind the last one: a text with endless
 * markers would take the square of its length.
 */
export function stripCanvasMarkers(text: string): string {
  if (!/\[\/?CANVAS_/i.test(text)) return text;
  // First, because its rules for the assistant name the other markers.
  let rest = changeFencedEdits(removeContext(text));
  for (const name of EDITS) rest = removeEdits(rest, name);

  const end = rest.lastIndexOf(']') + 1;
  const tags = rest
    .slice(0, end)
    .replace(/\[CANVAS_(?:CONTEXT|REWRITE|PATCH|DOC_UPDATE|UPDATE):[^\]]*\]/g, '');
  return stripCanvasOpenTags(tags + rest.slice(end));
}

/** The document between them stays. */
export function stripCanvasOpenTags(text: string) {
  const end = text.lastIndexOf(']') + 1;
  const tags = text
    .slice(0, end)
    .replace(CANVAS_OPEN_TAG, '')
    .replace(/\[\/CANVAS_OPEN\s*\]/gi, '');
  return tags + text.slice(end);
}

const openingOf = (name: string) => new RegExp(`\\[${name}(?:\\s[^\\]]*)?\\]`, 'g');

/** There is one in a message, and the document in it may hold any mark: it reaches to its last closing one. */
export function removeContext(text: string) {
  const closing = '[/CANVAS_CONTEXT]';
  const end = text.lastIndexOf(closing);
  const start = openingOf('CANVAS_CONTEXT').exec(text.slice(0, Math.max(end, 0)))?.index;
  return start === undefined ? text : text.slice(0, start) + text.slice(end + closing.length);
}

const FENCED_EDIT = /^[^\n]*\n\s*\[CANVAS_(?:DOC_UPDATE|PATCH|UPDATE|(REWRITE))(?:\s[^\]]*)?\]\n?/;

/** An edit in fenced code goes with its fence. A new text stays there to be read: it may be a letter that is quoted. */
function changeFencedEdits(text: string) {
  let kept = '';
  let position = 0;
  for (const { start, end } of findFencedCode(text)) {
    const code = text.slice(start, end);
    const edit = FENCED_EDIT.exec(code);
    if (!edit) continue;
    const newText = code.slice(edit[0].length).replace(/\n?\[\/CANVAS_REWRITE\]/, '');
    kept += text.slice(position, start) + (edit[1] ? code.slice(0, code.indexOf('\n') + 1) + newText : '');
    position = end;
  }
  return kept + text.slice(position);
}

/** An edit that is still arriving has no end yet: all of it goes. */
function removeEdits(text: string, name: string) {
  const searched = text.slice(0, text.lastIndexOf(']') + 1);
  const opening = openingOf(name);
  const closing = `[/${name}]`;
  let kept = '';
  let position = 0;
  for (let tag = opening.exec(searched); tag; tag = opening.exec(searched)) {
    const end = text.indexOf(closing, opening.lastIndex);
    kept += text.slice(position, tag.index);
    position = end === -1 ? text.length : end + closing.length;
    opening.lastIndex = position;
  }
  return kept + text.slice(position);
}
