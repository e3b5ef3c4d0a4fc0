import { djb2 } from '@/services/textDigest';
import { isBlank } from './lineSearch';

// Divides a document into blocks, so that an edit can name the one that it changes.

type BlockType = 'heading' | 'paragraph' | 'list' | 'table' | 'blockquote' | 'code' | 'horizontal_rule';

/**
 * The service must compute the same ids and anchors. For example, "Hello world." below "# Intro" has the id
 * "block_1qsr3l5" and the anchor "intro-paragraph-ai0q0n".
 */
export type MarkdownBlock = {
  id: string;
  type: BlockType;
  anchor: string;
  headingPath: string[];
  /** `raw` without the marks of a heading or a quote. */
  text: string;
  raw: string;
  startOffset: number;
  /** The offset after the line break of the last line. */
  endOffset: number;
};

export function parseMarkdownDocument(markdown: string): { blocks: MarkdownBlock[] } {
  const lines = markdown.split('\n');
  const blocks: MarkdownBlock[] = [];
  // The headings above, by level, for example ["Guide", "", "Install"].
  let headings: string[] = [];

  for (let index = 0, startOffset = 0; index < lines.length; ) {
    const line = lines[index] ?? '';
    const type = isBlank(line) ? null : typeAt(lines, index);
    const end = type ? BLOCK_ENDS[type](lines, index) : index + 1;
    const raw = lines.slice(index, end).join('\n');
    if (type) {
      const text = textOf(type, raw);
      if (type === 'heading') {
        const level = line.trim().search(/\s/);
        headings = [...Array.from({ length: level - 1 }, (_, above) => headings[above] ?? ''), text];
      }
      const headingPath = headings.filter(Boolean);
      const path = headingPath.join('>');
      blocks.push({
        id: `block_${djb2(`${type}|${path}|${raw.trim()}`)}`,
        anchor: `${slugify(headingPath.at(-1) ?? (text || raw))}-${type}-${djb2(`${path}|${text || raw}`)}`,
        type,
        headingPath,
        text,
        raw,
        startOffset,
        endOffset: Math.min(markdown.length, startOffset + raw.length + 1),
      });
    }
    startOffset += raw.length + 1;
    index = end;
  }
  return { blocks };
}

const FENCE = /^\s*(`{3,}|~{3,}).*$/;
const QUOTE = /^\s*>\s?/;
const LIST_ITEM = /^\s*(?:[-*+]|\d+\.)\s/;
const TABLE_RULE = /^\|?\s*:?-{3,}:?\s*(?:\|\s*:?-{3,}:?\s*)+\|?$/;

function typeAt(lines: string[], index: number): BlockType {
  const [line = '', next = ''] = [lines[index], lines[index + 1]];
  if (FENCE.test(line)) return 'code';
  if (/^#{1,6}\s+\S/.test(line.trim())) return 'heading';
  if (/^(?:-{3,}|\*{3,}|_{3,})$/.test(line.trim())) return 'horizontal_rule';
  if (line.includes('|') && TABLE_RULE.test(next.trim())) return 'table';
  if (QUOTE.test(line)) return 'blockquote';
  return LIST_ITEM.test(line) ? 'list' : 'paragraph';
}

function findBlockEnd(lines: string[], index: number, belongs: (line: string, index: number) => boolean) {
  let end = index;
  while (end < lines.length && belongs(lines[end] ?? '', end)) end++;
  return end;
}

const continuesList = (line = '') => LIST_ITEM.test(line) || /^\s{2,}\S/.test(line);

/** For each type, finds the line after a block that begins at `start`. */
const BLOCK_ENDS: Record<BlockType, (lines: string[], start: number) => number> = {
  heading: (_, start) => start + 1,
  horizontal_rule: (_, start) => start + 1,
  code(lines, start) {
    const fence = FENCE.exec(lines[start] ?? '')?.[1] ?? '';
    return Math.min(
      lines.length,
      findBlockEnd(lines, start + 1, (line) => !line.trimStart().startsWith(fence)) + 1,
    );
  },
  table: (lines, start) => findBlockEnd(lines, start + 2, (line) => line.includes('|')),
  blockquote: (lines, start) => findBlockEnd(lines, start + 1, (line) => QUOTE.test(line)),
  list: (lines, start) =>
    findBlockEnd(lines, start + 1, (line, at) => continuesList(isBlank(line) ? lines[at + 1] : line)),
  paragraph: (lines, start) =>
    findBlockEnd(lines, start + 1, (line, at) => !isBlank(line) && typeAt(lines, at) === 'paragraph'),
};

function textOf(type: BlockType, raw: string) {
  if (type === 'heading') return raw.trim().replace(/^#+\s/, '').replace(/#+$/, '').trim();
  if (type !== 'blockquote') return raw.trim();
  const lines = raw.split('\n').map((line) => line.replace(QUOTE, ''));
  return lines.join('\n').trim();
}

const slugify = (text: string) =>
  text
    .toLowerCase()
    .replace(/[`*_~[\](){}<>]/g, '')
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '')
    .slice(0, 60) || 'section';

/**
 * The hash at the end of an anchor may be wrong or missing if only one block fits. Of two identical blocks, the later
 * one counts.
 */
export function resolveBlockTarget(target: string, blocks: MarkdownBlock[]): MarkdownBlock | null {
  const exact = blocks.findLast(({ id, anchor }) => id === target || anchor === target);
  const wanted = target.trim().toLowerCase();
  if (exact || !wanted) return exact ?? null;

  const withoutHash = (anchor: string) => anchor.replace(/-[a-z0-9]+$/, '');
  const [block, other] = blocks.filter(
    ({ anchor }) => withoutHash(anchor) === withoutHash(wanted) || anchor.startsWith(`${wanted}-`),
  );
  return other ? null : (block ?? null);
}
