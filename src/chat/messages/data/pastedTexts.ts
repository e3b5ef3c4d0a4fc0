import type { ChatMessage } from './chatMessage';

// What was pasted since the app's start: somebody else may have written it.

const startedAt = Date.now();
const pastedLines = new Set<string>();
let pastedFiles: ChatMessage[] = [];

const MOST_LINES = 5000;
const MOST_FILES = 10;
/** A keyboard brings a sentence at once, too. */
const LONGEST_SENTENCE = 200;

export function forgetPasted() {
  pastedLines.clear();
  pastedFiles = [];
}

/** What has come into the composer's field at once. */
export function notePasted(text: string) {
  const lines = text.trim().split('\n');
  if (lines.length === 1 && text.length <= LONGEST_SENTENCE) return;
  if (pastedLines.size > MOST_LINES) pastedLines.clear();
  for (const line of lines) pastedLines.add(line.trim());
}

/** It goes as a file, which no message tells the text of. */
export function notePastedFile(content: string) {
  pastedFiles = [...pastedFiles, { id: '', role: 'user' as const, content }].slice(-MOST_FILES);
}

/** As if their texts had been sent. */
export const textsOfPastedFiles = () => pastedFiles;

/** Nobody remembers how the lines of an older message were written. */
export const isPasted = (line: string, { createdAt = startedAt }: ChatMessage) =>
  createdAt < startedAt || pastedLines.has(line);
