/*
 * Checks that broken characters in a recipe don't keep `describeShare` from building its link and
 * addresses.
 */
import { readRecipe } from '../data/recipeRecord';
import { getRecipeDetailCopy } from '../recipeDetail.copy';
import { describeShare } from './shareTargets';

test('a recipe whose icon and slug hold half an emoji can be shared', () => {
  const recipe = readRecipe({ id: 'r1', title: 'Tides', icon: '🚀\ud83d', slug: 'tides-\ud83d' });
  const { url, addresses } = describeShare(recipe, getRecipeDetailCopy('en'));
  expect(url).toContain('/r/r1?');
  expect(decodeURIComponent(addresses.twitter)).toContain('🚀');
});
