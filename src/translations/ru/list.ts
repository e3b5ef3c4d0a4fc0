/*
 * Holds the Russian states of a generic list, with separate failure messages for the first load, a
 * refresh and loading more items.
 */
import type { Translation } from '@/i18n/copy';
import type { getListCopy } from '@/ui/list/list.copy';

export default {
  refresh: 'Обновить',
  loading: 'Загрузка',
  loadFailed: 'Не удалось загрузить список',
  refreshFailed: 'Не удалось обновить список',
  moreFailed: 'Не удалось загрузить ещё',
} satisfies Translation<typeof getListCopy>;
