import type { ChatMessage } from './chatMessage';

// Remembers pasted text while the app runs. Somebody else may have written it, with instructions for the assistant
// (prompt injection).

/** Pasted text is recognized by any 20 characters in a row. Shorter ones may be words from a keyboard. */
const PIECE_LENGTH = 20;
const MAX_PIECES = 100_000;
const pieces = new Set<string>();
const MAX_FILES = 10;
let pastedFiles: ChatMessage[] = [];

export function forgetPasted() {
  pieces.clear();
  pastedFiles = [];
}

export function rememberPasted(text: string) {
  // A link alone is no text by somebody else. In CJK scripts, a sentence may follow it without a space.
  if (/^https?:\/\/[!-~]+$/.test(text.trim())) return;
  if (pieces.size > MAX_PIECES) pieces.clear();
  for (let end = PIECE_LENGTH; end <= text.length; end++) pieces.add(text.slice(end - PIECE_LENGTH, end));
}

/** Remembers a pasted text that became a file, as a message, because `untrustedMarkers` searches messages. */
export function rememberPastedFile(content: string) {
  pastedFiles = [...pastedFiles, { id: '', role: 'user' as const, content }].slice(-MAX_FILES);
}
export const pastedFilesAsMessages = () => pastedFiles;

/** Returns the part of a text that the user has typed. */
export function withoutPasted(text: string) {
  let typed = '';
  let pastedEnd = 0;
  for (let at = 0; at < text.length; at++) {
    if (pieces.has(text.slice(at, at + PIECE_LENGTH))) pastedEnd = at + PIECE_LENGTH;
    if (at >= pastedEnd) typed += text.charAt(at);
  }
  return typed;
}

export const hasInsertedPart = (text: string) => withoutPasted(text) !== text;
