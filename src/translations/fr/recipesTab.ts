/*
 * French wording for the recipes tab, from search and filters to loading, failure and empty
 * states; its variable parts are placeholders inside plain strings, not function arguments.
 */
import type { Translation } from '@/i18n/copy';
import type { getRecipesTabCopy } from '@/recipes/recipesTab.copy';

/**
 * The names in double braces, {{title}}, {{label}} and {{query}}, are to be kept exactly, since
 * they mark where a value is filled in later. The empty states differ: noRecipesForSearch quotes
 * the query, so a search for "budget" reads "Aucune recette trouvée pour « budget »", while
 * noRecipesCreated needs no value.
 */
export default {
  title: 'Vos tâches récurrentes',
  subtitle: 'Lancez un flux de travail enregistré, ou créez-en un.',
  runAgain: 'Relancer',
  open: 'Ouvrir {{title}}',
  search: 'Rechercher des recettes',
  closeSearch: 'Fermer la recherche de recettes',
  searchPlaceholder: 'Rechercher dans vos recettes…',
  clearSearch: 'Effacer la recherche',
  createRecipe: 'Créer une recette',
  recipeLibrary: 'Carnet de recettes',
  all: 'Tout',
  favorites: 'Favoris',
  filterBy: 'Filtrer par {{label}}',
  loadMore: 'Charger plus',
  fetching: 'Chargement des recettes…',
  failedToLoad: 'Impossible de charger les recettes.',
  favoriteUpdateFailed: 'Impossible de mettre à jour les favoris',
  noRecipesForSearch: 'Aucune recette trouvée pour « {{query}} »',
  noRecipesCreated: 'Aucune recette créée',
  differentKeywords: 'Essayez d’autres mots ou effacez la recherche',
  createFirstRecipe: 'Créez votre première recette pour commencer',
} satisfies Translation<typeof getRecipesTabCopy>;
