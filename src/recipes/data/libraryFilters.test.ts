import { ALL, filterLibrary } from './libraryFilters';
import { readRecipe } from './recipeRecord';

test('a category that is written in two ways has one filter, which shows all of it', () => {
  const recipes = ['writing', 'Writing ', 'content_creation', 'théâtre d’été', null].map((category, id) =>
    readRecipe({ id: `${id}`, category }),
  );
  const { pills, shown } = filterLibrary(recipes, 'Writing');
  expect(pills).toEqual([ALL, 'Content Creation', 'Théâtre D’été', 'Writing']);
  expect(shown.map(({ id }) => id)).toEqual(['0', '1']);
});
