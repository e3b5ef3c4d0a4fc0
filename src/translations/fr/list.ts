/*
 * French list status texts, with separate failures for the first load, a refresh and loading
 * further items.
 */
import type { Translation } from '@/i18n/copy';
import type { getListCopy } from '@/ui/list/list.copy';

export default {
  refresh: 'Actualiser',
  loading: 'Chargement',
  loadFailed: 'Impossible de charger cette liste',
  refreshFailed: 'Impossible d’actualiser cette liste',
  moreFailed: 'Impossible de charger la suite',
} satisfies Translation<typeof getListCopy>;
