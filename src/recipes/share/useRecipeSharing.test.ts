/*
 * Runs `useRecipeSharing` for a signed-in test user and checks both ways a report can go wrong: a
 * refusal stops the share, a server error doesn't. The order matters, because the second share has
 * to clear the contexts that the first one left.
 */
import { act, waitFor } from '@testing-library/react-native';
import { registerHost } from '@/services/alerts';
import { openInItsApp } from '@/services/device/pages/webPage';
import { supabase } from '@/services/session/supabase';
import { renderDataHook } from '@/testing/renderUi';
import { prepareQueries, prepareService, signInNewUser } from '@/testing/testUser';
import { fetchRecipes } from '../data/recipes';
import { useRecipeSharing } from './useRecipeSharing';

// Opens no window, but records the address and the promise that the hook passes.
jest.mock('@/services/device/pages/webPage', () => ({ openInItsApp: jest.fn() }));

beforeAll(prepareQueries);

test('a private context prevents sharing, but a failed report doesn’t', async () => {
  // Has to be unlisted, because for a private recipe `share` only asks the user and reports
  // nothing. The "&" in the title is there to be found encoded as `%26` below.
  const ownRecipes = [{ title: 'Tea & tides', visibility: 'unlisted' }];
  const user = await signInNewUser({ contexts: true, ownRecipes });
  const { data: context } = await supabase.from('projects').select('id').eq('name', 'Boat papers').single();
  await supabase
    .from('recipes')
    .update({ baked_context_ids: [context?.id] })
    .eq('user_id', user.id);
  const [recipe] = await fetchRecipes({ visibility: 'mine' });
  if (!recipe) throw new Error('There is no recipe');
  const alerts: string[] = [];
  const unregister = registerHost(({ title }) => alerts.push(title));
  const { result } = renderDataHook(() => useRecipeSharing(recipe, () => {}), { user });

  act(() => result.current.share('reddit'));
  await waitFor(() => expect(result.current.blockedContexts).toMatchObject([{ name: 'Boat papers' }]));
  expect(alerts).toEqual(['Can’t share this recipe']);
  // The window has to open directly in the press, and then waits until the service allows the share.
  const isAllowed = () => jest.mocked(openInItsApp).mock.lastCall?.[1];
  // `isAllowed` looks up the last call each time, so it gives the promise of the refused share
  // here and that of the second share further down.
  await expect(isAllowed()).resolves.toBe(false);

  // Only a 409 counts as a refusal. After a 500, `trackShare` returns null, which empties the list
  // and allows the share.
  await prepareService('/local/faults', { for: user.id, path: '/api/recipes/share', status: 500 });
  act(() => result.current.share('reddit'));
  await waitFor(() => expect(result.current.blockedContexts).toEqual([]));
  expect(openInItsApp).toHaveBeenCalledWith(
    expect.stringMatching(/\/submit\?url=http.*&title=.*Tea%20%26%20tides/),
    expect.any(Promise),
  );
  await expect(isAllowed()).resolves.toBe(true);
  unregister();
});
