/*
 * Loads recipes through the same client as the app, as a user who is signed in before the first
 * test. The expected titles therefore depend on the recipes that this user can see, and on their
 * order by use count.
 */
import { supabase } from '@/services/session/supabase';
import { signInNewUser } from '@/testing/testUser';
import { fetchRecipes, type RecipeFilters } from './recipes';

beforeAll(() => signInNewUser({ recipes: true, name: 'Asha' }));

// With an offset of 1 and a limit of 1, only the second most used public recipe remains. A "%"
// must be searched for literally, since as a wildcard it would match every title.
test.each<[RecipeFilters, string[]]>([
  [{ visibility: 'mine' }, ['Weekly harbour report', 'Reply to a guest']],
  [{ visibility: 'favorites' }, ['Meeting follow-up', 'Weekly harbour report']],
  [{ visibility: 'public', limit: 1, offset: 1 }, ['Meeting follow-up']],
  // "learning" is stored as "Education" by the editor.
  [{ category: 'learning' }, ['Explain it simply']],
  [{ search: ' GUEST ' }, ['Reply to a guest']],
  [{ search: 'decisions, owners' }, ['Meeting follow-up']],
  [{ search: '%' }, []],
  [{ search: 'x",title.neq."y\\' }, []],
])('%j finds %j', async (filters, titles) => {
  expect((await fetchRecipes(filters)).map(({ title }) => title)).toEqual(titles);
});

test('another user’s recipe gets its author too', async () => {
  const recipes = await fetchRecipes({ visibility: 'favorites' });
  // The signed-in user is Asha, so the first author is the one that belongs to somebody else.
  expect(recipes.map(({ author, is_favorite }) => [author?.display_name, is_favorite])).toEqual([
    ['Ines Varga', true],
    ['Asha', true],
  ]);
});

test('the service refuses a comma that is escaped but not quoted, so the searches above prove something', async () => {
  // The doubled backslash is a single one in the text that is sent.
  const { status } = await supabase.from('recipes').select('id').or('title.ilike.%a\\,b%');
  expect(status).toBe(400);
});
