/*
 * Holds further marketplace texts, for its filters, its scopes and a list that couldn't be loaded.
 */
import { defineCopy } from '@/i18n/copy';

export const getMarketplaceMobileCopy = defineCopy('marketplaceMobile', {
  filters: 'Filters',
  type: 'Type',
  category: 'Category',
  allTypes: 'All types',
  prompts: 'Prompts',
  agents: 'Agents',
  public: 'Public',
  scope: 'Whose content',
  loadFailed: 'Couldn’t load the marketplace.',
});
