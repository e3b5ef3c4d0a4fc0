/*
 * Holds the Japanese wording for picking contexts and meetings to add to a chat, with functions
 * for the empty-search and count messages.
 */
import type { getContextSelectorCopy } from '@/contexts/contextSelector.copy';
import type { Translation } from '@/i18n/copy';

export default {
  addContext: 'コンテキストを追加',
  addToChat: 'チャットに追加',
  clearAll: 'すべてクリア',
  contexts: 'コンテキスト',
  meetings: '会議',
  searchContexts: 'コンテキストを検索…',
  searchMeetings: '会議を検索…',
  noContexts: 'コンテキストはまだありません',
  noIndexedMeetings: 'インデックス済みの会議はまだありません',
  allMeetings: 'すべての会議',
  searchAllMeetings: 'すべての会議から検索',
  community: 'コミュニティ',
  done: '完了',
  // Japanese puts the query before the label, so the output reverses the parameter order; callers
  // still pass label first.
  noResults: (label, query) => `「${query}」に一致する${label}は見つかりません`,
  selectedCount: (count) => `選択済み（${count}）`,
  // Prints the already formatted number; the first parameter keeps the position the signature
  // needs.
  documentCount: (_count, shown) => `${shown}件のドキュメント`,
} satisfies Translation<typeof getContextSelectorCopy>;
