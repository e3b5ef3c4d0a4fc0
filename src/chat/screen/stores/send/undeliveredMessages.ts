import { chatDetailQuery, isChatDeleted } from '@/chat/data/chatDetail';
import type { FullChat } from '@/chat/data/chats';
import {
  changeOutgoing,
  forgetOutgoing,
  isMessageStored,
  isRecentEnoughToSend,
  type OutgoingMessage,
  outbox,
} from '@/chat/messages/stores/outbox';
import { isNotFound, queryClient } from '@/services/queryClient';
import { singleFlight } from '@/services/singleFlight';
import { type Stop, watchValue } from '@/services/watchStores';
import { listHarnessRuns } from '@/turns/data/harnessControls';
import type { ChatSession } from '../chatSession';
import { scopeOfChat } from '../choices/scope';
import { chatIdOf, visitOf } from '../conversation/conversation';
import { handleDeletedChat } from '../conversation/deletedChat';
import { isBusy } from '../turn/turn';
import { deliverUnseen, giveUp } from '../turn/unseenDelivery';
import type { Parcel } from './parcel';
import { openStream } from './sendSteps';

const CHECK_INTERVAL_MS = 15_000;

/**
 * Whether no request is delivering this message: it is from before a restart, or its run (`runId`) may have ended
 * without it. Voice tasks (`order`) are sent elsewhere.
 */
const isUndelivered = ({ status, runId, isRestored, order }: OutgoingMessage) =>
  status === 'sending' && !order && (runId !== undefined || isRestored === true);

/** `followUps` handles the messages for the run on screen. */
const findUndelivered = (chat: ChatSession) =>
  outbox
    .snapshot()
    .filter((message) => isUndelivered(message) && !(isBusy(chat) && message.chatId === chatIdOf(chat)));

/**
 * Delivers messages that were left behind when the app was closed, or that a run didn't accept, unless the service has
 * them.
 */
export const startUndeliveredMessages = (chat: ChatSession): Stop =>
  watchValue(
    [outbox, chat.conversation, chat.turn, chat.preparation],
    // The chats' ids as one text, after the visit's key: opening a conversation starts a new check.
    () => [...new Set([visitOf(chat).key, ...findUndelivered(chat).map(({ chatId }) => chatId)])].join(),
    (value) => {
      const [, ...chatIds] = value.split(',');
      if (chatIds.length === 0) return;
      const check = () => {
        for (const chatId of chatIds)
          deliverNext(chat, chatId).catch((error) =>
            console.warn('[Outbox] Failed to look after a chat:', error),
          );
      };
      check();
      const timer = setInterval(check, CHECK_INTERVAL_MS);
      return () => clearInterval(timer);
    },
  );

const deliverNext = singleFlight(
  async (chat: ChatSession, chatId: string) => {
    const reading = queryClient.fetchQuery({ ...chatDetailQuery(chatId), staleTime: 0 });
    const detail = await reading.catch((error) => {
      if (!isNotFound(error)) throw error;
    });
    if (!detail) return handleDeletedChat(chat, chatId);
    const runs = await listHarnessRuns(chatId);

    const isDelivered = (message: OutgoingMessage) =>
      isMessageStored(detail.messages, message) ||
      runs.some(({ messageId: replyId }) => replyId === message.replyId);
    const undelivered = findUndelivered(chat).filter((message) => message.chatId === chatId);
    for (const message of undelivered) if (isDelivered(message)) forgetOutgoing(message.id);
    const next = undelivered.find((message) => !isDelivered(message));
    const isSendingAnother = outbox
      .snapshot()
      .some(
        (message) => message.chatId === chatId && message.status === 'sending' && !isUndelivered(message),
      );
    // A chat has only one turn at a time.
    if (next && !isSendingAnother && !runs.some(({ status }) => status === 'running'))
      deliver(chat, next, detail);
  },
  (_, chatId) => chatId,
);

function deliver(chat: ChatSession, undelivered: OutgoingMessage, detail: FullChat) {
  // With these changes, the next check doesn't find the message again.
  const changes = { runId: undefined, isRestored: false };
  const message = { ...undelivered, ...changes };
  changeOutgoing(message.id, changes);
  const selection = chat.selection.snapshot();
  const parcel: Parcel = {
    message,
    scope: scopeOfChat(detail),
    selection,
    folderId: null,
    takeFromComposer: () => ({}),
    putBack() {},
  };
  // `[]`: the service has the chat's earlier messages.
  if (isRecentEnoughToSend(message))
    deliverUnseen(chat, parcel, (callbacks) => openStream(parcel, [], callbacks));
  else void giveUp(chat, parcel);
}

/** Offers to save unsent messages whose chat was deleted on another device. */
export async function offerMessagesOfDeletedChats(chat: ChatSession) {
  const unsent = outbox.snapshot().filter(({ status, isNewChat }) => status === 'unsent' && !isNewChat);
  for (const chatId of new Set(unsent.map((message) => message.chatId)))
    if (chatId && (await isChatDeleted(chatId))) void handleDeletedChat(chat, chatId);
}
