import { firstDistinct, useFavoriteRecipes, useHomeRecipes, useRecipes } from '@/recipes/data/recipes';
import { useDebounced } from '@/ui/hooks/useDebounced';

const SEARCH_DEBOUNCE_MS = 150;
const BROWSED = 6;
const FOUND = 8;

/** For a draft that begins with "/". Without a query: the favourites, topped up with popular recipes. */
export function useSlashCommandSearch(inputText: string) {
  const searchQuery = inputText.slice(1).trim();
  const search = useDebounced(searchQuery, SEARCH_DEBOUNCE_MS);
  const isSettled = search === searchQuery;

  const favorites = useFavoriteRecipes({ enabled: !searchQuery });
  const popular = useHomeRecipes(BROWSED, false, { enabled: !searchQuery });
  const found = useRecipes({ search, limit: FOUND }, { enabled: searchQuery !== '' && isSettled });

  if (searchQuery)
    return {
      searchQuery,
      recipes: (isSettled && found.data) || [],
      isLoading: !isSettled || found.isLoading,
    };
  return {
    searchQuery,
    recipes: firstDistinct([...(favorites.data ?? []), ...(popular.data ?? [])], BROWSED),
    isLoading: favorites.isLoading || popular.isLoading,
  };
}
