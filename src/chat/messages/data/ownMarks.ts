import { type FencedCode, findFencedCode } from '@/markdown/data/fencedCode';
import { findJsonValueEnd } from '@/turns/data/marks/markerScanner';
import type { ChatMessage } from './chatMessage';
import { withFencesApart } from './content/withFencesApart';
import { textsOfPastedFiles } from './pastedTexts';

/**
 * The marks by which a reply makes the app do something. Whoever is quoted in a reply can write the same, so it counts
 * who writes them: the planner, which writes one in a turn that plans; or the assistant, whose edits of a document may
 * stand in fenced code. In a quotation each is text.
 */
const MARK = /\[(PLAN(?:_INTERVIEW)?(?=:{)|CANVAS_(?:OPEN|REWRITE|PATCH|UPDATE|DOC_UPDATE)(?!\w))/gi;
const holdsMark = (text: string) => text.search(MARK) >= 0;

/** In a mark that is to be read, and not obeyed. Nobody sees it. */
const WORD_JOINER = '\u2060';

const read = new WeakMap<ChatMessage, ChatMessage>();

/** A message as the app may act on it: marks that somebody else wrote are text like any other. */
export function withOwnMarks(message: ChatMessage, messages: readonly ChatMessage[]): ChatMessage {
  const content = keepOwnMarks(message.content, message, messages);
  if (content === message.content) return message;
  const before = read.get(message);
  const own = before?.content === content ? before : { ...message, content };
  read.set(message, own);
  return own;
}

/** For a text of the reply that isn't quite the one it shows. */
export function keepOwnMarks(
  text: string,
  { id, role, plans, isAgentMessage }: ChatMessage,
  messages: readonly ChatMessage[],
): string {
  if (role !== 'assistant' || !holdsMark(text)) return text;
  const reply = withFencesApart(text);
  const isInCode = createCodeFinder(findFencedCode(reply));
  const place = messages.findIndex((message) => message.id === id);
  const before = messages.slice(0, place < 0 ? undefined : place);
  const sent = [...textsOfPastedFiles(), ...before].flatMap(lettersOfUser);

  let mayPlan = plans ?? !isAgentMessage;
  let planEnd = 0;
  let documentEnd = 0;
  let kept = '';
  let position = 0;
  const marks = [...reply.matchAll(MARK)];
  for (const [number, { 1: found = '', index }] of marks.entries()) {
    const name = found.toUpperCase();
    const isPlanner = name.startsWith('PLAN');
    const isEdit = !isPlanner && name !== 'CANVAS_OPEN';
    // A plan or a document may tell of marks, and stays as it was written.
    if (index < planEnd || (!isPlanner && index < documentEnd)) continue;
    const isOwn =
      (!isPlanner || (mayPlan && index >= documentEnd)) &&
      (isEdit || !isInCode(index)) &&
      !isQuoted(reply, index) &&
      !isRepeated(reply.slice(index, marks[number + 1]?.index), name, sent);
    if (!isOwn) {
      kept += reply.slice(position, index + 1) + WORD_JOINER;
      position = index + 1;
    } else if (isPlanner) {
      mayPlan = false;
      planEnd = endOf(reply, index, name) ?? reply.length;
    } else {
      documentEnd = endOf(reply, index, name) ?? reply.length;
    }
  }
  return position === 0 ? text : kept + reply.slice(position);
}

/** Of all that the mark at this place holds. */
function endOf(text: string, start: number, name: string) {
  if (name.startsWith('PLAN')) return findJsonValueEnd(text, start + name.length + 2);
  const end = text.indexOf(`[/${name}`, start);
  return end < 0 ? null : end;
}

/** Asked from the beginning of the text to its end. */
function createCodeFinder(code: FencedCode[]) {
  let next = 0;
  return (position: number) => {
    while ((code[next]?.end ?? Infinity) <= position) next++;
    return (code[next]?.start ?? Infinity) <= position;
  };
}

const QUOTATION = /^[ \t]*>|(?:^|[\s(])["“„«][^"”“»]*$/;

/** Behind the beginning of a quotation, or of code, in the same line. */
function isQuoted(text: string, position: number) {
  const before = text.slice(Math.max(position - 1000, 0), position);
  const line = before.slice(before.lastIndexOf('\n') + 1);
  return QUOTATION.test(line) || line.split('`').length % 2 === 0;
}

/** How many characters tell whether a mark that has no end is one that the user has sent. */
const PROBE = 200;

/** Letters and digits survive it when a text is quoted, escaped or wrapped anew. */
const lettersOf = (text: string) => text.replace(/\\[nt]/g, '').replace(/[^\p{L}\p{N}]+/gu, '');

/** An old reply, sent along to be changed, comes back under its old title: a mark is known by all that it holds. */
function isRepeated(mark: string, name: string, sent: string[]) {
  if (sent.length === 0) return false;
  const sign = lettersOf(mark.slice(0, endOf(mark, 0, name) ?? PROBE));
  return sent.some((letters) => letters.includes(sign));
}

const known = new WeakMap<ChatMessage, string[]>();

/** What the app tells the assistant of an open document names the marks, too. The document itself follows in a fence. */
const APP_RULES = /\[CANVAS_CONTEXT\s[\s\S]*?\n(?=`{3})/;

/** Of a message in which the user has sent a mark along. */
function lettersOfUser(message: ChatMessage) {
  if (message.role !== 'user') return [];
  let letters = known.get(message);
  if (!letters) {
    const content = message.content.replace(APP_RULES, '');
    letters = holdsMark(content) ? [lettersOf(content)] : [];
    known.set(message, letters);
  }
  return letters;
}
