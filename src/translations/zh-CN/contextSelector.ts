/*
 * Provides the Simplified Chinese wording for picking contexts and meetings to add to a chat.
 */
import type { getContextSelectorCopy } from '@/contexts/contextSelector.copy';
import type { Translation } from '@/i18n/copy';

export default {
  addContext: '添加上下文',
  addToChat: '添加到对话',
  clearAll: '全部清除',
  contexts: '上下文',
  meetings: '会议',
  searchContexts: '搜索上下文…',
  searchMeetings: '搜索会议…',
  noContexts: '暂无上下文',
  noIndexedMeetings: '暂无已建立索引的会议',
  allMeetings: '全部会议',
  searchAllMeetings: '在你的所有会议中搜索',
  community: '社区',
  done: '完成',
  // Chinese puts the query before the label: ('会议', '预算') gives "未找到与“预算”相关的会议".
  noResults: (label, query) => `未找到与“${query}”相关的${label}`,
  selectedCount: (count) => `已选（${count}）`,
  // The raw count only holds its position; shown is the text displayed.
  documentCount: (_count, shown) => `${shown} 个文档`,
} satisfies Translation<typeof getContextSelectorCopy>;
