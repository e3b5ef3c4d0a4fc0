/*
 * Gives a marketplace its Pidgin labels, plus functions that build search and empty-state
 * sentences around a content label.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceCopy } from '@/marketplace/marketplace.copy';

export default {
  title: 'Market',
  types: { recipes: 'Recipes', contexts: 'Contexts', artifacts: 'Assets' },
  scopes: { mine: 'My own', favorites: 'Favorites', enterprise: 'Company' },
  all: 'All',
  // The label keeps its capitals here, unlike in the empty-state messages.
  search: (label) => `Search ${label}…`,
  clearSearch: 'Clear search',
  sort: { popular: 'Popular', newest: 'New ones', trending: 'Wey dey trend', rating: 'Best rating' },
  enterpriseEmpty: 'Dem never share anything with your company.',
  loading: 'E dey load…',
  // Only the label is lower-cased, since it falls mid-sentence; the query is echoed as typed.
  // "Recipes" and "Tax" give "We no see recipes wey match “Tax”".
  emptySearch: (label, query) => `We no see ${label.toLowerCase()} wey match “${query}”`,
  // "Contexts" becomes "No contexts dey yet".
  emptyType: (label) => `No ${label.toLowerCase()} dey yet`,
  emptyDescription: 'Public market content go show here when admin publish am.',
  emptyFavorites: (label) => `You never get favorite ${label.toLowerCase()}`,
  // The label opens this sentence, so it is not lower-cased.
  emptyFavoritesDescription: (label) => `${label} wey you put for favorites go show here.`,
  artifact: {
    retry: 'Try again',
    noPublic: 'No public asset dey yet',
    noPublicDescription: 'Assets na interactive HTML, React, SVG or Mermaid things wey your chats make.',
  },
} satisfies Translation<typeof getMarketplaceCopy>;
