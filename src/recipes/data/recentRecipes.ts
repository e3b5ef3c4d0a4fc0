import { useQuery } from '@tanstack/react-query';
import { callApi } from '@/services/callApi';
import { asRecord, asRecords, asText } from '@/services/parse';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';
import { readRecipe } from './recipeRecord';

export const fetchRecentRecipes = (limit: number) =>
  callApi(apiPath`recipes/recent`, {
    query: { limit },
    fallbackMessage: 'Failed to load recent recipes',
    parse: (response) =>
      asRecords(asRecord(response).recipes, (row) => ({
        ...readRecipe(row),
        last_used_at: asText(row.last_used_at),
      })),
  });

/** The recipes that the user ran last. Always stale, so that they are loaded again whenever the user returns. */
export const useRecentRecipes = (limit = 3, enabled = true) =>
  useQuery({
    queryKey: [...queryKeys.recipes.all, 'recent', limit],
    queryFn: () => fetchRecentRecipes(limit),
    staleTime: 0,
    enabled,
  });
