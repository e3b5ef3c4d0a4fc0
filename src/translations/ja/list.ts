/*
 * Holds the Japanese loading, refresh and failure texts for a list, with separate messages for
 * first load, refresh and loading more.
 */
import type { Translation } from '@/i18n/copy';
import type { getListCopy } from '@/ui/list/list.copy';

export default {
  refresh: '更新',
  loading: '読み込み中',
  loadFailed: 'このリストを読み込めませんでした',
  refreshFailed: 'このリストを更新できませんでした',
  moreFailed: '続きを読み込めませんでした',
} satisfies Translation<typeof getListCopy>;
