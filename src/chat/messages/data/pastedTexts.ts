import { deviceRecords } from '@/services/deviceRecords';
import type { ChatMessage } from './chatMessage';
import { userMessageText } from './userMessageText';

// Remembers pasted text while the app runs. Somebody else may have written it, with instructions for the assistant
// (prompt injection).

const startedAt = Date.now();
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
  if (pieces.size > MAX_PIECES) pieces.clear();
  for (let end = PIECE_LENGTH; end <= text.length; end++) pieces.add(text.slice(end - PIECE_LENGTH, end));
}

/** Remembers a pasted text that became a file, as a message, because `untrustedMarkers` searches messages. */
export function rememberPastedFile(content: string) {
  pastedFiles = [...pastedFiles, { id: '', role: 'user' as const, content }].slice(-MAX_FILES);
}
export const pastedFilesAsMessages = () => pastedFiles;

function withoutPasted(text: string) {
  let typed = '';
  let pastedEnd = 0;
  for (let at = 0; at < text.length; at++) {
    if (pieces.has(text.slice(at, at + PIECE_LENGTH))) pastedEnd = at + PIECE_LENGTH;
    if (at >= pastedEnd) typed += text.charAt(at);
  }
  return typed;
}

export const hasInsertedPart = (text: string) => withoutPasted(text) !== text;

/** A single line that was inserted as a whole doesn't count, as it may have been dictated. */
function isProbablyPasted(text: string) {
  const typed = withoutPasted(text);
  return typed !== text && (typed.trim() !== '' || text.includes('\n'));
}

const cachedResults = new WeakMap<ChatMessage, boolean>();

/** By the message's id. Survives a restart, because the user may only see the reply then. */
const pastedMessages = deviceRecords('pastedMessage:', { days: 30 });
const knownIds = new Set<string>();
void pastedMessages.ids().then((ids) => {
  for (const id of ids) knownIds.add(id);
});

const agentKey = (id: string) => `agent:${id}`;

/** An agent reads the user's emails for this message. The stored reply doesn't always say that it is an agent's. */
export function rememberAgentsMessage(id: string) {
  knownIds.add(agentKey(id));
  void pastedMessages.at(agentKey(id)).write({});
}
export const isForAgent = ({ id }: ChatMessage) => knownIds.has(agentKey(id));

/** Undefined for a message from before the app's start, unless the device remembers that it contains pasted text. */
export function containsPasted(message: ChatMessage): boolean | undefined {
  if (knownIds.has(message.id)) return true;
  if ((message.createdAt ?? startedAt) < startedAt) return undefined;
  const known = cachedResults.get(message);
  if (known !== undefined) return known;
  const isPasted = isProbablyPasted(userMessageText(message.content));
  cachedResults.set(message, isPasted);
  if (isPasted) void pastedMessages.at(message.id).write({});
  return isPasted;
}
