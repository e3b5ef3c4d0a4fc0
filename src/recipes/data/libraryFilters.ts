import { normalizeForSearch } from '@/services/normalizeForSearch';
import { recipeCategoryLabel } from './recipeCategoryLabel';
import type { RecipeRecord } from './recipeRecord';

/** Filters that aren't categories. */
export const ALL = '__all__';
export const FAVORITES = '__favorites__';

/** Filters the loaded recipes while the service is still searching. */
export function filterByText(recipes: RecipeRecord[], term: string) {
  const searchText = normalizeForSearch(term);
  return recipes.filter(({ title, description, category }) =>
    [title, description, category].some((text) => normalizeForSearch(text ?? '').includes(searchText)),
  );
}

/**
 * Returns the filters to offer (`pills`), and the matching recipes. If none has the chosen category, all match. A filter
 * is the category's label, as the same category may be stored as "learning" and as "Education".
 */
export function filterLibrary(recipes: RecipeRecord[], chosen: string, locale: unknown) {
  const categoryLabelOf = ({ category }: RecipeRecord) => category && recipeCategoryLabel(locale, category);
  const categories = [...new Set(recipes.flatMap((recipe) => categoryLabelOf(recipe) || []))].sort((a, b) =>
    a.localeCompare(b),
  );
  const offered = [
    ALL,
    ...(recipes.some(({ is_favorite }) => is_favorite) ? [FAVORITES] : []),
    ...categories,
  ];
  const activeFilter = offered.includes(chosen) ? chosen : ALL;
  return {
    activeFilter,
    pills: categories.length > 0 ? offered : [],
    shown: recipes.filter(
      (recipe) =>
        activeFilter === ALL ||
        (activeFilter === FAVORITES ? recipe.is_favorite : categoryLabelOf(recipe) === activeFilter),
    ),
  };
}
