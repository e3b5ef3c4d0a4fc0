/*
 * Gives Indonesian labels for the marketplace filters, naming type, category and whose content is
 * shown, with a message for a failed load.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceMobileCopy } from '@/marketplace/marketplaceMobile.copy';

export default {
  filters: 'Filter',
  type: 'Jenis',
  category: 'Kategori',
  allTypes: 'Semua jenis',
  prompts: 'Prompt',
  agents: 'Agen',
  public: 'Publik',
  scope: 'Konten siapa',
  loadFailed: 'Gagal memuat Pasar.',
} satisfies Translation<typeof getMarketplaceMobileCopy>;
