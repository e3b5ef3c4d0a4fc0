/*
 * Spanish wording for browsing chats and adding them to folders.
 */
import type { getChatExplorerCopy } from '@/chat/history/chatExplorer.copy';
import type { Translation } from '@/i18n/copy';

/**
 * foldersHint and foldersFootnote both say that a chat started in a folder inherits its default
 * contexts, so a change to that rule affects both texts.
 */
export default {
  allChats: 'Todos los chats',
  untitled: 'Chat sin título',
  addChats: 'Añadir chats',
  allAdded: 'Todos los chats recientes ya están en esta carpeta.',
  foldersHint:
    'Las carpetas agrupan chats relacionados, y cada chat que inicias en una hereda sus contextos predeterminados.',
  foldersFootnote: 'Los chats iniciados en una carpeta heredan sus contextos predeterminados.',
} satisfies Translation<typeof getChatExplorerCopy>;
