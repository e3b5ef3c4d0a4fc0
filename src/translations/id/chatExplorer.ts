/*
 * Holds Indonesian text for browsing chats and grouping them in folders.
 */
import type { getChatExplorerCopy } from '@/chat/history/chatExplorer.copy';
import type { Translation } from '@/i18n/copy';

/**
 * foldersHint and foldersFootnote both explain that chats started in a folder inherit its context,
 * so keep them consistent.
 */
export default {
  allChats: 'Semua obrolan',
  untitled: 'Obrolan tanpa judul',
  addChats: 'Tambah obrolan',
  allAdded: 'Semua obrolan terbaru sudah ada di folder ini.',
  foldersHint:
    'Folder menyatukan obrolan yang berkaitan, dan setiap obrolan yang dimulai di dalamnya mewarisi konteks bawaannya.',
  foldersFootnote: 'Obrolan yang dimulai dalam folder mewarisi konteks bawaannya.',
} satisfies Translation<typeof getChatExplorerCopy>;
