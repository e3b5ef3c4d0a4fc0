/*
 * Holds the Malay labels for marketplace filters, including types, categories and scope, plus the
 * message shown when loading fails.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceMobileCopy } from '@/marketplace/marketplaceMobile.copy';

export default {
  filters: 'Penapis',
  type: 'Jenis',
  category: 'Kategori',
  allTypes: 'Semua jenis',
  prompts: 'Prom',
  agents: 'Ejen',
  public: 'Awam',
  scope: 'Kandungan siapa',
  loadFailed: 'Tidak dapat memuatkan pasaran.',
} satisfies Translation<typeof getMarketplaceMobileCopy>;
