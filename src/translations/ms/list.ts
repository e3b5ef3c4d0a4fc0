/*
 * Supplies the Malay wording for a list's refresh, loading and failure states, checked at compile
 * time against getListCopy.
 */
import type { Translation } from '@/i18n/copy';
import type { getListCopy } from '@/ui/list/list.copy';

export default {
  refresh: 'Segar semula',
  loading: 'Memuatkan',
  loadFailed: 'Tidak dapat memuatkan senarai ini',
  refreshFailed: 'Tidak dapat menyegarkan semula senarai ini',
  moreFailed: 'Tidak dapat memuatkan lagi',
} satisfies Translation<typeof getListCopy>;
