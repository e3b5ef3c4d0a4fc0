/*
 * Provides Russian text for listing chats and adding them to folders. Two entries explain that
 * chats started in a folder get its default contexts, so they should change together.
 */
import type { getChatExplorerCopy } from '@/chat/history/chatExplorer.copy';
import type { Translation } from '@/i18n/copy';

export default {
  allChats: 'Все чаты',
  untitled: 'Чат без названия',
  addChats: 'Добавить чаты',
  allAdded: 'Все недавние чаты уже в этой папке.',
  foldersHint:
    'Папки объединяют связанные чаты, а каждый начатый в папке чат получает её контексты по умолчанию.',
  foldersFootnote: 'Чаты, начатые в папке, получают её контексты по умолчанию.',
} satisfies Translation<typeof getChatExplorerCopy>;
