import { type ArtifactType, detectArtifactType, hasCodeSignals, isCodeLanguage } from './artifactType';
import { extractMarkdownFencedCodeBlocks, type FencedCodeBlock } from './fencedCodeBlocks';

export type ExtractedCode = { code: string; language: string };

/** Returns the longest fenced block. Blocks that aren't code, such as markdown, count as a single document. */
export function extractCodeFromMarkdown(text: string): ExtractedCode | null {
  const blocks = extractMarkdownFencedCodeBlocks(text);
  const prose = findDocumentParts(blocks);
  let best = { code: prose.map(({ code }) => code).join('\n\n'), language: 'markdown' };
  for (const block of blocks)
    if (block.code.length > best.code.length) best = { code: block.code, language: block.language };
  return best.code ? best : null;
}

/** In code, a comment such as "# Web server" looks like a heading. */
export function withoutCode(text: string) {
  const blocks = extractMarkdownFencedCodeBlocks(text).filter(({ language }) => isCodeLanguage(language));
  return blocks.reduceRight((rest, { start, end }) => rest.slice(0, start) + rest.slice(end), text);
}

/** Returns the content of a text that is a single fence, which may contain others. */
export function unwrapMarkdownFence(text: string): string | null {
  const [opening = '', fence = ''] = /^(`{3,})(?:markdown|md|text)?[^\S\n]*\n/i.exec(text) ?? [];
  if (!fence || !text.endsWith(fence)) return null;
  const inside = text.slice(opening.length, -fence.length);

  // Of the fences inside that could end the outer one, each second one closes a block. If that is a line such as
  // "```js", which can't close any, the outer fence has already ended.
  let isInFence = false;
  for (const [, marks = '', label] of inside.matchAll(/^[ \t]{0,3}(`{3,})[^\S\n]*(.*)$/gm)) {
    if (marks.length < fence.length) continue;
    if (isInFence && label) return null;
    isInFence = !isInFence;
  }
  return isInFence ? null : inside.trim();
}

const isLabelledDocument = ({ language }: FencedCodeBlock) => /^(?:markdown|md)$/i.test(language);

/**
 * Returns the only block that is labelled as markdown, unless it is never closed or may be an example in a longer text.
 */
export function findFencedDocument(text: string): string | null {
  const [found, other] = extractMarkdownFencedCodeBlocks(text).filter(isLabelledDocument);
  if (!found || other) return null;
  const isClosed = /(?:```|~~~)\s*$/.test(text.slice(found.start, found.end));
  if (!isClosed) return null;
  const restOfText = text.slice(0, found.start) + text.slice(found.end);
  const isExample = found.start > 0 && (HEADING.test(restOfText) || restOfText.length > found.code.length);
  return isExample ? null : found.code;
}

const HEADING = /^#{1,6}\s/m;

/** Comments, tags, assignments and calls. A sentence such as "Here is the page:" has none. */
const SIGNS_OF_SOURCE = /"""|'''|\/\*|<[a-z!/][^<>]*>|^[^\S\n]*[\w.$]+(?:\(| ?=)/im;

export const looksLikeSource = (text: string) => SIGNS_OF_SOURCE.test(text) || hasCodeSignals(text);

/** Returns a document without the fence around it or the sentence that announces it. */
export function withoutFenceAndIntro(body: string, type?: ArtifactType): string {
  const unwrapped = /^`{3,}(?:markdown|md|text)\s/i.test(body) && unwrapMarkdownFence(body);
  // A markdown document may itself contain fenced code, so that isn't taken out.
  const fenced = type === 'markdown' ? null : extractCodeFromMarkdown(body)?.code;
  if (unwrapped || !fenced) return unwrapped || body;

  // Text outside the fences may belong to the document, or only announce it.
  let outside = body;
  for (const { start, end } of extractMarkdownFencedCodeBlocks(body).reverse())
    outside = outside.slice(0, start) + outside.slice(end);
  // Plain text has the type "code", too.
  const mayBeProse = type === undefined || type === 'code';
  const belongsToDocument = mayBeProse
    ? HEADING.test(outside) || outside.trim().length > fenced.length
    : looksLikeSource(outside);
  return belongsToDocument ? body : fenced;
}

export const countFenceLines = (text: string) => text.match(/^[ \t]{0,3}(?:```|~~~)/gm)?.length ?? 0;

/** Returns a fence that is longer than those in the document, which would end it. */
export function fenceAround(document: string) {
  let length = 3;
  for (const [inner] of document.matchAll(/`{3,}/g)) length = Math.max(length, inner.length + 1);
  return '`'.repeat(length);
}

/** Returns the fenced blocks that aren't code. Plain text only counts if another block is labelled as markdown. */
export function findDocumentParts(blocks: FencedCodeBlock[]) {
  const hasDocument = blocks.some(isLabelledDocument);
  return blocks.filter(({ language, code }) => {
    if (isCodeLanguage(language)) return false;
    const type = detectArtifactType(language, code);
    return type === 'markdown' || (hasDocument && type === 'code' && !hasCodeSignals(code));
  });
}
