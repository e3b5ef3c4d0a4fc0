/*
 * Nigerian Pidgin text for a chat list and its folders.
 */
import type { getChatExplorerCopy } from '@/chat/history/chatExplorer.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Both folder texts state that chats started inside a folder use its default contexts, so a change
 * to that behaviour affects the two of them.
 */
export default {
  allChats: 'All chats',
  untitled: 'Chat wey no get title',
  addChats: 'Add chats',
  allAdded: 'All your recent chats don already dey this folder.',
  foldersHint:
    'Folders dey keep chats wey relate for one place — and any chat wey you start inside one go use the folder default contexts.',
  foldersFootnote: 'Chats wey you start inside folder go use the folder default contexts.',
} satisfies Translation<typeof getChatExplorerCopy>;
