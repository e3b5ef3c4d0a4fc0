/*
 * Supplies the English texts of the chat explorer, including the title for chats without one and
 * the hints on how folders work.
 */
import { defineCopy } from '@/i18n/copy';

export const getChatExplorerCopy = defineCopy('chatExplorer', {
  allChats: 'All chats',
  untitled: 'Untitled chat',
  addChats: 'Add chats',
  allAdded: 'Every recent chat is already in this folder.',
  foldersHint:
    'Folders keep related chats together — and every chat you start inside one inherits its default contexts.',
  foldersFootnote: 'Chats started inside a folder inherit its default contexts.',
});
