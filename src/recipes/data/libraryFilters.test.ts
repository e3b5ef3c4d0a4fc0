/*
 * Checks that filters are built from category labels and not from stored spellings: "writing" and
 * "Writing " share one pill, which finds recipes 0 and 1, and the recipe without a category adds
 * no pill.
 */
import { ALL, filterLibrary } from './libraryFilters';
import { readRecipe } from './recipeRecord';

test('a category with two spellings has one filter, which finds both', () => {
  const categories = [
    'writing',
    'Writing ',
    'content_creation',
    'théâtre d’été',
    'learning',
    'Education',
    null,
  ];
  const recipes = categories.map((category, id) => readRecipe({ id: `${id}`, category }));
  const { pills, shown } = filterLibrary(recipes, 'Writing', 'en');
  expect(pills).toEqual([ALL, 'Content Creation', 'Learning', 'Théâtre D’été', 'Writing']);
  expect(shown.map(({ id }) => id)).toEqual(['0', '1']);
});
