/*
 * Japanese text for browsing chats and folders. `foldersHint` ends with the exact sentence in
 * `foldersFootnote`, so edit them together.
 */
import type { getChatExplorerCopy } from '@/chat/history/chatExplorer.copy';
import type { Translation } from '@/i18n/copy';

export default {
  allChats: 'すべてのチャット',
  untitled: '無題のチャット',
  addChats: 'チャットを追加',
  allAdded: '最近のチャットはすべてこのフォルダに入っています。',
  foldersHint:
    'フォルダで関連するチャットをまとめられます。フォルダ内で始めたチャットには、デフォルトのコンテキストが引き継がれます。',
  foldersFootnote: 'フォルダ内で始めたチャットには、デフォルトのコンテキストが引き継がれます。',
} satisfies Translation<typeof getChatExplorerCopy>;
