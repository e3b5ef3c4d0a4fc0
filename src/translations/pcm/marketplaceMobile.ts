/*
 * Pidgin labels for the marketplace's mobile filters, along with one load-failure message; all are
 * fixed strings with nothing to fill in.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceMobileCopy } from '@/marketplace/marketplaceMobile.copy';

export default {
  filters: 'Filters',
  type: 'Type',
  category: 'Category',
  allTypes: 'All types',
  prompts: 'Prompts',
  agents: 'Agents',
  public: 'Public',
  scope: 'Who get am',
  loadFailed: 'We no fit load the market.',
} satisfies Translation<typeof getMarketplaceMobileCopy>;
