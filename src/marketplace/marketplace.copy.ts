/*
 * Holds the English texts of the marketplace. Entries that depend on the content type or the
 * search are functions, which take the label already translated.
 */
import { defineCopy } from '@/i18n/copy';
import { MARKETPLACE_NAMES } from '@/i18n/featureNames';

export const getMarketplaceCopy = defineCopy('marketplace', {
  title: MARKETPLACE_NAMES.en,
  types: {
    recipes: 'Recipes',
    contexts: 'Contexts',
    artifacts: 'Assets',
  },
  scopes: {
    mine: 'Mine',
    favorites: 'Favorites',
    enterprise: 'Enterprise',
  },
  all: 'All',
  search: (label: string) => `Search ${label}…`,
  clearSearch: 'Clear search',
  sort: {
    popular: 'Popular',
    newest: 'Newest',
    trending: 'Trending',
    rating: 'Highest Rated',
  },
  enterpriseEmpty: 'Nothing has been shared with your enterprise yet.',
  // The label is in lower case within the sentence: "Recipes" and "tea" give "No recipes match
  // “tea”".
  emptySearch: (label: string, query: string) => `No ${label.toLowerCase()} match “${query}”`,
  emptyType: (label: string) => `No ${label.toLowerCase()} yet`,
  emptyDescription: 'Public marketplace content will appear here once an admin publishes it.',
  emptyFavorites: (label: string) => `No favorite ${label.toLowerCase()} yet`,
  // Here the label begins the sentence and keeps its capital: "Recipes you favorite will appear
  // here."
  emptyFavoritesDescription: (label: string) => `${label} you favorite will appear here.`,
  artifact: {
    retry: 'Retry',
    noPublic: 'No public assets yet',
    noPublicDescription: 'Assets are interactive HTML, React, SVG, or Mermaid creations your chats produce.',
  },
});
