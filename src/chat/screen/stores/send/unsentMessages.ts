import { hasAnythingToSend } from '@/chat/composer/data/draft';
import { hasNoChoices } from '@/chat/composer/data/nextMessage';
import { changeNewChat } from '@/chat/composer/stores/nextMessage';
import { isChatDeleted } from '@/chat/data/chatDetail';
import { invalidateChatLists } from '@/chat/data/chats';
import { rememberPasted } from '@/chat/messages/data/pastedTexts';
import {
  changeOutgoing,
  checkDelivery,
  findOutgoing,
  forgetOutgoing,
  loadOutbox,
  markUnsent,
  type OutgoingMessage,
  outbox,
  wasDelivered,
} from '@/chat/messages/stores/outbox';
import { chatTexts } from '@/i18n/chatTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { randomUuid } from '@/services/device/system/randomUuid';
import { type Stop, stopAll, watch } from '@/services/watchStores';
import { busyChatError } from '@/turns/data/busyChat';
import { showFailure } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { applySettingsOfRecipe } from '../choices/selection';
import { changeConversation, chatIdOf, storedChatIdOf, visitOf } from '../conversation/conversation';
import { handleDeletedChat } from '../conversation/deletedChat';
import { showStoredChat } from '../conversation/sync';
import { setUpNewChat } from '../turn/recordDelivery';
import { isBusy } from '../turn/turn';
import { reportUnlessArrived } from './notSent';
import { fromUnsent } from './parcel';
import { sendTurn } from './sendTurn';
import { offerMessagesOfDeletedChats } from './undeliveredMessages';

export async function sendAgain(chat: ChatSession, message: OutgoingMessage) {
  if (isBusy(chat)) {
    // After a second press, the message is being sent.
    if (message.status === 'unsent') showFailure(busyChatError().message);
    return;
  }
  // The service recognizes a repeated message by its id. But cancelled messages and those for agents get other ids. So
  // first ask whether the message has arrived.
  const mayBeDuplicated = message.isCancelled || message.kind === 'agent';
  if (mayBeDuplicated && !(await shouldSendAgain(chat, message))) return;
  const isNewChat = message.isNewChat && !storedChatIdOf(chat);
  // With `isRestored`, `undeliveredMessages` would also send the message, without the files that are being uploaded.
  let unsent: OutgoingMessage = { ...message, isNewChat, runId: undefined, isRestored: false };
  if (message.isCancelled) {
    // The service was told not to answer the old ids.
    unsent = { ...unsent, id: randomUuid(), replyId: randomUuid(), isCancelled: false };
    forgetOutgoing(message.id);
  }
  chat.messages.remove([message.id, message.replyId]);
  void sendTurn(chat, fromUnsent(unsent));
}

/** Returns true only if the message hasn't reached the service, or has no reply there. */
async function shouldSendAgain(chat: ChatSession, message: OutgoingMessage) {
  const { id, chatId, isNewChat, text } = message;
  const visit = visitOf(chat);
  changeOutgoing(id, { status: 'sending', isRestored: false });
  const isDelivered = await checkDelivery(message);
  const isSameVisit = visit === visitOf(chat);
  // Meanwhile, the message was removed or marked as unsent again.
  if (findOutgoing(id)?.status !== 'sending') return false;
  if (isDelivered && chatId) {
    forgetOutgoing(id);
    if (!isSameVisit) return false;
    changeConversation(chat, { isChatUnconfirmed: false });
    const [selection, scope] = [chat.selection.snapshot(), chat.scope.snapshot()];
    if (isNewChat) setUpNewChat(chat, chatId, { text, selection, scope });
    await showStoredChat(chat, chatId).catch(() => {});
    if (visitOf(chat) !== visit || isBusy(chat) || chat.messages.getMessages().at(-1)?.id !== id)
      return false;
    // The message has arrived, but has no reply. Hide it, as it is sent again.
    visit.removedIds.add(id);
    return true;
  }
  markUnsent(id);
  if (!isSameVisit || isBusy(chat)) return false;
  if (isDelivered === undefined) showFailure(currentIosUiText(chatTexts, "Couldn't reach the server."));
  return isDelivered === false;
}

/** Restores messages that weren't sent before a restart. Those without a chat return to the composer. */
export function startUnsentMessages(chat: ChatSession): Stop {
  loadOutbox()
    .then(async (interrupted) => {
      await offerMessagesOfDeletedChats(chat);
      for (const id of interrupted) void reportUnsent(chat, id);
    })
    .catch((error) => console.warn('[Outbox] Failed to load:', error));
  return stopAll([
    watch([chat.conversation, chat.turn, chat.preparation, outbox], () => {
      if (chatIdOf(chat) || isBusy(chat)) return;
      for (const message of outbox.snapshot())
        if (message.status === 'unsent' && message.isNewChat) void returnToComposer(chat, message);
    }),
    reportRefusedOrders(chat),
  ]);
}

const reportedOrders = new Set<string>();

/** Tells the user that the service has refused a task from a call. During the call, the voice says so. */
const reportRefusedOrders = (chat: ChatSession): Stop =>
  watch([outbox], () => {
    for (const { id, chatId, order, status, failure, isRestored } of outbox.snapshot()) {
      const isRefused = order && status === 'unsent' && failure !== undefined && !isRestored;
      if (!isRefused || !chatId || reportedOrders.has(id)) continue;
      reportedOrders.add(id);
      void isChatDeleted(chatId).then((isGone) =>
        isGone ? handleDeletedChat(chat, chatId) : reportUnsent(chat, id),
      );
    }
  });

/**
 * Tells the user, who may never open the message's chat again. The message is marked first, so that they are told only
 * once.
 */
async function reportUnsent(chat: ChatSession, id: string) {
  markUnsent(id);
  const hasArrived = await reportUnlessArrived(chat, id);
  if (hasArrived) forgetOutgoing(id);
}

const returningIds = new Set<string>();

async function returnToComposer(chat: ChatSession, unsent: OutgoingMessage) {
  if (returningIds.has(unsent.id)) return;
  returningIds.add(unsent.id);
  const isDelivered = await wasDelivered(unsent);
  returningIds.delete(unsent.id);
  const message = findOutgoing(unsent.id);
  if (message?.status !== 'unsent') return;
  // The message returns to an empty composer, or if the user has asked for it. After a restart, it may also replace the
  // restored draft, which returns after the send.
  const isFree = !chat.draft.hasText() && !hasAnythingToSend(chat.next.snapshot());
  const mayReplaceDraft = message.isWanted || (message.isRestored && !chat.draft.hasTyped());
  if (isDelivered) {
    forgetOutgoing(message.id);
    invalidateChatLists();
  } else if (!chatIdOf(chat) && (isFree || mayReplaceDraft)) {
    forgetOutgoing(message.id);
    const { typed, attachments, recipe, preset = null, skills, newChat, id, replyId, chatId } = message;
    // If the user sends the same text again, it gets the same ids, so the service stores it only once.
    const earlier = { text: typed, fileIds: attachments.map((file) => file.id), id, replyId, chatId };
    const returned = { attachments, recipe, preset, skills };
    // After a restart, the app has forgotten that this text was pasted. Somebody else may have written it.
    if (message.isTyped === false) rememberPasted(typed);
    chat.draft.putBack(typed, returned, message.isCancelled ? null : earlier);
    applySettingsOfRecipe(chat);
    if (newChat) changeNewChat(chat.next, (now) => (hasNoChoices(now) ? newChat : now));
  }
}
