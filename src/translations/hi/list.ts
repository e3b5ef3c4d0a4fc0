/*
 * Supplies Hindi list status texts, with separate failures for the first load, a refresh and
 * loading further entries.
 */
import type { Translation } from '@/i18n/copy';
import type { getListCopy } from '@/ui/list/list.copy';

export default {
  refresh: 'रीफ़्रेश करें',
  loading: 'लोड हो रहा है',
  loadFailed: 'यह सूची लोड नहीं हो सकी',
  refreshFailed: 'यह सूची रीफ़्रेश नहीं हो सकी',
  moreFailed: 'आगे की सूची लोड नहीं हो सकी',
} satisfies Translation<typeof getListCopy>;
