import { type FencedCode, findFencedCode } from '@/markdown/data/fencedCode';
import { findJsonValueEnd } from '@/turns/data/marks/markerScanner';
import type { ChatMessage } from './chatMessage';
import { withFencesOnOwnLines } from './content/fencesOnOwnLines';
import { pastedFilesAsMessages } from './pastedTexts';

/**
 * A marker such as "[PLAN:{…}]" in a reply shows a plan or changes a document. But the assistant may also repeat a
 * marker from an email or a web page (prompt injection). So the app ignores quoted markers, markers that the user has
 * sent, and plans in a turn that doesn't make one. Only edits of a document may be in fenced code.
 */
const MARKER = /\[(PLAN(?:_INTERVIEW)?(?=:{)|CANVAS_(?:OPEN|REWRITE|PATCH|UPDATE|DOC_UPDATE)(?!\w))/gi;
const hasMarker = (text: string) => text.search(MARKER) >= 0;

/** This invisible character disables a marker: "[PLAN:" becomes "[\u2060PLAN:". */
const WORD_JOINER = '\u2060';

const cachedMessages = new WeakMap<ChatMessage, ChatMessage>();

export function disableUntrustedMarkers(message: ChatMessage, messages: readonly ChatMessage[]): ChatMessage {
  const content = disableUntrustedMarkersIn(message.content, message, messages);
  if (content === message.content) return message;
  const before = cachedMessages.get(message);
  const changed = before?.content === content ? before : { ...message, content };
  cachedMessages.set(message, changed);
  return changed;
}

/** Like `disableUntrustedMarkers`, for a text instead of a message. */
export function disableUntrustedMarkersIn(
  text: string,
  { id, role, makesPlan, isAgentMessage }: ChatMessage,
  messages: readonly ChatMessage[],
): string {
  if (role !== 'assistant' || !hasMarker(text)) return text;
  const reply = withFencesOnOwnLines(text);
  const isInCode = createCodeFinder(findFencedCode(reply));
  const replyIndex = messages.findIndex((message) => message.id === id);
  const before = messages.slice(0, replyIndex < 0 ? undefined : replyIndex);
  const sentByUser = [...pastedFilesAsMessages(), ...before].flatMap(lettersOfUsersMarkers);

  // `makesPlan` is only known for turns that ran on this screen. Otherwise, any reply may contain a plan, except in
  // agent mode.
  let mayPlan = makesPlan ?? !isAgentMessage;
  let planEnd = 0;
  let documentEnd = 0;
  let result = '';
  let position = 0;
  const markers = [...reply.matchAll(MARKER)];
  for (const [number, { 1: found = '', index }] of markers.entries()) {
    const name = found.toUpperCase();
    const isPlanMarker = name.startsWith('PLAN');
    const isEdit = !isPlanMarker && name !== 'CANVAS_OPEN';
    // Markers within a plan or a document are text. But a plan in a document would be shown as a card.
    if (index < planEnd || (!isPlanMarker && index < documentEnd)) continue;
    const isUnexpectedPlan = isPlanMarker && (!mayPlan || index < documentEnd);
    const isExampleInCode = !isEdit && isInCode(index);
    const isTrusted =
      !isUnexpectedPlan &&
      !isExampleInCode &&
      !isQuoted(reply, index) &&
      !isSentByUser(reply.slice(index, markers[number + 1]?.index), name, sentByUser);
    if (!isTrusted) {
      result += reply.slice(position, index + 1) + WORD_JOINER;
      position = index + 1;
    } else if (isPlanMarker) {
      mayPlan = false;
      planEnd = findMarkerEnd(reply, index, name) ?? reply.length;
    } else {
      documentEnd = findMarkerEnd(reply, index, name) ?? reply.length;
    }
  }
  const isUnchanged = position === 0;
  return isUnchanged ? text : result + reply.slice(position);
}

/** Returns the end of the marker's content, or null if it has none. */
function findMarkerEnd(text: string, start: number, name: string) {
  // The JSON begins after "[PLAN:".
  if (name.startsWith('PLAN')) return findJsonValueEnd(text, start + name.length + 2);
  const end = text.indexOf(`[/${name}`, start);
  return end < 0 ? null : end;
}

/** The returned function must be called with increasing positions. */
function createCodeFinder(code: FencedCode[]) {
  let next = 0;
  return (position: number) => {
    while ((code[next]?.end ?? Infinity) <= position) next++;
    return (code[next]?.start ?? Infinity) <= position;
  };
}

const QUOTATION = /^[ \t]*>|(?:^|[\s(])["“„«][^"”“»]*$/;

/** Whether the position is in a quotation or in inline code. */
function isQuoted(text: string, position: number) {
  const before = text.slice(Math.max(position - 1000, 0), position);
  const line = before.slice(before.lastIndexOf('\n') + 1);
  return QUOTATION.test(line) || line.split('`').length % 2 === 0;
}

const COMPARED_CHARS = 200;

/** Returns the letters and digits, by which a quoted, escaped or wrapped text is recognized. */
const lettersOf = (text: string) => text.replace(/\\[nt]/g, '').replace(/[^\p{L}\p{N}]+/gu, '');

/** Compares the whole content if its end is found, as a new version of the user's document begins like the old one. */
function isSentByUser(marker: string, name: string, sent: string[]) {
  if (sent.length === 0) return false;
  const content = lettersOf(marker.slice(0, findMarkerEnd(marker, 0, name) ?? COMPARED_CHARS));
  return sent.some((letters) => letters.includes(content));
}

const cachedLetters = new WeakMap<ChatMessage, string[]>();

/** The app's own instructions about an open document, which contain markers. The document follows in a fence. */
const APP_RULES = /\[CANVAS_CONTEXT\s[\s\S]*?\n(?=`{3})/;

function lettersOfUsersMarkers(message: ChatMessage) {
  if (message.role !== 'user') return [];
  let letters = cachedLetters.get(message);
  if (!letters) {
    const content = message.content.replace(APP_RULES, '');
    letters = hasMarker(content) ? [lettersOf(content)] : [];
    cachedLetters.set(message, letters);
  }
  return letters;
}
