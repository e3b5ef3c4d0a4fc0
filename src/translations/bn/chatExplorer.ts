/*
 * Bengali wording for the full chat list and its folders. The hint and the footnote both say that
 * a chat started inside a folder inherits its default contexts, so they need to stay in agreement.
 */
import type { getChatExplorerCopy } from '@/chat/history/chatExplorer.copy';
import type { Translation } from '@/i18n/copy';

export default {
  allChats: 'সব চ্যাট',
  untitled: 'শিরোনামহীন চ্যাট',
  addChats: 'চ্যাট যোগ করুন',
  allAdded: 'সাম্প্রতিক সব চ্যাট আগে থেকেই এই ফোল্ডারে আছে।',
  foldersHint:
    'ফোল্ডার সম্পর্কিত চ্যাটগুলো একসঙ্গে রাখে — আর ফোল্ডারের ভেতরে শুরু করা প্রতিটি চ্যাট তার ডিফল্ট প্রসঙ্গ নিজে থেকেই পেয়ে যায়।',
  foldersFootnote: 'ফোল্ডারের ভেতরে শুরু করা চ্যাট তার ডিফল্ট প্রসঙ্গ নিজে থেকেই পেয়ে যায়।',
} satisfies Translation<typeof getChatExplorerCopy>;
