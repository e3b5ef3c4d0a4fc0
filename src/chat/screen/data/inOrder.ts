import type { ChatMessage } from '@/chat/messages/data/chatMessage';

const timeOf = ({ createdAt = Infinity }: ChatMessage) => createdAt;

/**
 * Sorts the messages of a conversation by time. One that the service doesn't have yet is never placed between a
 * question and its reply, even if it was written before the reply began.
 */
export function inOrder(messages: ChatMessage[]): ChatMessage[] {
  const byTime = [...messages].sort((one, other) =>
    timeOf(one) === timeOf(other) ? 0 : timeOf(one) - timeOf(other),
  );
  const shown = byTime.filter(({ outgoing }) => !outgoing);
  for (const message of byTime) {
    if (!message.outgoing) continue;
    const next = shown.findIndex((one) => one.role === 'user' && timeOf(one) > timeOf(message));
    shown.splice(next < 0 ? shown.length : next, 0, message);
  }
  return shown;
}
