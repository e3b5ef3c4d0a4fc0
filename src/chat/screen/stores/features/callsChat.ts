import { markAllStale } from '@/chat/data/chats';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { type Stop, stopAll, watchValue } from '@/services/watchStores';
import {
  isCallActive,
  type LiveBootstrappedChat,
  type LiveSavedChat,
  type LiveSavedMessage,
} from '@/voice/engine/liveVoice';
import type { ChatSession } from '../chatSession';
import { takeChat } from '../choices/scope';
import { chatIdOf, goAhead, visitOf } from '../conversation/conversation';
import { openConversation } from '../conversation/openConversation';
import { requestChatTitle } from '../conversation/titles';
import { closeSheet } from '../sheets';
import { isCallsConversation } from './voice';

const TITLE_DELAY_MS = 400;

/** The conversation takes the chat that its call makes, and then what was said. */
export const followCallsChat = (chat: ChatSession): Stop =>
  stopAll([
    watchValue(
      [chat.call],
      () => chat.call.snapshot().lastBootstrappedChat,
      (started) => {
        if (started) takeBootstrapped(chat, started);
      },
    ),
    watchValue(
      [chat.call],
      () => chat.call.snapshot().lastSavedChat,
      (saved) => {
        if (saved) takeSaved(chat, saved);
      },
    ),
  ]);

/** Opens it, unless the conversation on screen is the call's own: that stays, and has this chat from now on. */
export function showCallsChat(chat: ChatSession, chatId: string) {
  if (chatIdOf(chat) === chatId) return;
  if (!isCallsConversation(chat, chatId)) return openConversation(chat, chatId);
  takeChat(chat, chatId, chat.conversation.snapshot().isMinted);
}

function takeBootstrapped(chat: ChatSession, { chatId, initialTranscript }: LiveBootstrappedChat) {
  if (isCallsConversation(chat, chatId)) showCallsChat(chat, chatId);
  if (!initialTranscript) return;
  // The rest of them is written down while the model answers.
  const readWords = () =>
    chat.call
      .snapshot()
      .turns.find(({ role, transcript }) => role === 'user' && transcript.startsWith(initialTranscript))
      ?.transcript ?? initialTranscript;
  requestChatTitle(chat, chatId, readWords, TITLE_DELAY_MS);
}

function takeSaved(chat: ChatSession, { chatId, insteadOf = chatId, isLate, messages }: LiveSavedChat) {
  // An earlier call's chat must not become that of a new conversation, nor of the call that runs in it.
  const isShown = isLate ? chatIdOf(chat) === insteadOf : isCallsConversation(chat, insteadOf);
  if (isShown && insteadOf !== chatId) openConversation(chat, chatId);
  else if (isShown) {
    chat.messages.append(messages.filter(({ id }) => !chat.messages.getMessage(id)).map(toMessage));
    goAhead(visitOf(chat));
    showCallsChat(chat, chatId);
  }
  markAllStale();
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

/** Another chat ends the call. A new conversation doesn't: the call's words go on into its own chat. */
export const endCallOfOtherChat = (chat: ChatSession): Stop =>
  watchValue(
    [chat.call, chat.conversation],
    () => isCallActive(chat.call.snapshot()) && chatIdOf(chat) !== null && !isCallsConversation(chat),
    (isOthers) => {
      if (!isOthers) return;
      void chat.call.disconnect();
      closeSheet(chat, 'liveVoice');
    },
  );
