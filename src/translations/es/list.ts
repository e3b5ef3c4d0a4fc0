/*
 * Supplies the Spanish status and failure texts for a generic list.
 */
import type { Translation } from '@/i18n/copy';
import type { getListCopy } from '@/ui/list/list.copy';

/**
 * Three failures stay distinct: the first load, a refresh, and fetching further entries.
 */
export default {
  refresh: 'Actualizar',
  loading: 'Cargando',
  loadFailed: 'No se pudo cargar esta lista',
  refreshFailed: 'No se pudo actualizar esta lista',
  moreFailed: 'No se pudo cargar más',
} satisfies Translation<typeof getListCopy>;
