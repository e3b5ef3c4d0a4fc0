import { asRecord, asText, lookUp } from '@/services/parse';
import { parseMarkdownDocument, resolveBlockTarget } from './markdownBlocks';

export type DocumentOperationsResult = {
  markdown: string;
  appliedCount: number;
  alreadyAppliedCount: number;
  failedTargets: string[];
};

/**
 * A document, cut around one block. `gap` is the white space at the end of the block, and `added` what earlier
 * operations have inserted after it.
 */
type Cut = { before: string; block: string; gap: string; added: string; after: string };

/** Whether a text ends with these words: "a bobcat" doesn't end with "cat". */
const endsWithWords = (text: string, content: string) =>
  text.endsWith(content) && !text.charAt(text.length - content.length - 1).trim();

const startsWithWords = (text: string, content: string) =>
  text.startsWith(content) && !text.charAt(content.length).trim();

/**
 * Returns the line breaks that are missing for a blank line next to the new text. `near` and `far` are its neighbour's
 * nearest characters.
 */
const missingLineBreaks = (near?: string, far?: string) =>
  near !== '\n' ? '\n\n' : far !== '\n' ? '\n' : '';

/** Each returns the parts that it changes, or none if it was applied before. */
const OPERATIONS: Record<string, (cut: Cut, content: string) => Partial<Cut>> = {
  replace_block: (_, content) => ({ block: content }),
  append_to_block: ({ block }, content) =>
    endsWithWords(block, content) ? {} : { block: `${block}\n${content}` },
  delete_block: () => ({ block: '', gap: '' }),
  insert_before_block({ before }, content) {
    if (endsWithWords(before.trimEnd(), content)) return {};
    return { before: `${before}${before.endsWith('\n') ? '' : '\n'}${content}\n\n` };
  },
  insert_after_block({ gap, added, after }, content) {
    if (endsWithWords(added, content)) return {};
    if (startsWithWords(after.trimStart(), content)) {
      const end = after.indexOf(content) + content.length;
      return { added: added + after.slice(0, end), after: after.slice(end) };
    }
    const above = gap + added;
    return {
      added: added + missingLineBreaks(above.at(-1), above.at(-2)) + content,
      after: missingLineBreaks(after[0], after[1]) + after,
    };
  },
};

/**
 * Applies operations such as {"type":"replace_block","target":"block_1qsr3l5","content":"New"}. Targets are ids or
 * anchors of the original document, even if the block has changed since.
 */
export function applyDocumentOperations(markdown: string, operations: unknown[]): DocumentOperationsResult {
  const { blocks } = parseMarkdownDocument(markdown);
  const result = { appliedCount: 0, alreadyAppliedCount: 0, failedTargets: [] as string[] };
  /** The length of `added` for each block, so that several texts after the same block keep their order. */
  const addedLengths = new Map<object, number>();
  let text = markdown;

  for (const operation of operations.map(asRecord)) {
    const [type, target] = [asText(operation.type) ?? '', asText(operation.target) ?? ''];
    const content = asText(operation.content)?.trim() ?? '';
    const apply = lookUp(OPERATIONS, type);
    const block = resolveBlockTarget(target, blocks);
    const isDeleted = block?.startOffset === block?.endOffset;
    if (!apply || !block || (type !== 'delete_block' && (!content || isDeleted))) {
      result.failedTargets.push(target);
      continue;
    }

    const cut = cutAround(text, block.startOffset, block.endOffset, addedLengths.get(block));
    const next = { ...cut, ...apply(cut, content) };
    const changed = next.before + next.block + next.gap + next.added + next.after;
    result[changed === text ? 'alreadyAppliedCount' : 'appliedCount']++;

    // The block's new position doesn't include what was inserted before or after it.
    block.startOffset = next.before.length;
    block.endOffset = changed.length - next.after.length - next.added.length;
    addedLengths.set(block, next.added.length);
    for (const later of blocks.slice(blocks.indexOf(block) + 1)) {
      later.startOffset += changed.length - text.length;
      later.endOffset += changed.length - text.length;
    }
    text = changed;
  }
  return { ...result, markdown: result.appliedCount > 0 ? withNormalizedSpacing(text) : markdown };
}

function cutAround(text: string, start: number, end: number, addedLength = 0): Cut {
  const block = text.slice(start, end).trimEnd();
  return {
    before: text.slice(0, start),
    block,
    gap: text.slice(start + block.length, end),
    added: text.slice(end, end + addedLength),
    after: text.slice(end + addedLength),
  };
}

const withNormalizedSpacing = (text: string) => text.replace(/\n{3,}/g, '\n\n').replace(/^\n+|\n+$/g, '');
