/*
 * Supplies generic Indonesian list texts, telling first-load, refresh and load-more failures
 * apart.
 */
import type { Translation } from '@/i18n/copy';
import type { getListCopy } from '@/ui/list/list.copy';

export default {
  refresh: 'Segarkan',
  loading: 'Memuat',
  loadFailed: 'Gagal memuat daftar ini',
  refreshFailed: 'Gagal menyegarkan daftar ini',
  moreFailed: 'Gagal memuat lagi',
} satisfies Translation<typeof getListCopy>;
