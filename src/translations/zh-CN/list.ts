/*
 * Gives lists their Simplified Chinese loading text, with separate failures for first load,
 * refresh and further pages.
 */
import type { Translation } from '@/i18n/copy';
import type { getListCopy } from '@/ui/list/list.copy';

export default {
  refresh: '刷新',
  loading: '加载中',
  loadFailed: '无法加载此列表',
  refreshFailed: '无法刷新此列表',
  moreFailed: '无法加载更多',
} satisfies Translation<typeof getListCopy>;
