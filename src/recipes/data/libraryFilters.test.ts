import { ALL, filterLibrary } from './libraryFilters';
import { readRecipe } from './recipeRecord';

test('a category with two spellings has one filter, which finds both', () => {
  const recipes = ['writing', 'Writing ', 'content_creation', 'théâtre d’été', null].map((category, id) =>
    readRecipe({ id: `${id}`, category }),
  );
  const { pills, shown } = filterLibrary(recipes, 'Writing');
  expect(pills).toEqual([ALL, 'Content Creation', 'Théâtre D’été', 'Writing']);
  expect(shown.map(({ id }) => id)).toEqual(['0', '1']);
});
