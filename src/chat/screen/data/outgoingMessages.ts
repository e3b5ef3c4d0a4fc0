import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import type { OutgoingMessage } from '@/chat/messages/stores/outbox';
import { chatText } from '../stores/chatAlerts';

/** Gives back the same list wherever there are none. */
export const withoutOutgoing = (messages: ChatMessage[]) =>
  messages.some(({ outgoing }) => outgoing) ? messages.filter(({ outgoing }) => !outgoing) : messages;

/**
 * Shows the messages that the service doesn't have yet where they were sent, with another try for the unsent. None
 * comes between a question and its reply, which may have been on its way by then.
 */
export function withOutgoing(messages: ChatMessage[], outgoing: OutgoingMessage[]): ChatMessage[] {
  let shown = messages;
  for (const message of outgoing) {
    const { id, replyId, status, createdAt } = message;
    // Its turn has just been stopped, and the service is being asked for it.
    if (status === 'sending' && shown.some((one) => one.id === id)) continue;
    const others = shown.filter((one) => one.id !== id && one.id !== replyId);
    const next = others.findIndex((one) => one.role === 'user' && (one.createdAt ?? 0) > createdAt);
    const place = next < 0 ? others.length : next;
    shown = [...others.slice(0, place), ...messagesOf(message), ...others.slice(place)];
  }
  return shown;
}

const described = new WeakMap<OutgoingMessage, ChatMessage[]>();

function messagesOf(message: OutgoingMessage) {
  const known = described.get(message) ?? describe(message);
  described.set(message, known);
  return known;
}

function describe(message: OutgoingMessage): ChatMessage[] {
  const { id, replyId, createdAt, status, text, recipe } = message;
  const attachments = [...message.files, ...(message.isUploaded ? [] : message.attachments.map(nameOnly))];
  const asked: ChatMessage = {
    id,
    role: 'user',
    createdAt,
    content: text,
    attachments: attachments.length > 0 ? attachments : undefined,
    recipeMetadata: recipe?.metadata,
    outgoing: status,
  };
  if (status === 'sending') return [{ ...asked, harnessSteer: 'queued' }];
  const content = message.failure ?? chatText('activity.notSent');
  return [asked, { id: replyId, role: 'assistant', createdAt, content, outgoing: status }];
}

const nameOnly = ({
  type,
  name,
  mimeType,
  size,
}: OutgoingMessage['attachments'][number]): MessageAttachment => ({
  type: type === 'image' ? 'image' : 'file',
  url: '',
  name,
  mimeType,
  size,
});
