import { act } from '@testing-library/react-native';
import { registerHost } from '@/services/alerts';
import { renderDataHook } from '@/testing/renderUi';
import { prepareQueries, signInNewUser } from '@/testing/testUser';
import { fetchRecipe, fetchRecipes } from '../data/recipes';
import { pendingRecipe } from '../stores/pendingRecipe';
import { useRunRecipe } from './useRunRecipe';

beforeAll(prepareQueries);

test('a run that turns out to be a call asks before it opens the microphone', async () => {
  const user = await signInNewUser({ recipes: true });
  const [listed] = await fetchRecipes({ search: 'Interview practice' });
  const recipe = await fetchRecipe(listed?.id ?? '');
  const { result } = renderDataHook(() => useRunRecipe(), { user });
  const run = async (output_type: string | null, answer: 'Cancel' | 'Run in live voice') => {
    pendingRecipe.set(null);
    const asked: (string | undefined)[] = [];
    const stop = registerHost(({ message, buttons }) => {
      asked.push(message);
      buttons?.find(({ text }) => text === answer)?.onPress?.();
    });
    const filled = { finalPrompt: 'Ask', filledVariables: [], attachments: [] };
    await act(() => result.current.run({ ...filled, recipe: { ...recipe, output_type } }, () => {}));
    stop();
    return [asked.length, pendingRecipe.snapshot()?.launchMode];
  };
  expect(await run(null, 'Cancel')).toEqual([1, undefined]);
  expect(await run(null, 'Run in live voice')).toEqual([1, 'live_voice']);
});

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
