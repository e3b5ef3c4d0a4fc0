import { invalidateAllChats } from '@/chat/data/chats';
import { findCachedChat } from '@/chat/data/optimisticEdits';
import { withoutOutgoing } from '@/chat/screen/data/outgoingMessages';
import { untilUserChange } from '@/services/session/userChange';
import { showChange } from '@/services/showChange';
import { type Stop, watch } from '@/services/watchStores';
import { generateChatTitle } from '@/turns/data/chatTransport';
import { chatText } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { isRunning } from '../turn/turn';
import { chatDetailOf, messageList } from './conversation';

/** New chats are called "New Chat" in the user's language. */
const isPlaceholder = (title: string) =>
  ['', 'New Chat', 'Agent Chat', chatText('chat.new')].includes(title.trim());

/** Requests a title once for each chat. After a failure, `startTitles` tries again. */
export function requestChatTitle(
  chat: ChatSession,
  chatId: string,
  text?: () => string | undefined,
  delayMs = 0,
) {
  if (chat.titled.has(chatId)) return;
  chat.titled.add(chatId);
  const userChange = untilUserChange();
  setTimeout(async () => {
    if (userChange.aborted) return;
    const title = await generateChatTitle(chatId, text?.());
    if (!title) chat.titled.delete(chatId);
    else if (isPlaceholder(findCachedChat(chatId)?.title ?? '')) showChange(chatId, { title });
    invalidateAllChats();
  }, delayMs);
}

/** Requests a title after each complete exchange, as long as the chat has none. */
export function startTitles(chat: ChatSession): Stop {
  /** The last exchange that was tried, by chat. */
  const triedExchanges = new Map<string, string>();

  return watch([chat.stored, chat.turn, messageList(chat)], () => {
    const detail = chatDetailOf(chat);
    if (!detail || isRunning(chat) || chat.titled.has(detail.id)) return;
    if (!isPlaceholder(detail.title)) return;

    const messages = withoutOutgoing(chat.messages.getMessages());
    const questionIndex = messages.findLastIndex(({ role }) => role === 'user');
    const question = messages[questionIndex];
    const isAnswered = messages
      .slice(questionIndex + 1)
      .some(({ role, content }) => role === 'assistant' && content.trim());
    if (!question || !isAnswered) return;

    const exchange = `${question.id}:${question.content}`;
    if (triedExchanges.get(detail.id) === exchange) return;
    triedExchanges.set(detail.id, exchange);
    requestChatTitle(chat, detail.id);
  });
}
