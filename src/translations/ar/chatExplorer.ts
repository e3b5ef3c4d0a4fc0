/*
 * Arabic texts for the list of chats and its folders. Both folder hints say that a chat started in
 * a folder inherits its default contexts, so they must change together.
 */
import type { getChatExplorerCopy } from '@/chat/history/chatExplorer.copy';
import type { Translation } from '@/i18n/copy';

export default {
  allChats: 'كل الدردشات',
  untitled: 'دردشة بلا عنوان',
  addChats: 'إضافة دردشات',
  allAdded: 'كل الدردشات الأخيرة موجودة في هذا المجلد.',
  foldersHint: 'تجمع المجلدات الدردشات المترابطة، وكل دردشة تبدؤها داخل مجلد ترث سياقاته الافتراضية.',
  foldersFootnote: 'الدردشات التي تبدأ داخل مجلد ترث سياقاته الافتراضية.',
} satisfies Translation<typeof getChatExplorerCopy>;
