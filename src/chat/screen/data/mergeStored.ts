import { replaceEqualDeep } from '@tanstack/react-query';
import type { MessageRow } from '@/chat/data/chatDetail';
import { type ChatMessage, mapMessageRow, mapStoredMessages } from '@/chat/messages/data/chatMessage';
import { isUuid } from '@/services/isUuid';

// Updates the message list from the stored rows: `replaceByStored` if these are complete, `refreshInPlace` if they may
// lack new messages, `withRowsBefore` if the list lacks the earlier ones.

/** The row from which each message was last updated. */
const rowOfMessage = new WeakMap<ChatMessage, MessageRow>();

/** Keeps what was only known from the turn on screen. */
function updateFromRow(
  shown: ChatMessage | undefined,
  row: MessageRow,
  overrides?: Partial<ChatMessage>,
): ChatMessage {
  if (shown && rowOfMessage.get(shown) === row) return shown;
  const stored = mapMessageRow(row);
  // A row may be stored before its text.
  const next = { ...shown, ...stored, content: stored.content || shown?.content || '', ...overrides };
  const message = replaceEqualDeep(shown, next);
  // Use the row's equal string, so that the streamed one can be garbage-collected.
  message.content = next.content;
  // With overrides, the message still differs from its row, so it is updated again next time.
  if (!overrides) rowOfMessage.set(message, row);
  return message;
}

export const reuseIfEqual = (shown: ChatMessage[], next: ChatMessage[]) =>
  next.length === shown.length && next.every((message, index) => message === shown[index]) ? shown : next;

/**
 * Returns the list as the service has it. A message with a temporary id, such as "temp-user-1", gets the id of the row
 * in the same position.
 */
export function replaceByStored(shown: ChatMessage[], rows: MessageRow[], onRenamed: (id: string) => void) {
  const byId = new Map(shown.map((message) => [message.id, message]));
  const next = rows.map((row, index) => {
    const shownHere = shown[index];
    // A new row with voice metadata was spoken in a call, so it isn't the message with the temporary id.
    const isNew = !byId.has(row.id) && !row.voice_metadata;
    const hasTemporaryId = isNew && shownHere?.role === row.role && !isUuid(shownHere.id);
    if (hasTemporaryId) onRenamed(row.id);
    return updateFromRow(hasTemporaryId ? shownHere : byId.get(row.id), row);
  });
  return reuseIfEqual(shown, next);
}

/**
 * Updates the messages that are in both lists, except `exceptId`. They keep their time, by which the list is sorted.
 */
export function refreshInPlace(shown: ChatMessage[], rows: MessageRow[], exceptId: string | null) {
  const byId = new Map(rows.map((row) => [row.id, row]));
  const next = shown.map((message) => {
    const row = byId.get(message.id);
    return row && row.id !== exceptId
      ? updateFromRow(message, row, { createdAt: message.createdAt })
      : message;
  });
  return reuseIfEqual(shown, next);
}

/**
 * Adds the rows before the list's first message. If this device's clock is slow, the list's messages may seem older
 * than these. They then get the time of the last added one.
 */
export function withRowsBefore(shown: ChatMessage[], rows: MessageRow[]) {
  const first = rows.findIndex(({ id }) => id === shown[0]?.id);
  const before = mapStoredMessages(first < 0 ? rows : rows.slice(0, first));
  const time = before.at(-1)?.createdAt;
  if (time === undefined) return shown;
  return [
    ...before,
    ...shown.map((one) => ((one.createdAt ?? time) < time ? { ...one, createdAt: time } : one)),
  ];
}
