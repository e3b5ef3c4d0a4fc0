/*
 * Bengali labels for a refreshable list, with separate failures for loading, refreshing and
 * loading more.
 */
import type { Translation } from '@/i18n/copy';
import type { getListCopy } from '@/ui/list/list.copy';

export default {
  refresh: 'রিফ্রেশ করুন',
  loading: 'লোড হচ্ছে',
  loadFailed: 'তালিকাটি লোড করা যায়নি',
  refreshFailed: 'তালিকাটি রিফ্রেশ করা যায়নি',
  moreFailed: 'আরও লোড করা যায়নি',
} satisfies Translation<typeof getListCopy>;
