/*
 * Gives a list its Arabic refresh and loading labels, with separate failure messages for loading,
 * refreshing and fetching more.
 */
import type { Translation } from '@/i18n/copy';
import type { getListCopy } from '@/ui/list/list.copy';

export default {
  refresh: 'تحديث',
  loading: 'جارٍ التحميل',
  loadFailed: 'تعذّر تحميل هذه القائمة',
  refreshFailed: 'تعذّر تحديث هذه القائمة',
  moreFailed: 'تعذّر تحميل المزيد',
} satisfies Translation<typeof getListCopy>;
