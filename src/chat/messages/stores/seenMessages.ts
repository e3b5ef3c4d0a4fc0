/** The messages that were on screen since the app's start. They aren't animated again. */
const seen = new Set<string>();
const LIMIT = 500;

export const hasSeen = (messageId: string) => seen.has(messageId);

export function markSeen(messageId: string) {
  if (seen.has(messageId)) return;
  const [oldest] = seen;
  if (seen.size === LIMIT && oldest !== undefined) seen.delete(oldest);
  seen.add(messageId);
}
