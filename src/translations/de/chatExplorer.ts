/*
 * German text for browsing chats and adding them to folders.
 */
import type { getChatExplorerCopy } from '@/chat/history/chatExplorer.copy';
import type { Translation } from '@/i18n/copy';

/**
 * foldersHint and foldersFootnote state the same rule, that chats begun in a folder take over its
 * default contexts, so change them together.
 */
export default {
  allChats: 'Alle Chats',
  untitled: 'Unbenannter Chat',
  addChats: 'Chats hinzufügen',
  allAdded: 'Alle letzten Chats sind schon in diesem Ordner.',
  foldersHint:
    'Ordner halten verwandte Chats zusammen – und jeder Chat, den du in einem Ordner beginnst, übernimmt dessen Standardkontexte.',
  foldersFootnote: 'In einem Ordner begonnene Chats übernehmen seine Standardkontexte.',
} satisfies Translation<typeof getChatExplorerCopy>;
