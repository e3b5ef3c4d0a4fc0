/*
 * Brazilian Portuguese status texts for a list, with separate failure messages for first load,
 * refresh and loading more.
 */
import type { Translation } from '@/i18n/copy';
import type { getListCopy } from '@/ui/list/list.copy';

export default {
  refresh: 'Atualizar',
  loading: 'Carregando',
  loadFailed: 'Não foi possível carregar esta lista',
  refreshFailed: 'Não foi possível atualizar esta lista',
  moreFailed: 'Não foi possível carregar mais',
} satisfies Translation<typeof getListCopy>;
