/*
 * Holds the Simplified Chinese text for organising chats into folders and explaining inherited
 * default contexts.
 */
import type { getChatExplorerCopy } from '@/chat/history/chatExplorer.copy';
import type { Translation } from '@/i18n/copy';

export default {
  allChats: '全部对话',
  untitled: '未命名对话',
  addChats: '添加对话',
  allAdded: '最近的对话都已在此文件夹中。',
  foldersHint: '文件夹可将相关对话归在一起，在其中发起的每个对话都会继承它的默认上下文。',
  foldersFootnote: '在文件夹中发起的对话会继承它的默认上下文。',
} satisfies Translation<typeof getChatExplorerCopy>;
