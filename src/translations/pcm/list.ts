/*
 * Supplies Nigerian Pidgin wording for a list's loading state and its three failure cases: first
 * load, refresh and paging.
 */
import type { Translation } from '@/i18n/copy';
import type { getListCopy } from '@/ui/list/list.copy';

export default {
  refresh: 'Refresh',
  loading: 'E dey load',
  loadFailed: 'We no fit load this list',
  refreshFailed: 'We no fit refresh this list',
  moreFailed: 'We no fit load more',
} satisfies Translation<typeof getListCopy>;
