import { digest } from '@/services/textDigest';

// A reply contains its edits between markers, such as "[CANVAS_PATCH]" and "[/CANVAS_PATCH]": operations on blocks
// (DOC_UPDATE), a patch, SEARCH and REPLACE (UPDATE), or a whole new text (REWRITE).

const EDIT_NAMES = ['CANVAS_DOC_UPDATE', 'CANVAS_PATCH', 'CANVAS_UPDATE', 'CANVAS_REWRITE'] as const;

type EditName = (typeof EDIT_NAMES)[number];

/** No marker can follow the last "]", but looking for one could take quadratic time. */
export const upToLastBracket = (text: string) => text.slice(0, text.lastIndexOf(']') + 1);

export const hasCanvasUpdate = (text: string) =>
  /\[CANVAS_(?:DOC_UPDATE|PATCH|UPDATE|REWRITE)(?:\s[^\]]*)?\]/.test(upToLastBracket(text));

export function extractSummary(reply: string): string {
  return /\[CANVAS_SUMMARY:([^\]]*)\]/.exec(upToLastBracket(reply))?.[1]?.trim() ?? '';
}

/** Leaves out the prose, which may differ in the reply's stored copy. */
export const digestOfEdits = (reply: string) =>
  digest(EDIT_NAMES.flatMap((name) => findEditBlocks(reply, name).map(({ body }) => body.trim())).join('\n'));

type EditBlock = { start: number; body: string; isClosed: boolean };

const NEXT_BLOCK = /\[CANVAS_(?:CONTEXT|REWRITE|DOC_UPDATE|UPDATE|PATCH)(?!\w)/;

/** Without a closing tag, a block extends to the end of the reply, or to the next block if it is a document update. */
export function findEditBlocks(reply: string, name: EditName): EditBlock[] {
  const searched = upToLastBracket(reply);
  const opening = new RegExp(`\\[${name}(?:\\s[^\\]]*)?\\]`, 'g');
  const closing = `[/${name}]`;
  const blocks = [];
  for (let tag = opening.exec(searched); tag; tag = opening.exec(searched)) {
    const rest = reply.slice(opening.lastIndex);
    const close = rest.indexOf(closing);
    const end = close < 0 && name === 'CANVAS_DOC_UPDATE' ? rest.search(NEXT_BLOCK) : close;
    const body = end < 0 ? rest : rest.slice(0, end);
    blocks.push({ start: tag.index, body, isClosed: close >= 0 });
    opening.lastIndex += body.length;
  }
  return blocks;
}
