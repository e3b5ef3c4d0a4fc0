import type { ChatMessage } from './chatMessage';
import { userMessageText } from './userMessageText';

// Remembers what was pasted since the app's start, because somebody else may have written it.

const startedAt = Date.now();
/**
 * Pasted text is recognized by any 20 characters in a row. Shorter pieces may be several words that a keyboard has
 * inserted at once.
 */
const RUN_LENGTH = 20;
const MAX_RUNS = 100_000;
const runs = new Set<string>();
const MAX_FILES = 10;
let files: ChatMessage[] = [];

export function forgetPasted() {
  runs.clear();
  files = [];
}

/** Remembers a text that was inserted into the composer's field at once. */
export function rememberPasted(text: string) {
  if (runs.size > MAX_RUNS) runs.clear();
  for (let end = RUN_LENGTH; end <= text.length; end++) runs.add(text.slice(end - RUN_LENGTH, end));
}

/** Remembers a pasted text that became a file, because no message contains that text. */
export function rememberPastedFile(content: string) {
  files = [...files, { id: '', role: 'user' as const, content }].slice(-MAX_FILES);
}
export const textsOfPastedFiles = () => files;

function withoutPasted(text: string) {
  let typed = '';
  let pastedEnd = 0;
  for (let at = 0; at < text.length; at++) {
    if (runs.has(text.slice(at, at + RUN_LENGTH))) pastedEnd = at + RUN_LENGTH;
    if (at >= pastedEnd) typed += text.charAt(at);
  }
  return typed;
}

export const wasInsertedAtOnce = (text: string) => withoutPasted(text) !== text;

/** A single line that was inserted as a whole may have been dictated, so it doesn't count. */
function isProbablyPasted(text: string) {
  const typed = withoutPasted(text);
  return typed !== text && (typed.trim() !== '' || text.includes('\n'));
}

const cachedResults = new WeakMap<ChatMessage, boolean>();

/** Whether a part of the message was pasted. Undefined for a message from before the app's start. */
export function containsPasted(message: ChatMessage): boolean | undefined {
  if ((message.createdAt ?? startedAt) < startedAt) return undefined;
  const isPasted = cachedResults.get(message) ?? isProbablyPasted(userMessageText(message.content));
  cachedResults.set(message, isPasted);
  return isPasted;
}
