/*
 * Pidgin text for a recipe tab: searching, filtering, favourites, paging and the empty states.
 */
import type { Translation } from '@/i18n/copy';
import type { getRecipesTabCopy } from '@/recipes/recipesTab.copy';

/**
 * Values here are strings with named markers, not functions. {{title}}, {{label}} and {{query}}
 * must stay untranslated so they can be matched; "tax" as the query gives "We no see any recipe
 * for “tax”".
 */
export default {
  title: 'Work wey you dey repeat',
  subtitle: 'Start workflow wey you save, or make new one.',
  runAgain: 'Run am again',
  open: 'Open {{title}}',
  search: 'Find recipes',
  closeSearch: 'Close recipe search',
  searchPlaceholder: 'Find your recipes…',
  clearSearch: 'Clear search',
  createRecipe: 'Create recipe',
  recipeLibrary: 'Recipe collection',
  all: 'All',
  favorites: 'Favorites',
  filterBy: 'Filter by {{label}}',
  loadMore: 'Load more',
  fetching: 'We dey bring the recipes…',
  failedToLoad: 'We no fit load the recipes.',
  favoriteUpdateFailed: 'We no fit update your favorites',
  noRecipesForSearch: 'We no see any recipe for “{{query}}”',
  noRecipesCreated: 'You never create any recipe',
  differentKeywords: 'Try other words abi clear the search',
  createFirstRecipe: 'Create your first recipe make you start',
} satisfies Translation<typeof getRecipesTabCopy>;
