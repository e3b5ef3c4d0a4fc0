import { invalidateAllChats } from '@/chat/data/chats';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { type Stop, stopAll, watchValue } from '@/services/watchStores';
import {
  isCallActive,
  type LiveBootstrappedChat,
  type LiveSavedChat,
  type LiveSavedMessage,
} from '@/voice/engine/liveVoice';
import type { ChatSession } from '../chatSession';
import { assignChat } from '../choices/scope';
import { chatIdOf, markListAheadOfStored, visitOf } from '../conversation/conversation';
import { openConversation } from '../conversation/openConversation';
import { requestChatTitle } from '../conversation/titles';
import { closeSheet } from '../sheets';
import { isCallInConversation } from './voice';

const TITLE_DELAY_MS = 400;

/** If a call begins in a conversation without a chat, the call creates one. At the end, the chat gets what was said. */
export const followCallsChat = (chat: ChatSession): Stop =>
  stopAll([
    watchValue(
      [chat.call],
      () => chat.call.snapshot().lastBootstrappedChat,
      (started) => {
        if (started) handleCreatedChat(chat, started);
      },
    ),
    watchValue(
      [chat.call],
      () => chat.call.snapshot().lastSavedChat,
      (saved) => {
        if (saved) handleSavedCall(chat, saved);
      },
    ),
  ]);

/** Opens the call's chat. If the call's conversation is on screen already, only gives it the chat's id. */
export function showCallsChat(chat: ChatSession, chatId: string) {
  if (chatIdOf(chat) === chatId) return;
  if (!isCallInConversation(chat, chatId)) return openConversation(chat, chatId);
  assignChat(chat, chatId, chat.conversation.snapshot().isChatUnconfirmed);
}

function handleCreatedChat(chat: ChatSession, { chatId, initialTranscript }: LiveBootstrappedChat) {
  if (isCallInConversation(chat, chatId)) showCallsChat(chat, chatId);
  if (!initialTranscript) return;
  // Read the text late: the call transcribes the rest while the model answers.
  const readTranscript = () =>
    chat.call
      .snapshot()
      .turns.find(({ role, transcript }) => role === 'user' && transcript.startsWith(initialTranscript))
      ?.transcript ?? initialTranscript;
  requestChatTitle(chat, chatId, readTranscript, TITLE_DELAY_MS);
}

function handleSavedCall(
  chat: ChatSession,
  { chatId, insteadOf: originalChatId = chatId, isLate, messages }: LiveSavedChat,
) {
  // If the call's own chat (`originalChatId`) was deleted, `chatId` replaces it. `isLate`: the messages are from an
  // earlier call, and don't belong to a new conversation.
  const isShown = isLate ? chatIdOf(chat) === originalChatId : isCallInConversation(chat, originalChatId);
  if (isShown && originalChatId !== chatId) openConversation(chat, chatId);
  else if (isShown) {
    chat.messages.append(messages.filter(({ id }) => !chat.messages.getMessage(id)).map(toMessage));
    markListAheadOfStored(visitOf(chat));
    showCallsChat(chat, chatId);
  }
  invalidateAllChats();
}

const toMessage = ({
  createdAt,
  voiceMetadata,
  modelName,
  liveTurnKey,
  ...said
}: LiveSavedMessage): ChatMessage => ({
  ...said,
  createdAt: Date.parse(createdAt) || undefined,
  voiceMetadata: voiceMetadata ?? { v: 1, kind: 'speech' },
  model_used: modelName ?? 'google/gemini-live',
  liveTurnKey: liveTurnKey ?? undefined,
});

/**
 * Ends the call when the user opens another stored chat. In a new conversation, the call goes on until that gets a
 * chat.
 */
export const endCallOfOtherChat = (chat: ChatSession): Stop =>
  watchValue(
    [chat.call, chat.conversation],
    () => isCallActive(chat.call.snapshot()) && chatIdOf(chat) !== null && !isCallInConversation(chat),
    (isInOtherChat) => {
      if (!isInOtherChat) return;
      void chat.call.disconnect();
      closeSheet(chat, 'liveVoice');
    },
  );
