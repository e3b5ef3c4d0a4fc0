import { act } from '@testing-library/react-native';
import { registerHost } from '@/services/alerts';
import { renderDataHook } from '@/testing/renderUi';
import { prepareQueries, signInNewUser } from '@/testing/testUser';
import { fetchRecipe, fetchRecipes } from '../data/recipes';
import { pendingRecipe } from '../stores/pendingRecipe';
import { useRunRecipe } from './useRunRecipe';

beforeAll(prepareQueries);

test('a recipe whose variables have changed since they were filled in is shown first, and not run', async () => {
  const user = await signInNewUser({ recipes: true });
  const [listed] = await fetchRecipes({ search: 'Reply to a guest' });
  const recipe = await fetchRecipe(listed?.id ?? '');
  const alerts: string[] = [];
  const stop = registerHost(({ title }) => alerts.push(title));
  const { result } = renderDataHook(() => useRunRecipe(), { user });
  const filled = { finalPrompt: 'Reply', filledVariables: [], attachments: [] };
  const run = (variables: typeof recipe.variables) =>
    act(() => result.current.run({ ...filled, recipe: { ...recipe, variables } }, () => {}));

  await run(recipe.variables.slice(1));
  expect([alerts, pendingRecipe.snapshot(), result.current.isBusy]).toEqual([
    ['This recipe has changed'],
    null,
    false,
  ]);
  await run(recipe.variables);
  expect([alerts.length, pendingRecipe.snapshot()?.metadata.id]).toEqual([1, recipe.id]);
  stop();
});
