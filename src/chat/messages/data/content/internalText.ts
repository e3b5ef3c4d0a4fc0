import { changeProse, findFencedCode } from '@/markdown/data/fencedCode';
import { NARRATION_END } from '../chatMessage';

/** Text that a model writes for itself but that gets into its answer: thoughts and tool calls. */
export type InternalText = {
  start: number;
  end: number;
  /** Empty for a tool call. */
  thought: string;
  /** Whether the text has no closing tag. */
  isOpen: boolean;
  /** Some services drop the opening tag. */
  lacksOpeningTag?: true;
};

/** Matches an opening tag at the beginning of a line, such as "<think>" or "<tool_call>". */
const OPENING =
  /^[ \t]*<(think(?:ing)?|thoughts?|reasoning|scratchpad|function_(?:calls?|results?)|tool_(?:calls?|code|results?|responses?|outputs?))>/gim;

const LONE_CLOSING_TAG = /^[ \t]*<\/think(?:ing)?>\s*/im;

export function findInternalText(text: string): InternalText[] {
  if (!/<\/?(?:th|reas|scratch|func|tool)/i.test(text)) return [];
  const code = findFencedCode(text);
  const isInCode = (at: number) => code.some(({ start, end }) => start < at && at < end);
  const found: InternalText[] = [];
  for (const { 0: tag, 1: name = '', index: start } of text.matchAll(OPENING)) {
    if (start < (found.at(-1)?.end ?? 0) || isInCode(start)) continue;
    const closing = new RegExp(`</${name}>\\s*`, 'gi');
    closing.lastIndex = start + tag.length;
    const closingTag = closing.exec(text);
    const content = text.slice(start + tag.length, closingTag?.index);
    const thought = /^(?:func|tool)/i.test(name) ? '' : content;
    found.push({ start, end: closingTag ? closing.lastIndex : text.length, thought, isOpen: !closingTag });
    if (!closingTag) return found;
  }
  const loneClosingTag = LONE_CLOSING_TAG.exec(text);
  if (
    loneClosingTag &&
    !isInCode(loneClosingTag.index) &&
    loneClosingTag.index < (found[0]?.start ?? text.length)
  ) {
    const thought = text.slice(0, loneClosingTag.index);
    found.unshift({
      start: 0,
      end: loneClosingTag.index + loneClosingTag[0].length,
      thought,
      isOpen: false,
      lacksOpeningTag: true,
    });
  }
  return found;
}

/** Matches a token with which models end their output, such as "<|im_end|>" or "</s>", but not "<s>old</s>". */
const END_TOKEN = /(?<!`)(?:<\|[a-z_]{2,30}\|>|<end_of_turn>)(?!`)|<\/s>\s*$(?<!<s>[^\n]*<\/s>\s*)/g;

/**
 * If a thought in a complete reply has no closing tag, the answer may follow it, so only the opening tag is removed.
 */
export function extractInternalText(
  text: string,
  onThought: (thought: string) => void,
  isStreaming: boolean,
): string {
  let rest = '';
  let position = 0;
  for (const { start, end, thought, isOpen } of findInternalText(text)) {
    rest += text.slice(position, start);
    const isRemoved = !isOpen || isStreaming;
    position = isRemoved ? end : text.indexOf('>', start) + 1;
    if (isRemoved && thought.trim()) onThought(thought);
  }
  return rest + text.slice(position);
}

/** Removes thoughts and an agent's description of its work, but only before the first document ("[CANVAS_OPEN …"). */
export const finalAnswerOf = (content: string) =>
  withoutThoughts(content.split(NARRATION_END).at(-1) ?? '', /\[CANVAS_OPEN/gi);

/** Removes thoughts before the first `documentTag` that isn't in a thought itself. */
export function withoutThoughts(reply: string, documentTag: RegExp): string {
  // A document in a thought doesn't count. Only text between two tags is certainly a thought.
  const thoughts = findInternalText(reply).filter(
    ({ isOpen, lacksOpeningTag }) => !isOpen && !lacksOpeningTag,
  );
  const isThought = (at: number) => thoughts.some(({ start, end }) => start <= at && at < end);
  const tags = [...reply.matchAll(documentTag)];
  const end = tags.find(({ index }) => !isThought(index))?.index ?? reply.length;
  const answer = extractInternalText(reply.slice(0, end), () => {}, false);
  return changeProse(answer, withoutEndTokens) + reply.slice(end);
}

export const withoutEndTokens = (prose: string) =>
  /<\||<end_|<\/s/.test(prose) ? prose.replace(END_TOKEN, '') : prose;
