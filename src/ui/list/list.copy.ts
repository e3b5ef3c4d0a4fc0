/*
 * Holds the texts for a list's refresh button, loading state and failures.
 */
import { defineCopy } from '@/i18n/copy';

export const getListCopy = defineCopy('list', {
  refresh: 'Refresh',
  loading: 'Loading',
  loadFailed: "Couldn't load this list",
  refreshFailed: "Couldn't refresh this list",
  moreFailed: "Couldn't load more",
});
