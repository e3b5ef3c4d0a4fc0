/*
 * Holds the Hindi text of the recipes tab: headings, search, filters, and the loading, empty and
 * failure states.
 */
import type { Translation } from '@/i18n/copy';
import type { getRecipesTabCopy } from '@/recipes/recipesTab.copy';

/**
 * Tokens in double braces are ordinary characters in these quoted strings, so their names must
 * survive translation. Position is free: a label of लेखन in filterBy reads “लेखन से फ़िल्टर करें”,
 * with the Hindi postposition after it.
 */
export default {
  title: 'आपके बार-बार के काम',
  subtitle: 'सेव किया हुआ वर्कफ़्लो चलाएँ, या नया बनाएँ।',
  runAgain: 'फिर से चलाएँ',
  open: '{{title}} खोलें',
  search: 'रेसिपी खोजें',
  closeSearch: 'रेसिपी की खोज बंद करें',
  searchPlaceholder: 'अपनी रेसिपी खोजें…',
  clearSearch: 'खोज हटाएँ',
  createRecipe: 'रेसिपी बनाएँ',
  recipeLibrary: 'रेसिपी लाइब्रेरी',
  all: 'सभी',
  favorites: 'पसंदीदा',
  filterBy: '{{label}} से फ़िल्टर करें',
  loadMore: 'और लोड करें',
  fetching: 'रेसिपी लाई जा रही हैं…',
  failedToLoad: 'रेसिपी लोड नहीं हो सकीं।',
  favoriteUpdateFailed: 'पसंदीदा अपडेट नहीं हो सका',
  noRecipesForSearch: '“{{query}}” के लिए कोई रेसिपी नहीं मिली',
  noRecipesCreated: 'अभी कोई रेसिपी नहीं बनाई',
  differentKeywords: 'दूसरे शब्दों से खोजें या खोज हटा दें',
  createFirstRecipe: 'शुरू करने के लिए अपनी पहली रेसिपी बनाएँ',
} satisfies Translation<typeof getRecipesTabCopy>;
