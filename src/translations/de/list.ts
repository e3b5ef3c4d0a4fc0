/*
 * Supplies the German wording for a list's refresh control, its loading state and three separate
 * failures, checked at compile time against the type taken from getListCopy.
 */
import type { Translation } from '@/i18n/copy';
import type { getListCopy } from '@/ui/list/list.copy';

export default {
  refresh: 'Aktualisieren',
  loading: 'Lädt',
  loadFailed: 'Diese Liste konnte nicht geladen werden',
  refreshFailed: 'Diese Liste konnte nicht aktualisiert werden',
  moreFailed: 'Mehr konnte nicht geladen werden',
} satisfies Translation<typeof getListCopy>;
