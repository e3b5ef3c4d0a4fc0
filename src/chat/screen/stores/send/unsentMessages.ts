import { isBegun } from '@/chat/composer/data/nextMessage';
import { takeReturned } from '@/chat/composer/stores/nextMessage';
import { markListsStale } from '@/chat/data/chats';
import {
  forgetOutgoing,
  hasArrived,
  loadOutbox,
  type OutgoingMessage,
  outbox,
} from '@/chat/messages/stores/outbox';
import { randomUuid } from '@/services/device/system/randomUuid';
import { type Stop, watch } from '@/services/watchStores';
import type { ChatSession } from '../chatSession';
import { chatIdOf, visitOf } from '../conversation/conversation';
import { isBusy } from '../turn/turn';
import { again } from './parcel';
import { sendTurn } from './sendTurn';

/** Another try, from where the message stands in its chat. */
export function sendAgain(chat: ChatSession, message: OutgoingMessage) {
  if (isBusy(chat)) return;
  let unsent: OutgoingMessage = { ...message, runId: undefined };
  if (message.isCancelled) {
    unsent = { ...unsent, id: randomUuid(), replyId: randomUuid(), isCancelled: false };
    forgetOutgoing(message.id);
  }
  chat.messages.remove([message.id, message.replyId]);
  void sendTurn(chat, again(unsent));
}

/** Brings back what an app that ended had not sent. A message that never had a chat returns to the composer. */
export function startUnsentMessages(chat: ChatSession): Stop {
  loadOutbox().catch((error) => console.warn('[Outbox] Failed to load:', error));
  return watch([chat.conversation, chat.turn, chat.preparation, outbox], () => {
    if (chatIdOf(chat) || isBusy(chat)) return;
    for (const message of outbox.snapshot())
      if (message.status === 'unsent' && message.isNewChat) void returnToComposer(chat, message);
  });
}

const returning = new Set<string>();

async function returnToComposer(chat: ChatSession, message: OutgoingMessage) {
  if (returning.has(message.id)) return;
  returning.add(message.id);
  const visit = visitOf(chat);
  const isThere = await hasArrived(message);
  returning.delete(message.id);
  // Words that are just being typed aren't pushed aside: then it returns to the next new conversation.
  const isFree = !chat.draft.hasText() && !isBegun(chat.next.snapshot());
  if (isThere) {
    forgetOutgoing(message.id);
    markListsStale();
  } else if (visit === visitOf(chat) && !chatIdOf(chat) && (isFree || message.isRestored)) {
    forgetOutgoing(message.id);
    const { typed, attachments, recipe, preset = null, skills, newChat, id, replyId, chatId } = message;
    const earlier = { text: typed, fileIds: attachments.map((file) => file.id), id, replyId, chatId };
    const returned = { attachments, recipe, preset, skills };
    if (typed) chat.draft.putBack(typed, message.isCancelled ? null : earlier);
    takeReturned(chat.next, returned, newChat);
  }
}
