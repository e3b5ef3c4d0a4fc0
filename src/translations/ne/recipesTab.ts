/*
 * Provides the Nepali wording for a library of saved recipes: search, filters, loading, failures
 * and empty states.
 */
import type { Translation } from '@/i18n/copy';
import type { getRecipesTabCopy } from '@/recipes/recipesTab.copy';

/**
 * Values that vary are marked by names in double braces instead of function parameters. The names
 * must stay as spelled, but they may move within the sentence: {{title}} comes first because the
 * Nepali verb goes last. The two empty states differ in cause, a search without matches and no
 * recipes yet.
 */
export default {
  title: 'तपाईंका दोहोरिने काम',
  subtitle: 'सेभ गरिएको कार्यप्रवाह चलाउनुहोस्, वा नयाँ बनाउनुहोस्।',
  runAgain: 'फेरि चलाउनुहोस्',
  open: '{{title}} खोल्नुहोस्',
  search: 'रेसिपी खोज्नुहोस्',
  closeSearch: 'रेसिपी खोज बन्द गर्नुहोस्',
  searchPlaceholder: 'आफ्ना रेसिपी खोज्नुहोस्…',
  clearSearch: 'खोज हटाउनुहोस्',
  createRecipe: 'रेसिपी बनाउनुहोस्',
  recipeLibrary: 'रेसिपी लाइब्रेरी',
  all: 'सबै',
  favorites: 'मनपर्ने',
  filterBy: '{{label}} अनुसार फिल्टर गर्नुहोस्',
  loadMore: 'थप लोड गर्नुहोस्',
  fetching: 'रेसिपी ल्याइँदै छ…',
  failedToLoad: 'रेसिपी लोड गर्न सकिएन।',
  favoriteUpdateFailed: 'मनपर्ने अपडेट गर्न सकिएन',
  noRecipesForSearch: '“{{query}}” का लागि कुनै रेसिपी भेटिएन',
  noRecipesCreated: 'अहिलेसम्म कुनै रेसिपी बनाइएको छैन',
  differentKeywords: 'अरू शब्दले खोज्नुहोस् वा खोज हटाउनुहोस्',
  createFirstRecipe: 'सुरु गर्न आफ्नो पहिलो रेसिपी बनाउनुहोस्',
} satisfies Translation<typeof getRecipesTabCopy>;
