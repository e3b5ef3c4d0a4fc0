/*
 * Tests reading and changing recipes against a local service with a new user for each case. Most
 * changes run through the real hooks on one rendered component, so that the shared query cache can
 * be watched from the detail and from the list. Faults are set up per user and path, which lets a
 * test delay, refuse or lose a response. The last tests cover preparing a run and cleaning data.
 */
import { act, waitFor } from '@testing-library/react-native';
import { registerHost } from '@/services/alerts';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { renderDataHook } from '@/testing/renderUi';
import { prepareQueries, prepareService, signInNewUser } from '@/testing/testUser';
import { prepareRun } from './prepareRun';
import {
  useDeleteRecipe,
  useToggleFavorite,
  useUpdateRecipe,
  useUpdateRecipeVisibility,
} from './recipeChanges';
import { fetchRecipePage, flattenInfiniteRecipes, useInfiniteRecipes } from './recipePages';
import { fetchRecipes, useRecipe } from './recipes';
import { sanitizeRecipeData } from './sanitizeRecipeData';

beforeAll(prepareQueries);

/**
 * Throws early, so that a missing test recipe isn't mistaken for a failure of the hook.
 */
async function recipeCalled(search: string) {
  const [recipe] = await fetchRecipes({ search });
  if (!recipe) throw new Error(`There is no recipe ${search}`);
  return recipe;
}

/**
 * Renders the queries and mutations together, so that a change made by one hook can be seen
 * through the others.
 */
async function show(title: string, options: object) {
  const user = await signInNewUser(options);
  const { id } = await recipeCalled(title);
  const { result } = renderDataHook(
    () => ({
      detail: useRecipe(id).data,
      listed: flattenInfiniteRecipes(useInfiniteRecipes({ search: title }).data)[0],
      favorite: useToggleFavorite(),
      update: useUpdateRecipe(),
      visibility: useUpdateRecipeVisibility(),
      deletion: useDeleteRecipe(),
    }),
    { user },
  );
  // Waits for both queries, as an optimistic edit needs cached data to work on.
  await waitFor(() => expect(result.current.detail && result.current.listed).toBeTruthy());
  // `more` is spread last and can replace the status of 500.
  const fail = (path: string, more = {}) =>
    prepareService('/local/faults', { for: user.id, path, status: 500, ...more });
  return { recipeId: id, result, fail };
}

test('a page has twenty recipes, and the last page says that there are no more', async () => {
  // Use counts run from 0 to 39 and pages start with the highest. The first page thus begins at 39
  // and the second at 19.
  await signInNewUser({
    ownRecipes: Array.from({ length: 40 }, (_, use_count) => ({ title: 'R', use_count })),
  });
  const pages = await Promise.all([0, 20].map((offset) => fetchRecipePage({ visibility: 'mine' }, offset)));
  // The second page is full as well, so its length can't tell that it is the last. Its cursor has
  // to be null.
  expect(pages.map(({ data, nextCursor }) => [data.length, data[0]?.use_count, nextCursor])).toEqual([
    [20, 39, { offset: 20 }],
    [20, 19, null],
  ]);
});

test('only members see what their enterprise shares', async () => {
  // The same search runs for a member and for a user without an enterprise, so just the membership
  // can explain the different counts.
  const shared = async () =>
    (await fetchRecipePage({ scope: 'shared_with_me', visibility: 'mine', search: 'Handover' })).data.length;
  await signInNewUser({ enterprise: {} });
  expect(await shared()).toBe(1);
  await signInNewUser();
  expect(await shared()).toBe(0);
});

test('a star shows everywhere at once, is rolled back after a failure, and can be stored twice', async () => {
  const { recipeId, result, fail } = await show('Launch post', {});
  const stars = () => [result.current.detail?.is_favorite, result.current.listed?.is_favorite];
  await fail('/backend/sg/rest/v1/recipe_favorites', { delay: 600 });
  // Refetching fails, so that only the rollback can remove the star.
  await fail('/backend/sg/rest/v1/recipes', { times: 4, status: 400 });
  // The delay of 600 ms keeps the request open long enough to see the star in both places before
  // it fails.
  act(() => result.current.favorite.mutate({ recipeId, isFavorite: true }));
  await waitFor(() => expect(stars()).toEqual([true, true]));
  await waitFor(() => expect(stars()).toEqual([false, false]));

  // The second insert meets the row of the first, which `storeFavorite` treats as a success.
  for (const _ of [1, 2])
    await act(() => result.current.favorite.mutateAsync({ recipeId, isFavorite: true }));
  await waitFor(() => expect(stars()).toEqual([true, true]));
});

test("new variables don't replace the values in a message that was sent with the recipe", async () => {
  const { recipeId, result } = await show('Weekly harbour', { recipes: true });
  const values = [{ name: 'city', value: 'Pune' }];
  const chatKey = queryKeys.chats.detail('chat');
  // The message has the recipe's id in its metadata, so a change that is applied by id would reach
  // it too.
  queryClient.setQueryData(chatKey, { messages: [{ recipe_metadata: { id: recipeId, variables: values } }] });
  const variables = [{ id: 'v', name: 'day', label: 'Day', type: 'text' }];
  await act(() => result.current.update.mutateAsync({ recipeId, updates: { variables } }));
  // Waits until the recipe itself has the new variables. Checked earlier, the message could look
  // right just because nothing had changed yet.
  await waitFor(() => expect(result.current.detail?.variables).toMatchObject([{ name: 'day' }]));
  expect(queryClient.getQueryData(chatKey)).toMatchObject({
    messages: [{ recipe_metadata: { variables: values } }],
  });
});

test('a star and a deletion succeed although their responses are lost', async () => {
  const { recipeId, result, fail } = await show('Reply to a guest', { recipes: true });
  const { favorite, deletion } = result.current;
  // The write is done but its answer is dropped, so it gets repeated. The repeated star then finds
  // its row, and the repeated deletion finds none, which is no error.
  const lostAnswer = { status: 0, loseAnswer: true };
  await fail('/backend/sg/rest/v1/recipe_favorites', lostAnswer);
  await act(() => favorite.mutateAsync({ recipeId, isFavorite: true }));
  await fail('/backend/sg/rest/v1/recipes', { ...lostAnswer, method: 'DELETE' });
  await act(() => deletion.mutateAsync(recipeId));
  expect(await fetchRecipes({ search: 'Reply to a guest', visibility: 'mine' })).toEqual([]);
});

test('a title is written to the table, a new prompt sent to the service, and a refused visibility rolled back', async () => {
  const { recipeId, result, fail } = await show('Weekly harbour', {
    recipes: true,
    enterprise: { restrict_public_sharing: true },
  });
  const save = (updates: Record<string, unknown>) => result.current.update.mutateAsync({ recipeId, updates });
  // Makes the service path fail, which shows which of the two ways an update takes.
  await fail(`/api/recipes/${recipeId}`, { status: 409, message: 'Not now' });
  await act(async () => {
    // A prompt equal to the cached one doesn't count as new, so this save avoids the service and
    // its 409.
    const unchanged = result.current.detail?.prompt_template;
    // The updated row has no star, so `is_favorite` proves that the cached one was carried over.
    expect(await save({ title: 'Log', prompt_template: unchanged })).toMatchObject({
      title: 'Log',
      is_favorite: true,
    });
    await expect(save({ prompt_template: 'New' })).rejects.toThrow('Not now');
    // The code shows that the enterprise's rule refused this, and not the fault from above.
    await expect(
      result.current.visibility.mutateAsync({ recipeId, visibility: 'unlisted' }),
    ).rejects.toMatchObject({
      code: 'UNLISTED_SHARING_ENTERPRISE_BLOCKED',
    });
  });
  // The rollback takes back the visibility but must leave the title that was saved before it.
  await waitFor(() => expect(result.current.detail).toMatchObject({ title: 'Log', visibility: 'private' }));
});

// The columns are the button to press, whether the service refuses, the contexts the run ends up
// with, and the number of alerts. A refusal adds a second alert to the question.
test.each([
  ['Equip', false, ['Coastal navigation'], 1],
  ['Continue without', false, [], 1],
  ['Equip', true, [], 2],
])(
  'a run that needs a context, answered with "%s" (refused: %s)',
  async (answer, isRefused, contexts, alertCount) => {
    const { id } = await signInNewUser();
    if (isRefused)
      await prepareService('/local/faults', { for: id, path: '/api/contexts/equip/batch', status: 400 });
    const alerts: string[] = [];
    // Stands in for the user and presses the named button. The alert about a refusal has no such
    // button, so nothing is pressed there.
    const unregister = registerHost(({ title, buttons }) => {
      alerts.push(title);
      buttons?.find(({ text }) => text === answer)?.onPress?.();
    });
    // With an empty prompt from the device, a chat can start just with the one that the service
    // returns.
    const filled = {
      recipe: await recipeCalled('Passage plan'),
      finalPrompt: '',
      filledVariables: [],
      attachments: [],
    };
    const run = await prepareRun(filled, new AbortController().signal);
    unregister();
    expect(run.selectedProjects?.map(({ name }) => name)).toEqual(contexts);
    expect(alerts).toHaveLength(alertCount);
  },
);

test('data is cleaned for the database, and a circular reference throws', () => {
  // The null is dropped before the variables are numbered, so the id of the remaining one contains
  // index 0.
  const variables = [null, { label: 'Due Date', confidence: 1 }];
  // `toStrictEqual` also tells a missing key from an undefined one, so `color` has to be gone
  // entirely.
  expect(
    sanitizeRecipeData({ title: '🚀\ud83d', icon: ' ', tags: ['a', '', null], color: undefined, variables }),
  ).toStrictEqual({
    title: '🚀',
    icon: 'sparkles',
    tags: ['a'],
    variables: [{ label: 'Due Date', name: 'due_date', id: expect.stringMatching(/^var_\d+_0_/) }],
  });
  const options: Record<string, unknown> = {};
  options.self = options;
  // Silences the expected error message in the test's output.
  jest.spyOn(console, 'error').mockImplementation(() => {});
  expect(() => sanitizeRecipeData({ options })).toThrow('Recipe data contains invalid JSON');
});
