/*
 * Gives lists their Urdu loading text, with separate failures for the first load, a refresh and
 * loading more.
 */
import type { Translation } from '@/i18n/copy';
import type { getListCopy } from '@/ui/list/list.copy';

export default {
  refresh: 'تازہ کریں',
  loading: 'لوڈ ہو رہا ہے',
  loadFailed: 'یہ فہرست لوڈ نہیں ہو سکی',
  refreshFailed: 'یہ فہرست تازہ نہیں ہو سکی',
  moreFailed: 'مزید لوڈ نہیں ہو سکا',
} satisfies Translation<typeof getListCopy>;
