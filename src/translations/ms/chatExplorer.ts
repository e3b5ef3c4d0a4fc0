import type { getChatExplorerCopy } from '@/chat/history/chatExplorer.copy';
import type { Translation } from '@/i18n/copy';

export default {
  allChats: 'Semua sembang',
  untitled: 'Sembang tanpa tajuk',
  addChats: 'Tambah sembang',
  allAdded: 'Semua sembang terkini sudah ada dalam folder ini.',
  foldersHint:
    'Folder menghimpunkan sembang yang berkaitan — dan setiap sembang yang anda mulakan di dalamnya mewarisi konteks lalai folder itu.',
  foldersFootnote: 'Sembang yang dimulakan dalam folder mewarisi konteks lalainya.',
} satisfies Translation<typeof getChatExplorerCopy>;
