/*
 * Binds the history drawer to the session: its open state is the `history` entry, and its choices
 * become calls that open a conversation, select a folder or show a list.
 */
import { ChatHistoryDrawer } from '@/chat/history/components/drawer/ChatHistoryDrawer';
import type { ChatSession } from '@/chat/screen/stores/chatSession';
import { useChatId } from '@/chat/screen/stores/conversation/conversation';
import { openConversation } from '@/chat/screen/stores/conversation/openConversation';
import {
  closeSheet,
  leaveFolders,
  openSheet,
  selectFolder,
  setAllChatsOpen,
  useSheet,
} from '@/chat/screen/stores/sheets';

export function HistoryDrawer({ chat }: { chat: ChatSession }) {
  // Choosing a chat here also leaves the folder, as the drawer is not limited to one. An empty
  // folder value means that no folder is wanted, so it calls `leaveFolders` instead of storing the
  // value.
  return (
    <ChatHistoryDrawer
      isOpen={useSheet(chat, 'history') === true}
      onOpen={() => openSheet(chat, 'history', true)}
      onClose={() => closeSheet(chat, 'history')}
      currentChatId={useChatId(chat)}
      onSelectChat={(chatId) => openConversation(chat, chatId, { leaveFolder: true })}
      // Only sets the focus: the drawer has already opened the new conversation with `onSelectChat(null)`.
      onNewChat={chat.draft.focusOnDesktop}
      onOpenSettings={() => openSheet(chat, 'settings', true)}
      onFolderSelected={(value) => (value ? selectFolder(chat, value) : leaveFolders(chat))}
      onShowAllChats={() => setAllChatsOpen(chat, true)}
    />
  );
}
