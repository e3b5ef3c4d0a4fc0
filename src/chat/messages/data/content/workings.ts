import { changeProse, findFencedCode } from '@/markdown/data/fencedCode';
import { NARRATION_END } from '../chatMessage';

/** What a model writes for itself, when it gets into its answer: thoughts, and calls of tools. */
export type Working = { start: number; end: number; thought: string; isOpen: boolean; isLoneEnd?: true };

const OPENING =
  /^[ \t]*<(think(?:ing)?|thoughts?|reasoning|scratchpad|function_(?:calls?|results?)|tool_(?:calls?|code|results?|responses?|outputs?))>/gim;

/** Some services swallow the opening tag. */
const LONE_END = /^[ \t]*<\/think(?:ing)?>\s*/im;

export function findWorkings(text: string): Working[] {
  if (!/<\/?(?:th|reas|scratch|func|tool)/i.test(text)) return [];
  const code = findFencedCode(text);
  const isInCode = (at: number) => code.some(({ start, end }) => start < at && at < end);
  const found: Working[] = [];
  for (const { 0: tag, 1: name = '', index: start } of text.matchAll(OPENING)) {
    if (start < (found.at(-1)?.end ?? 0) || isInCode(start)) continue;
    const closing = new RegExp(`</${name}>\\s*`, 'gi');
    closing.lastIndex = start + tag.length;
    const close = closing.exec(text);
    const written = text.slice(start + tag.length, close?.index);
    const thought = /^(?:func|tool)/i.test(name) ? '' : written;
    found.push({ start, end: close ? closing.lastIndex : text.length, thought, isOpen: !close });
    if (!close) return found;
  }
  const end = LONE_END.exec(text);
  if (end && !isInCode(end.index) && end.index < (found[0]?.start ?? text.length)) {
    const thought = text.slice(0, end.index);
    found.unshift({ start: 0, end: end.index + end[0].length, thought, isOpen: false, isLoneEnd: true });
  }
  return found;
}

/** The signs with which models end what they write. */
const SIGN_OF_END = /(?<!`)(?:<\|[a-z_]{2,30}\|>|<end_of_turn>)(?!`)|<\/s>\s*$(?<!<s>[^\n]*<\/s>\s*)/g;

/** One that never ended holds the answer too, or there would be none. */
export function takeWorkings(text: string, note: (thought: string) => void, isStreaming: boolean): string {
  let rest = '';
  let position = 0;
  for (const { start, end, thought, isOpen } of findWorkings(text)) {
    rest += text.slice(position, start);
    position = isOpen && !isStreaming ? text.indexOf('>', start) + 1 : end;
    if (thought.trim() && position === end) note(thought);
  }
  return rest + text.slice(position);
}

/**
 * What a reply tells its reader: not what an agent told of its work before. A document that it announces stays as it
 * is, and thoughts announce none.
 */
export function answerOf(content: string): string {
  const reply = content.split(NARRATION_END).at(-1) ?? '';
  const thoughts = findWorkings(reply).filter(({ isOpen, isLoneEnd }) => !isOpen && !isLoneEnd);
  const isThought = (at: number) => thoughts.some(({ start, end }) => start <= at && at < end);
  const tags = [...reply.matchAll(/\[CANVAS_OPEN/gi)];
  const end = tags.find(({ index }) => !isThought(index))?.index ?? reply.length;
  const said = takeWorkings(reply.slice(0, end), () => {}, false);
  return changeProse(said, withoutSignsOfEnd) + reply.slice(end);
}

export const withoutSignsOfEnd = (prose: string) =>
  /<\||<end_|<\/s/.test(prose) ? prose.replace(SIGN_OF_END, '') : prose;
