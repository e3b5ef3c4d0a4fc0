/*
 * French labels for the mobile marketplace filters and its load failure, all fixed strings with no
 * values to insert.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceMobileCopy } from '@/marketplace/marketplaceMobile.copy';

export default {
  filters: 'Filtres',
  type: 'Type',
  category: 'Catégorie',
  allTypes: 'Tous les types',
  prompts: 'Prompts',
  agents: 'Agents',
  public: 'Public',
  scope: 'Origine du contenu',
  loadFailed: 'Impossible de charger la Place de marché.',
} satisfies Translation<typeof getMarketplaceMobileCopy>;
