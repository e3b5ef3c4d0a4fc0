import type { ChatMessage } from './chatMessage';
import { userMessageText } from './userMessageText';

// The app remembers what was pasted since its start, because somebody else may have written that.

const startedAt = Date.now();
/**
 * Pasted text is recognized by any 20 characters in a row. Shorter pieces may be several words that a keyboard has
 * inserted at once.
 */
const RUN = 20;
const MOST_RUNS = 100_000;
const runs = new Set<string>();
const MOST_FILES = 10;
let files: ChatMessage[] = [];

export function forgetPasted() {
  runs.clear();
  files = [];
}

/** Remembers a text that was inserted into the composer's field at once. */
export function notePasted(text: string) {
  if (runs.size > MOST_RUNS) runs.clear();
  for (let end = RUN; end <= text.length; end++) runs.add(text.slice(end - RUN, end));
}

/** Remembers a pasted text that became a file, because no message contains that text. */
export function notePastedFile(content: string) {
  files = [...files, { id: '', role: 'user' as const, content }].slice(-MOST_FILES);
}
export const textsOfPastedFiles = () => files;

function withoutPasted(text: string) {
  let typed = '';
  let pastedEnd = 0;
  for (let at = 0; at < text.length; at++) {
    if (runs.has(text.slice(at, at + RUN))) pastedEnd = at + RUN;
    if (at >= pastedEnd) typed += text.charAt(at);
  }
  return typed;
}

export const hasComeAtOnce = (text: string) => withoutPasted(text) !== text;

/** A single line that was inserted as a whole may have been dictated, so it doesn't count. */
function mayBeOthers(text: string) {
  const typed = withoutPasted(text);
  return typed !== text && (typed.trim() !== '' || text.includes('\n'));
}

const known = new WeakMap<ChatMessage, boolean>();

/** Whether a part of the message was pasted. Undefined for a message from before the app's start. */
export function holdsPasted(message: ChatMessage): boolean | undefined {
  if ((message.createdAt ?? startedAt) < startedAt) return undefined;
  const isPasted = known.get(message) ?? mayBeOthers(userMessageText(message.content));
  known.set(message, isPasted);
  return isPasted;
}
