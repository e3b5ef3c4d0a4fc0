import { replaceEqualDeep } from '@tanstack/react-query';
import type { MessageRow } from '@/chat/data/chatDetail';
import { type ChatMessage, mapMessageRow, mapStoredMessages } from '@/chat/messages/data/chatMessage';
import { isUuid } from '@/services/isUuid';

// All of these give back the same list, or the same messages in a new one, wherever nothing changed.

/** The row that a message was last brought up to: a long conversation isn't read again for each new message. */
const sources = new WeakMap<ChatMessage, MessageRow>();

/** What the service stores comes from the row; what only the turn on screen knew stays. */
function withRow(shown: ChatMessage | undefined, row: MessageRow, kept?: Partial<ChatMessage>): ChatMessage {
  if (shown && sources.get(shown) === row) return shown;
  const stored = mapMessageRow(row);
  // A row may be there before its text is.
  const next = { ...shown, ...stored, content: stored.content || shown?.content || '', ...kept };
  const message = replaceEqualDeep(shown, next);
  // The same words, but now the cache's string: the streamed copy of them can be freed.
  message.content = next.content;
  if (!kept) sources.set(message, row);
  return message;
}

export const orSame = (shown: ChatMessage[], next: ChatMessage[]) =>
  next.length === shown.length && next.every((message, index) => message === shown[index]) ? shown : next;

/**
 * The list as the service has it. A message that was shown under an id of its own (an agent's, or the
 * reply of a joined run) lives on in the row that takes its place; `onRenamed` gets that row's id.
 */
export function replaceByStored(shown: ChatMessage[], rows: MessageRow[], onRenamed: (id: string) => void) {
  const byId = new Map(shown.map((message) => [message.id, message]));
  const next = rows.map((row, index) => {
    const atItsPlace = shown[index];
    // What was said in a call meanwhile is no reply.
    const isNew = !byId.has(row.id) && !row.voice_metadata;
    const isTwin = isNew && atItsPlace?.role === row.role && !isUuid(atItsPlace.id);
    if (isTwin) onRenamed(row.id);
    return withRow(isTwin ? atItsPlace : byId.get(row.id), row);
  });
  return orSame(shown, next);
}

/** Only the messages that both have. They keep their time, by which they stand among those not stored yet. */
export function refreshInPlace(shown: ChatMessage[], rows: MessageRow[], exceptId: string | null) {
  const byId = new Map(rows.map((row) => [row.id, row]));
  const next = shown.map((message) => {
    const row = byId.get(message.id);
    return row && row.id !== exceptId ? withRow(message, row, { createdAt: message.createdAt }) : message;
  });
  return orSame(shown, next);
}

/** The list behind the rows that were stored before its first message, whatever this device's clock says. */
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
