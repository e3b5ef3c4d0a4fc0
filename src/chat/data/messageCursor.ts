import { isUuid } from '@/services/isUuid';
import { asRecord } from '@/services/parse';
import { rowsBefore } from './rowsBefore';

/** The position of a message in its chat: its time, in the database's format, and its id. */
export type MessageCursor = { createdAt: string; id: string };

export const messageCursor = (message: { created_at: string; id: string }): MessageCursor => ({
  createdAt: message.created_at,
  id: message.id,
});

/** Reads a cursor that the device has stored. */
export function readCursor(value: unknown): MessageCursor | null {
  const { createdAt, id } = asRecord(value);
  return typeof createdAt === 'string' && typeof id === 'string' ? { createdAt, id } : null;
}

/** Returns a negative number if `a` is older. */
export const compareMessageCursors = (a: MessageCursor, b: MessageCursor): number =>
  microseconds(a.createdAt) - microseconds(b.createdAt) || (a.id < b.id ? -1 : Number(a.id > b.id));

/** `Date` only has milliseconds, but the messages of a turn may differ by microseconds. */
function microseconds(time: string): number {
  const [fraction = '', digits = ''] = /\.(\d+)/.exec(time) ?? [];
  return Date.parse(time.replace(fraction, '')) * 1000 + Number(digits.slice(0, 6).padEnd(6, '0'));
}

const TIME = /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d(\.\d{1,6})?(Z|[+-]\d\d:\d\d)$/;

/** Returns a database filter for older messages. The cursor becomes part of its text, so it is validated. */
export function olderMessageFilter({ createdAt, id }: MessageCursor): string {
  const isValid = isUuid(id) && TIME.test(createdAt) && !Number.isNaN(microseconds(createdAt));
  if (!isValid) throw new Error('Invalid message cursor');
  return rowsBefore('created_at', createdAt, id);
}
