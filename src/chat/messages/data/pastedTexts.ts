import type { ChatMessage } from './chatMessage';
import { userMessageText } from './userMessageText';

// What was pasted since the app's start: somebody else may have written it.

const startedAt = Date.now();
/** Every run of so many letters. */
const pastedRuns = new Set<string>();
let pastedFiles: ChatMessage[] = [];

/** A keyboard brings some words at once, too. */
const RUN = 20;
const MOST_RUNS = 100_000;
const MOST_FILES = 10;

export function forgetPasted() {
  pastedRuns.clear();
  pastedFiles = [];
}

/** What has come into the composer's field at once. */
export function notePasted(text: string) {
  if (pastedRuns.size > MOST_RUNS) pastedRuns.clear();
  for (let end = RUN; end <= text.length; end++) pastedRuns.add(text.slice(end - RUN, end));
}

/** Whether some of what is in the field has come at once. */
export function hasComeAtOnce(text: string) {
  for (let end = RUN; end <= text.length; end++) if (pastedRuns.has(text.slice(end - RUN, end))) return true;
  return false;
}

/** What was left in the field, and may not be all typed. One line is rather the user's own. */
export function noteLeft(text: string) {
  if (text.trim().includes('\n')) notePasted(text);
}

/** It goes as a file, which no message tells the text of. */
export function notePastedFile(content: string) {
  pastedFiles = [...pastedFiles, { id: '', role: 'user' as const, content }].slice(-MOST_FILES);
}

/** As if their texts had been sent. */
export const textsOfPastedFiles = () => pastedFiles;

/** Nobody remembers how an older message was written. */
export const isRemembered = ({ createdAt = startedAt }: ChatMessage) => createdAt >= startedAt;

const known = new WeakMap<ChatMessage, boolean>();

/** Whether something in a message may have been pasted. All of one line may have been dictated. */
export function holdsPasted(message: ChatMessage): boolean {
  const isKnown = known.get(message);
  if (isKnown !== undefined) return isKnown;
  const text = userMessageText(message.content);
  let pastedEnd = 0;
  let isTyped = false;
  for (let place = 0; place < text.length; place++) {
    if (pastedRuns.has(text.slice(place, place + RUN))) pastedEnd = place + RUN;
    isTyped ||= place >= pastedEnd && /\S/.test(text.charAt(place));
  }
  const isPasted = isRemembered(message)
    ? pastedEnd > 0 && (isTyped || text.includes('\n'))
    : text.includes('\n');
  known.set(message, isPasted);
  return isPasted;
}
