import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import { SENT_TYPES } from '@/attachments/data/pendingAttachment';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import type { OutgoingMessage } from '@/chat/messages/stores/outbox';
import { undefinedIfEmpty } from '@/services/undefinedIfEmpty';
import { chatText } from '../stores/chatAlerts';
import { inOrder } from './inOrder';

export const withoutOutgoing = (messages: ChatMessage[]) =>
  messages.some(({ outgoing }) => outgoing) ? messages.filter(({ outgoing }) => !outgoing) : messages;

/** Adds the messages that the service doesn't have yet, sorted by time. */
export function withOutgoing(messages: ChatMessage[], outgoing: OutgoingMessage[]): ChatMessage[] {
  // A stopped turn's message stays in the list while the app asks the service whether it has arrived.
  const added = outgoing.filter(
    ({ id, status }) => status === 'unsent' || !messages.some((one) => one.id === id),
  );
  if (added.length === 0) return messages;
  const ids = added.flatMap(({ id, replyId }) => [id, replyId]);
  return inOrder([...messages.filter(({ id }) => !ids.includes(id)), ...added.flatMap(messagesOf)]);
}

const cached = new WeakMap<OutgoingMessage, ChatMessage[]>();

function messagesOf(message: OutgoingMessage) {
  const known = cached.get(message) ?? describe(message);
  cached.set(message, known);
  return known;
}

function describe(message: OutgoingMessage): ChatMessage[] {
  const { id, replyId, createdAt, status, text, recipe, preset, skills } = message;
  // `files` are on the service. Attachments that aren't uploaded yet have no address there.
  const attachments = [...message.files, ...(message.isUploaded ? [] : message.attachments.map(withoutUrl))];
  const userMessage: ChatMessage = {
    id,
    role: 'user',
    createdAt,
    content: text,
    attachments: undefinedIfEmpty(attachments),
    recipeMetadata: recipe?.metadata,
    chosen: { preset, skills },
    outgoing: status,
  };
  // Shown as "Queued".
  if (status === 'sending') return [{ ...userMessage, harnessSteer: 'queued' }];
  const content = message.failure ?? chatText('activity.notSent');
  return [userMessage, { id: replyId, role: 'assistant', createdAt, content, outgoing: status }];
}

const withoutUrl = ({
  type,
  name,
  mimeType,
  size,
}: OutgoingMessage['attachments'][number]): MessageAttachment => ({
  type: SENT_TYPES[type],
  url: '',
  name,
  mimeType,
  size,
});
