import type { ChatSession } from '@/chat/screen/stores/chatSession';

/**
 * In place of a conversation without messages, the first that fits: the waiting recipe (`chat.composer`),
 * all chats, the folders or one folder's chats (`chat.explorer`), the home. None of them is built yet.
 */
export function EmptyConversation(_props: { chat: ChatSession }) {
  return null;
}
