import type { ChatMessage } from './chatMessage';
import { userMessageText } from './userMessageText';

// What was pasted since the app's start: somebody else may have written it.

const startedAt = Date.now();
/** Every run of so many letters. A keyboard brings some words at once, too. */
const RUN = 20;
const MOST_RUNS = 100_000;
const runs = new Set<string>();
const MOST_FILES = 10;
let files: ChatMessage[] = [];

export function forgetPasted() {
  runs.clear();
  files = [];
}

/** What has come into the composer's field at once. */
export function notePasted(text: string) {
  if (runs.size > MOST_RUNS) runs.clear();
  for (let end = RUN; end <= text.length; end++) runs.add(text.slice(end - RUN, end));
}

/** It goes as a file, which no message tells the text of: as if that had been sent. */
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

/** All of one line may have been dictated. */
function mayBeOthers(text: string) {
  const typed = withoutPasted(text);
  return typed !== text && (typed.trim() !== '' || text.includes('\n'));
}

const known = new WeakMap<ChatMessage, boolean>();

/** Whether something in a message was pasted. Undefined for one from before the app's start: nobody remembers. */
export function holdsPasted(message: ChatMessage): boolean | undefined {
  if ((message.createdAt ?? startedAt) < startedAt) return undefined;
  const isPasted = known.get(message) ?? mayBeOthers(userMessageText(message.content));
  known.set(message, isPasted);
  return isPasted;
}
