/*
 * Gives Nepali wording for a refreshable list, with separate messages for a failed load, a failed
 * refresh and a failure to load more.
 */
import type { Translation } from '@/i18n/copy';
import type { getListCopy } from '@/ui/list/list.copy';

export default {
  refresh: 'रिफ्रेस गर्नुहोस्',
  loading: 'लोड हुँदै छ',
  loadFailed: 'यो सूची लोड गर्न सकिएन',
  refreshFailed: 'यो सूची रिफ्रेस गर्न सकिएन',
  moreFailed: 'थप लोड गर्न सकिएन',
} satisfies Translation<typeof getListCopy>;
