import { useState } from 'react';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useDebounced } from '@/ui/hooks/useDebounced';
import { ALL, filterByText, filterLibrary } from '../data/libraryFilters';
import { useRecentRecipes } from '../data/recentRecipes';
import { flattenInfiniteRecipes, useInfiniteRecipes } from '../data/recipePages';

const RECENT_COUNT = 3;

/** Returns the user's own recipes that match the search and filter, and those that they ran last. */
export function useRecipeLibrary(term: string) {
  const [chosen, chooseFilter] = useState(ALL);
  const { locale } = useLocalization();
  const search = useDebounced(term, 300);
  const query = useInfiniteRecipes({ visibility: 'mine', search: search || undefined });
  const recent = useRecentRecipes(RECENT_COUNT, !term);

  const rows = flattenInfiniteRecipes(query.data);
  // Until the service has searched for the new term, the loaded recipes are filtered on the device.
  const isStale = term !== search || query.isPlaceholderData;
  return {
    query,
    chooseFilter,
    ...filterLibrary(isStale && term ? filterByText(rows, term) : rows, chosen, locale),
    recent: term || query.isLoading ? [] : (recent.data?.slice(0, RECENT_COUNT) ?? []),
    recentReadAt: recent.dataUpdatedAt,
  };
}
