/*
 * Supplies German texts for a tab of recipes: searching, filtering, loading, favourites and empty
 * results. Varying values are written as named markers inside plain strings, not as functions.
 */
import type { Translation } from '@/i18n/copy';
import type { getRecipesTabCopy } from '@/recipes/recipesTab.copy';

/**
 * The names inside {{title}}, {{label}} and {{query}} are identifiers, so they stay in English
 * even where the text around them is German. Filled with "Pasta", the empty search text reads
 * "Keine Rezepte für „Pasta“ gefunden".
 */
export default {
  title: 'Deine wiederkehrende Arbeit',
  subtitle: 'Starte einen gespeicherten Ablauf oder gestalte einen neuen.',
  runAgain: 'Erneut ausführen',
  open: '{{title}} öffnen',
  search: 'Rezepte suchen',
  closeSearch: 'Rezeptsuche schließen',
  searchPlaceholder: 'Deine Rezepte durchsuchen…',
  clearSearch: 'Suche leeren',
  createRecipe: 'Rezept erstellen',
  recipeLibrary: 'Rezeptsammlung',
  all: 'Alle',
  favorites: 'Favoriten',
  filterBy: 'Nach {{label}} filtern',
  loadMore: 'Mehr laden',
  fetching: 'Rezepte werden geladen…',
  failedToLoad: 'Die Rezepte konnten nicht geladen werden.',
  favoriteUpdateFailed: 'Die Favoriten konnten nicht aktualisiert werden',
  noRecipesForSearch: 'Keine Rezepte für „{{query}}“ gefunden',
  noRecipesCreated: 'Noch keine Rezepte erstellt',
  differentKeywords: 'Versuche andere Wörter oder leere die Suche',
  createFirstRecipe: 'Erstelle dein erstes Rezept, um loszulegen',
} satisfies Translation<typeof getRecipesTabCopy>;
