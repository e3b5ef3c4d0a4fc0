import { QueryObserver } from '@tanstack/react-query';
import { showsHanded } from '@/chat/composer/data/draft';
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
import { forgetOutgoing, isAmong, outbox } from '@/chat/messages/stores/outbox';
import { markSeen } from '@/chat/messages/stores/seenMessages';
import { orSame, refreshInPlace, replaceByStored, withRowsBefore } from '@/chat/screen/data/mergeStored';
import { withOutgoing, withoutOutgoing } from '@/chat/screen/data/outgoingMessages';
import { isGone, queryClient } from '@/services/queryClient';
import { type Stop, stopAll, watchValue } from '@/services/watchStores';
import { showChatError } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { isRunning, turnOf } from '../turn/turn';
import {
  changeConversation,
  chatIdOf,
  detailOf,
  endedReplyOf,
  followCopy,
  forgetCopy,
  goAhead,
  noteThatPastHasCome,
  storedChatIdOf,
  takeCopy,
  visitOf,
} from './conversation';

/** Keeps the service's copy of the open chat current, and the list in step with it. */
export const startSync = (chat: ChatSession): Stop =>
  stopAll([
    watchValue(
      [chat.conversation],
      () => storedChatIdOf(chat),
      (chatId) => (chatId ? followChat(chat, chatId) : forgetCopy(chat)),
    ),
    watchValue(
      [chat.stored],
      () => detailOf(chat)?.messages,
      () => syncMessages(chat),
    ),
    watchValue(
      [outbox, chat.turn],
      () => (isRunning(chat) ? ordersIn(chat).length : outbox.snapshot()),
      () => syncMessages(chat),
    ),
    watchValue(
      [chat.conversation, chat.next],
      () => isUploadingOutOfSight(chat),
      // After the upload its turn shows it.
      () => void (chat.conversation.snapshot().uploadingId && syncMessages(chat)),
    ),
  ]);

/** Its user has typed on in the composer while the files of their message are being uploaded. */
const isUploadingOutOfSight = (chat: ChatSession) =>
  chat.conversation.snapshot().uploadingId !== null && !showsHanded(chat.next.snapshot().words);

function followChat(chat: ChatSession, chatId: string): Stop {
  // The news of its messages comes by a socket, which may be blocked, or have died in silence.
  const observer = new QueryObserver(queryClient, {
    ...chatDetailQuery(chatId),
    staleTime: 0,
    refetchOnWindowFocus: true,
  });
  function publish() {
    const { data, isLoading, isError, error } = observer.getCurrentResult();
    takeCopy(chat, { detail: data, isLoading, isError, isGone: isGone(error) });
  }
  const stopObserving = observer.subscribe(publish);
  publish();
  return stopAll([stopObserving, followChatMessages(chatId, (id) => id === turnOf(chat)?.replyId)]);
}

/** The one way in which stored messages get into the list, and those that the service doesn't have yet. */
export function syncMessages(chat: ChatSession) {
  const stored = detailOf(chat)?.messages;
  for (const message of outgoingOf(chat)) if (stored && isAmong(stored, message)) forgetOutgoing(message.id);

  const before = chat.messages.getMessages();
  let shown = isRunning(chat) ? before : withoutOutgoing(before);
  if (stored) shown = withStored(chat, stored, shown);
  shown = withOutgoing(shown, isRunning(chat) ? ordersIn(chat) : outgoingOf(chat));
  if (orSame(before, shown) !== before) chat.messages.replaceAll(shown);
}

function outgoingOf(chat: ChatSession) {
  const { uploadingId } = chat.conversation.snapshot();
  // What is just being prepared still stands in the composer, and its turn will show it.
  const isPreparing = chat.preparation.isActive();
  return outbox.snapshot().filter(({ id, chatId, status, runId }) => {
    if (id === uploadingId) return isUploadingOutOfSight(chat);
    return chatId !== null && chatId === chatIdOf(chat) && !(isPreparing && status === 'sending' && !runId);
  });
}

/** They wait for the turn that runs. */
const ordersIn = (chat: ChatSession) => outgoingOf(chat).filter(({ order }) => order);

function withStored(chat: ChatSession, stored: MessageRow[], before: ChatMessage[]) {
  const visit = visitOf(chat);
  const { list } = visit;
  const rows = stored.filter(({ id }) => !visit.cutIds.has(id));
  let shown = before;

  // A turn that began before the chat had loaded doesn't keep its past from showing.
  if (list.is === 'ahead' && list.lacksPast) {
    // An agent's own message may be among the rows already, under another id.
    const isOwn =
      turnOf(chat)?.kind === 'agent' && userMessageText(rows.at(-1)?.content) === shown[0]?.content;
    shown = withRowsBefore(shown, isOwn ? rows.slice(0, -1) : rows);
    noteThatPastHasCome(visit);
  }
  if (isRunning(chat)) return shown;
  if (list.is === 'ahead' && (list.endedReplyId || rows.length <= shown.length))
    return refreshInPlace(shown, rows, list.endedReplyId);
  followCopy(visit);
  return replaceByStored(shown, rows, markSeen);
}

/** The service keeps more with a reply than it streams, and the channel passed over its row while it did. */
export async function syncAfterTurn(chat: ChatSession, replyId: string) {
  const visit = visitOf(chat);
  const chatId = storedChatIdOf(chat);
  if (!chatId) return;
  const isLoaded = await loadNewestMessages(chatId).then(
    () => true,
    () => false,
  );
  if (visit !== visitOf(chat) || endedReplyOf(visit) !== replyId) return;

  goAhead(visit, null);
  if (!isLoaded || isRunning(chat)) return;
  takeCopy(chat, { detail: cachedDetail(chatId) });
  const rows = detailOf(chat)?.messages.filter(({ id }) => !visit.cutIds.has(id)) ?? [];
  if (rows.length >= withoutOutgoing(chat.messages.getMessages()).length) followCopy(visit);
  syncMessages(chat);
}

export function reloadChat(chat: ChatSession) {
  const chatId = storedChatIdOf(chat);
  if (chatId) void queryClient.invalidateQueries({ queryKey: chatDetailQuery(chatId).queryKey, exact: true });
}

/** Reads the chat again and makes the list what the service has, whatever it showed. */
export async function takeStoredChat(chat: ChatSession, chatId: string) {
  const visit = visitOf(chat);
  const detail = await queryClient.fetchQuery({ ...chatDetailQuery(chatId), staleTime: 0 });
  if (visit !== visitOf(chat) || isRunning(chat)) return detail;
  followCopy(visit);
  takeCopy(chat, { detail });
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
