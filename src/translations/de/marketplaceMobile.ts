/*
 * Holds German labels for the marketplace's filters by type, category and ownership, plus its load
 * failure message, as a flat object of fixed strings.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceMobileCopy } from '@/marketplace/marketplaceMobile.copy';

export default {
  filters: 'Filter',
  type: 'Typ',
  category: 'Kategorie',
  allTypes: 'Alle Typen',
  prompts: 'Prompts',
  agents: 'Agenten',
  public: 'Öffentlich',
  scope: 'Wessen Inhalte',
  loadFailed: 'Der Marktplatz konnte nicht geladen werden.',
} satisfies Translation<typeof getMarketplaceMobileCopy>;
