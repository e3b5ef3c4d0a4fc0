/*
 * Checks that rendering useCover for a new recipe carries its cover from the cached detail over to
 * a cached list. Both caches are filled by hand beforehand, and the test waits because the update
 * may arrive after the first render.
 */
import { waitFor } from '@testing-library/react-native';
import { readRecipe } from '@/recipes/data/recipeRecord';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { renderDataHook } from '@/testing/renderUi';
import { prepareQueries } from '@/testing/testUser';
import { useCover } from './useCover';

beforeAll(prepareQueries);

test('the cover of a new recipe also appears in the lists, which were loaded before it existed', async () => {
  const recipe = readRecipe({ id: '1', title: 'Tides' });
  const list = queryKeys.recipes.list({});
  // The list entry starts without the cover that the detail has, so a match at the end proves that
  // the hook's work changed the list.
  queryClient.setQueryData(list, [recipe]);
  queryClient.setQueryData(queryKeys.recipes.detail('1'), { ...recipe, cover_image_url: '/cover' });
  renderDataHook(() => useCover('1', true));
  await waitFor(() => expect(queryClient.getQueryData(list)).toMatchObject([{ cover_image_url: '/cover' }]));
});
