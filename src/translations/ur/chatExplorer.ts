/*
 * Urdu text for the chat list and its folders. Both folder notes say that a chat started in a
 * folder receives the folder's default contexts; the hint adds that folders keep related chats
 * together.
 */
import type { getChatExplorerCopy } from '@/chat/history/chatExplorer.copy';
import type { Translation } from '@/i18n/copy';

export default {
  allChats: 'تمام چیٹس',
  untitled: 'بلا عنوان چیٹ',
  addChats: 'چیٹس شامل کریں',
  allAdded: 'تمام حالیہ چیٹس پہلے ہی اس فولڈر میں ہیں۔',
  foldersHint:
    'فولڈر متعلقہ چیٹس کو یکجا رکھتے ہیں، اور فولڈر میں شروع کی گئی ہر چیٹ کو اس کے طے شدہ سیاق مل جاتے ہیں۔',
  foldersFootnote: 'فولڈر میں شروع کی گئی چیٹس کو اس کے طے شدہ سیاق مل جاتے ہیں۔',
} satisfies Translation<typeof getChatExplorerCopy>;
