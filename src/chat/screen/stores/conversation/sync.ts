import { QueryObserver } from '@tanstack/react-query';
import { showsTextBeingSent } from '@/chat/composer/data/draft';
import {
  cachedDetail,
  chatDetailQuery,
  loadNewestMessages,
  loadOlderMessages,
  type MessageRow,
} from '@/chat/data/chatDetail';
import { followChatMessages } from '@/chat/data/realtimeMessages';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { userMessageText } from '@/chat/messages/data/userMessageText';
import { forgetOutgoing, isMessageStored, outbox } from '@/chat/messages/stores/outbox';
import { markSeen } from '@/chat/messages/stores/seenMessages';
import {
  refreshInPlace,
  replaceByStored,
  reuseIfEqual,
  withRowsBefore,
} from '@/chat/screen/data/mergeStored';
import { withOutgoing, withoutOutgoing } from '@/chat/screen/data/outgoingMessages';
import { isNotFound, queryClient } from '@/services/queryClient';
import { type Stop, stopAll, watchValue } from '@/services/watchStores';
import { showChatError } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { activeTurnOf, isRunning } from '../turn/turn';
import {
  changeConversation,
  chatDetailOf,
  chatIdOf,
  clearStored,
  endedReplyOf,
  markListAheadOfStored,
  markListInSync,
  noteEarlierLoaded,
  storedChatIdOf,
  updateStored,
  visitOf,
} from './conversation';

/**
 * Keeps the list on screen (`shown`) up to date: the app's copy of the chat (`stored`), and messages that the service
 * doesn't have yet (`outgoing`). During a turn, the list is "ahead": the copy may lack new messages.
 */
export const startSync = (chat: ChatSession): Stop =>
  stopAll([
    watchValue(
      [chat.conversation],
      () => storedChatIdOf(chat),
      (chatId) => (chatId ? followChat(chat, chatId) : clearStored(chat)),
    ),
    watchValue(
      [chat.stored],
      () => chatDetailOf(chat)?.messages,
      () => syncMessages(chat),
    ),
    watchValue(
      [outbox, chat.turn],
      // During a turn, `syncMessages` adds only the voice tasks of the outbox.
      () => (isRunning(chat) ? voiceTasksIn(chat).length : outbox.snapshot()),
      () => syncMessages(chat),
    ),
    watchValue(
      [chat.conversation, chat.next],
      () => isUploadingOutOfSight(chat),
      // When the upload ends, the message's turn shows it.
      () => void (chat.conversation.snapshot().uploadingId && syncMessages(chat)),
    ),
  ]);

/** Whether the list has to show a message that is uploading its files, as the composer shows the next one. */
const isUploadingOutOfSight = (chat: ChatSession) =>
  chat.conversation.snapshot().uploadingId !== null && !showsTextBeingSent(chat.next.snapshot());

function followChat(chat: ChatSession, chatId: string): Stop {
  // The socket for new messages may fail silently. So also refetch when the user returns to the app.
  const observer = new QueryObserver(queryClient, {
    ...chatDetailQuery(chatId),
    staleTime: 0,
    refetchOnWindowFocus: true,
  });
  function publish() {
    const { data, isLoading, isError, error } = observer.getCurrentResult();
    updateStored(chat, { detail: data, isLoading, isError, isGone: isNotFound(error) });
  }
  const stopObserving = observer.subscribe(publish);
  publish();
  // Ignore stored changes of the streaming reply: its stream is newer.
  return stopAll([stopObserving, followChatMessages(chatId, (id) => id === activeTurnOf(chat)?.replyId)]);
}

/** Merges the stored and the outgoing messages into the list. */
export function syncMessages(chat: ChatSession) {
  const stored = chatDetailOf(chat)?.messages;
  for (const message of outgoingOf(chat))
    if (stored && isMessageStored(stored, message)) forgetOutgoing(message.id);

  const before = chat.messages.getMessages();
  let shown = isRunning(chat) ? before : withoutOutgoing(before);
  if (stored) shown = withStored(chat, stored, shown);
  // During a turn, `followUps` adds the messages written for its run.
  shown = withOutgoing(shown, isRunning(chat) ? voiceTasksIn(chat) : outgoingOf(chat));
  if (reuseIfEqual(before, shown) !== before) chat.messages.replaceAll(shown);
}

function outgoingOf(chat: ChatSession) {
  const { uploadingId } = chat.conversation.snapshot();
  // Leave out a message that is being prepared: the composer shows it, and then its turn.
  const isPreparing = chat.preparation.isActive();
  return outbox.snapshot().filter(({ id, chatId, status, runId }) => {
    if (id === uploadingId) return isUploadingOutOfSight(chat);
    const isBeingPrepared = isPreparing && status === 'sending' && !runId;
    return chatId !== null && chatId === chatIdOf(chat) && !isBeingPrepared;
  });
}

/** Tasks ordered in a voice call. They wait for the running turn to end. */
const voiceTasksIn = (chat: ChatSession) => outgoingOf(chat).filter(({ order }) => order);

function withStored(chat: ChatSession, stored: MessageRow[], before: ChatMessage[]) {
  const visit = visitOf(chat);
  const { list } = visit;
  const rows = stored.filter(({ id }) => !visit.removedIds.has(id));
  let shown = before;

  // A new turn was shown before the chat was loaded. Add the earlier messages.
  if (list.is === 'ahead' && list.lacksEarlierMessages) {
    // The turn's message may be stored, too. An agent's has another id there, so compare the text.
    const isLastRowShown =
      activeTurnOf(chat)?.kind === 'agent' && userMessageText(rows.at(-1)?.content) === shown[0]?.content;
    shown = withRowsBefore(shown, isLastRowShown ? rows.slice(0, -1) : rows);
    noteEarlierLoaded(visit);
  }
  if (isRunning(chat)) return shown;
  // The copy may lack messages, or the last reply's end. So only update messages that are in both.
  if (list.is === 'ahead' && (list.endedReplyId || rows.length <= shown.length))
    return refreshInPlace(shown, rows, list.endedReplyId);
  markListInSync(visit);
  return replaceByStored(shown, rows, markSeen);
}

/** Loads the reply again, as the service stores more than it streams. */
export async function syncAfterTurn(chat: ChatSession, replyId: string) {
  const visit = visitOf(chat);
  const chatId = storedChatIdOf(chat);
  if (!chatId) return;
  const isLoaded = await loadNewestMessages(chatId).then(
    () => true,
    () => false,
  );
  if (visit !== visitOf(chat) || endedReplyOf(visit) !== replyId) return;

  // Without the id of an ended reply, the stored version may replace the reply.
  markListAheadOfStored(visit, null);
  if (!isLoaded || isRunning(chat)) return;
  updateStored(chat, { detail: cachedDetail(chatId) });
  const rows = chatDetailOf(chat)?.messages.filter(({ id }) => !visit.removedIds.has(id)) ?? [];
  // The service has all messages of the list.
  if (rows.length >= withoutOutgoing(chat.messages.getMessages()).length) markListInSync(visit);
  syncMessages(chat);
}

export function reloadChat(chat: ChatSession) {
  const chatId = storedChatIdOf(chat);
  if (chatId) void queryClient.invalidateQueries({ queryKey: chatDetailQuery(chatId).queryKey, exact: true });
}

/** Loads the chat again, and shows only its stored messages and those in the outbox. */
export async function showStoredChat(chat: ChatSession, chatId: string) {
  const visit = visitOf(chat);
  const detail = await queryClient.fetchQuery({ ...chatDetailQuery(chatId), staleTime: 0 });
  if (visit !== visitOf(chat) || isRunning(chat)) return detail;
  markListInSync(visit);
  updateStored(chat, { detail });
  syncMessages(chat);
  return detail;
}

export async function loadOlderHistory(chat: ChatSession) {
  const visit = visitOf(chat);
  const chatId = storedChatIdOf(chat);
  if (!chatId) return;
  changeConversation(chat, { showsOlder: true });
  await loadOlderMessages(chatId).catch(() => {
    if (visit === visitOf(chat)) showChatError('error.generic');
  });
}
