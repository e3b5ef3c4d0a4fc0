/*
 * Supplies the recipe list for a draft that starts with a slash. The text after the first
 * character is the query: if it is empty, favourites and popular recipes are combined, otherwise a
 * debounced search runs. Both cases return the same shape, so the caller needn't tell them apart.
 */
import { composerTexts } from '@/i18n/composerTexts.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import type { RecipeRecord } from '@/recipes/data/recipeRecord';
import { firstDistinct, useFavoriteRecipes, useHomeRecipes, useRecipes } from '@/recipes/data/recipes';
import { useDebounced } from '@/ui/hooks/useDebounced';

const SEARCH_DEBOUNCE_MS = 150;
const MAX_SUGGESTED = 6;
const MAX_FOUND = 8;
const RECIPE_COLOR = '#6366f1';

/** Searches recipes for a draft such as "/weekly". For "/" alone, returns favourites and popular ones. */
export function useSlashCommandSearch(inputText: string) {
  const ui = useIosUiCopy(composerTexts);
  const searchQuery = inputText.slice(1).trim();
  const search = useDebounced(searchQuery, SEARCH_DEBOUNCE_MS);
  // False from a keystroke until the debounced query catches up. Meanwhile the search is off and
  // the list is empty but loading, so results for the previous query don't appear under the new
  // one.
  const isSettled = search === searchQuery;

  const favorites = useFavoriteRecipes({ enabled: !searchQuery });
  const agenticOnly = false;
  const popular = useHomeRecipes(MAX_SUGGESTED, agenticOnly, { enabled: !searchQuery });
  const found = useRecipes({ search, limit: MAX_FOUND }, { enabled: searchQuery !== '' && isSettled });

  const withDefaults = (recipes: RecipeRecord[] = []) =>
    recipes.map((recipe) => ({
      ...recipe,
      color: recipe.color ?? RECIPE_COLOR,
      category: recipe.category ?? ui('General'),
    }));

  if (searchQuery)
    return {
      searchQuery,
      recipes: isSettled ? withDefaults(found.data) : [],
      isLoading: !isSettled || found.isLoading,
      isError: found.isError,
      refetch: found.refetch,
    };
  return {
    searchQuery,
    recipes: firstDistinct([...withDefaults(favorites.data), ...(popular.data ?? [])], MAX_SUGGESTED),
    isLoading: favorites.isLoading || popular.isLoading,
    isError: favorites.isError || popular.isError,
    // The list has two sources, so a retry reloads both.
    refetch: () => Promise.all([favorites.refetch(), popular.refetch()]),
  };
}
