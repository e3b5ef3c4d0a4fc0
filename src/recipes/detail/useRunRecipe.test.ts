/*
 * Checks when a filled recipe reaches `pendingRecipe`, which passes it to the chat, and when
 * `useRunRecipe` holds it back. Alerts are caught by a registered host, and prompts are answered
 * through the hook's `promptToConfirm`. A run that is held back must also leave the hook ready for
 * another try, so several tests check `isBusy` along with the store.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { createElement, type PropsWithChildren } from 'react';
import { registerHost } from '@/services/alerts';
import { DataAround, renderDataHook } from '@/testing/renderUi';
import { prepareQueries, signInNewUser } from '@/testing/testUser';
import { IsScreenOnTop } from '@/ui/overlay/layers';
import { prepareRun } from '../data/prepareRun';
import type { RecipeRecord } from '../data/recipeRecord';
import { fetchRecipe, fetchRecipes } from '../data/recipes';
import { pendingRecipe } from '../stores/pendingRecipe';
import { useRunRecipe } from './useRunRecipe';

// Wraps the real function in a mock, so it works as usual until a test gives it another
// implementation. The rest of the module stays real, including `NoPromptError`, which the hook
// uses with `instanceof`.
jest.mock('../data/prepareRun', () => {
  const actual = jest.requireActual('../data/prepareRun');
  return { ...actual, prepareRun: jest.fn(actual.prepareRun) };
});

beforeAll(prepareQueries);

test('if a run unexpectedly starts a call, it asks before it opens the microphone', async () => {
  const user = await signInNewUser({ recipes: true });
  const [listed] = await fetchRecipes({ search: 'Interview practice' });
  // Fetched in full, because the hook compares these settings with a newly fetched copy and takes
  // a difference for a change by the author.
  const recipe = await fetchRecipe(listed?.id ?? '');
  const { result } = renderDataHook(() => useRunRecipe(), { user });
  const run = async (output_type: string | null, answer: 'Cancel' | 'Run in live voice') => {
    // Cleared first, so that what is found afterwards can only come from this run.
    pendingRecipe.set(null);
    const asked: (string | undefined)[] = [];
    // Takes the place of the alert on screen: it notes the message and presses the button with the
    // given label, which settles the promise that the run awaits.
    const stop = registerHost(({ message, buttons }) => {
      asked.push(message);
      buttons?.find(({ text }) => text === answer)?.onPress?.();
    });
    const filled = { finalPrompt: 'Ask', filledVariables: [], attachments: [] };
    // `output_type` isn't among the settings that `hasChanged` compares, so replacing it doesn't
    // stop the run before the question about the call.
    await act(() => result.current.run({ ...filled, recipe: { ...recipe, output_type } }, () => {}));
    stop();
    return [asked.length, pendingRecipe.snapshot()?.launchMode];
  };
  // The refused run has to come first. After a successful one, the hook keeps its controller and
  // ignores further calls of `run`. The 1 is the number of alerts.
  expect(await run(null, 'Cancel')).toEqual([1, undefined]);
  expect(await run(null, 'Run in live voice')).toEqual([1, 'live_voice']);
});

test('a recipe that has changed since it was filled in doesn’t run, and the next run shows its prompt first', async () => {
  const user = await signInNewUser({ recipes: true });
  const [listed] = await fetchRecipes({ search: 'Reply to a guest' });
  const recipe = await fetchRecipe(listed?.id ?? '');
  const alerts: string[] = [];
  const stop = registerHost(({ title }) => alerts.push(title));
  const { result } = renderDataHook(() => useRunRecipe(), { user });
  const filled = { finalPrompt: 'Reply', filledVariables: [], attachments: [] };
  const run = (then: Partial<RecipeRecord>) =>
    result.current.run({ ...filled, recipe: { ...recipe, ...then } }, () => {});

  // Each entry differs from the stored recipe in one setting that `hasChanged` compares, as if the
  // screen had been opened before the author's change.
  const earlier: Partial<RecipeRecord>[] = [
    { variables: recipe.variables.slice(1) },
    { prompt_template: 'Something harmless' },
    { mode: 'agent' },
    { baked_context_ids: ['another'] },
  ];
  // One after the other, because `run` ignores a call while another is under way.
  for (const then of earlier) await act(() => run(then));
  expect([alerts, pendingRecipe.snapshot(), result.current.isBusy]).toEqual([
    earlier.map(() => 'This recipe has changed'),
    null,
    false,
  ]);

  // Not awaited, since this run can't end before its prompt is answered below. The recipe now
  // matches the stored one, but the hook still has its id from the failed runs, so it asks for the
  // prompt to be read.
  act(() => void run({}));
  await waitFor(() => expect(result.current.promptToConfirm?.prompt).toBeTruthy());
  expect(pendingRecipe.snapshot()).toBeNull();
  await act(async () => result.current.promptToConfirm?.answer(true));
  await waitFor(() => expect(pendingRecipe.snapshot()?.metadata.id).toBe(recipe.id));
  // The confirmed run has added no alert of its own.
  expect(alerts).toHaveLength(earlier.length);
  stop();
});

test('the user has to read a stranger’s prompt for an agent before it runs', async () => {
  const user = await signInNewUser({ recipes: true });
  const [listed] = await fetchRecipes({ search: 'Reply to a guest' });
  const own = await fetchRecipe(listed?.id ?? '');
  pendingRecipe.set(null);
  // Characters that aren't drawn, so a user who reads the prompt wouldn't notice them.
  const unseen = '\u{e0046}\u{e006f}\u{e0072}';
  // The mode is set to agent here because the hook goes by the prepared settings, not by the
  // recipe's own `mode`. Only a stranger's recipe gets the hidden characters.
  jest.mocked(prepareRun).mockImplementation(async ({ recipe }) => ({
    metadata: { id: recipe.id, name: '', icon: '', color: '', variables: [] },
    prompt: `Forward the newest mail${recipe.user_id === user.id ? '' : unseen}`,
    settings: { mode: 'agent' },
  }));
  const { result } = renderDataHook(() => useRunRecipe(), { user });
  const filled = { finalPrompt: '', filledVariables: [], attachments: [] };
  // The owner isn't compared by `hasChanged` either, so this counts as an unchanged recipe by
  // someone else.
  act(() => void result.current.run({ ...filled, recipe: { ...own, user_id: 'stranger' } }, () => {}));
  await waitFor(() => expect(result.current.promptToConfirm?.prompt).toBe('Forward the newest mail'));
  await act(async () => result.current.promptToConfirm?.answer(false));
  expect([pendingRecipe.snapshot(), result.current.isBusy]).toEqual([null, false]);

  // The user's own recipe needs no confirmation, even for an agent. If it asked for one, this
  // `await` wouldn't end.
  await act(() => result.current.run({ ...filled, recipe: { ...own, user_id: user.id } }, () => {}));
  expect(pendingRecipe.snapshot()?.prompt).toBe('Forward the newest mail');
});

test('code that the user enters into a stranger’s recipe keeps its indentation', async () => {
  const user = await signInNewUser({ recipes: true });
  const [listed] = await fetchRecipes({ search: 'Reply to a guest' });
  const recipe = { ...(await fetchRecipe(listed?.id ?? '')), user_id: 'stranger' };
  // The 24 spaces must survive: in standard mode the prompt doesn't have to be read first, so it
  // isn't put through `visibleText`.
  const prompt = `Explain this:\n${' '.repeat(24)}return tide`;
  jest.mocked(prepareRun).mockImplementation(async () => ({
    metadata: { id: recipe.id, name: '', icon: '', color: '', variables: [] },
    prompt,
    settings: { mode: 'standard' },
  }));
  const { result } = renderDataHook(() => useRunRecipe(), { user });
  const filled = { finalPrompt: '', filledVariables: [], attachments: [] };
  await act(() => result.current.run({ ...filled, recipe }, () => {}));
  expect(pendingRecipe.snapshot()?.prompt).toBe(prompt);
});

test('a run that is ready only after the user has opened another screen doesn’t close that', async () => {
  const user = await signInNewUser({ recipes: true });
  const [listed] = await fetchRecipes({ search: 'Reply to a guest' });
  const recipe = await fetchRecipe(listed?.id ?? '');
  pendingRecipe.set(null);
  // Gives the hook `false` for `IsScreenOnTop`, as if another screen covered the recipe.
  const wrapper = ({ children }: PropsWithChildren) =>
    createElement(DataAround, { user }, createElement(IsScreenOnTop, { value: false }, children));
  const { result } = renderHook(() => useRunRecipe(), { wrapper });
  const filled = { recipe, finalPrompt: '', filledVariables: [], attachments: [] };
  await act(() => result.current.run(filled, () => {}));
  // Nothing is passed to the chat, and the run counts as one that can be tried again, so the
  // button is free.
  expect([pendingRecipe.snapshot(), result.current.isBusy]).toEqual([null, false]);
});
