/*
 * Runs the recipe editor as its screen would, from opening and typing to saving, leaving and
 * resuming a draft. `openEditor` builds an editor with mocks for storing a recipe and reading its
 * latest version, while drafts go through the real device storage. Alerts are collected in
 * `alerts`, and the tests press their buttons themselves. Since drafts outlive an editor, a test
 * can close one and open another to imitate a restart. The tests share the signed-in user and the
 * stored drafts, so they rely on the cleanup between them.
 */
import { isRecipeOptionEnabled, readRecipe } from '@/recipes/data/recipeRecord';
import { type AlertRequest, registerHost } from '@/services/alerts';
import { supabase } from '@/services/session/supabase';
import { signInNewUser } from '@/testing/testUser';
import { clearDraft, loadDraft, saveDraft } from '../data/draftStore';
import {
  changesOf,
  fieldsOfRecipe,
  getDefaultDraft,
  type RecipeBody,
  recipeBodyOf,
} from '../data/recipeDraft';
import { storageOfRecipe } from '../data/unsavedDrafts';
import { canUndo, hasUnsavedChanges } from './editorState';
import { createRecipeEditor } from './recipeEditor';

const PROMPT = 'Send the latest on {{topic}} through Gmail';
const AUTHOR = 'asha';

let alerts: AlertRequest[] = [];
// The callback looks up `alerts` when it runs, so it also fills the new array that `beforeEach`
// assigns.
registerHost((alert) => alerts.push(alert));

beforeAll(() => signInNewUser());
beforeEach(async () => {
  alerts = [];
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  // New recipes share one draft per user. One left by an earlier test would make the next editor
  // ask whether to resume it.
  await clearDraft(AUTHOR);
});
afterEach(() => jest.restoreAllMocks());

/**
 * With a `row`, opens the editor of a stored recipe, otherwise that of a new one. `close` ends the
 * editor, and `cover` withdraws its question about a draft, as when another screen covers it.
 */
async function openEditor(row?: Record<string, unknown>) {
  // Saving succeeds by default. Tests use `mockRejectedValueOnce` to make a single attempt fail.
  const store = jest.fn(async () => ({ id: 'saved', slug: null }));
  const readLatest = jest.fn(async () => readRecipe(row ?? {}));
  const editor = createRecipeEditor({ recipe: row && readRecipe(row), readLatest, storeRecipe: store });
  const close = editor.open(AUTHOR);
  const cover = editor.askAboutDraft();
  // Reads run one after the other, so the editor's own one has finished after these.
  await loadDraft(AUTHOR);
  // A stored recipe has its own draft record, apart from the one of new recipes, so that read is
  // awaited too.
  if (row) await storageOfRecipe(readRecipe(row)).load();
  return { editor, readLatest, store, close, cover, now: editor.state.snapshot };
}

test('a new recipe is filled in from its analysis, and one that names an app becomes an agent', async () => {
  const { editor, close, now } = await openEditor();
  editor.setPrompt(PROMPT);
  // The second call comes while the first is still analysing. It must be ignored, or the editor
  // could end up at step 3 instead of 2.
  await Promise.all([editor.handleNext(), editor.handleNext()]);
  expect(now()).toMatchObject({
    currentStep: 2,
    fields: { icon: 'pencil', isAgentMode: true, requiredToolkits: ['gmail'], enableWebSearch: false },
  });
  close();
});

test('another prompt gets settings of its own while its author follows the recommendation', async () => {
  const { editor, close, now } = await openEditor();
  const analyse = async (prompt: string) => {
    editor.goTo(1);
    editor.setPrompt(prompt);
    await editor.handleNext();
    return now().fields;
  };
  expect((await analyse(PROMPT)).isAgentMode).toBe(true);
  // Switching a tool by hand doesn't end following the recommendation. `ownTools` finds that it
  // differs from the recommended value and carries it over to the next one.
  editor.edit({ enableReasoning: true });
  expect(await analyse('Write a blog post about {{topic}}')).toMatchObject({
    isAgentMode: false,
    enableReasoning: true,
  });
  // `choose` does end it. The next analysis is no longer the first and there is no recommendation
  // to follow, so agent mode stays on even for a poem.
  editor.choose({ isAgentMode: true });
  expect((await analyse('Write a poem about {{topic}}')).isAgentMode).toBe(true);
  close();
});

// The draft has a title and a variable, so it counts as analysed before and `suggestedLook` is
// null. The analysis then fills empty fields only, and although the prompt names Gmail, it doesn't
// turn the recipe into an agent.
test('a resumed draft keeps what its author chose', async () => {
  const variables = [{ id: 'own', name: 'topic', type: 'select', options: ['Rain'] }];
  const chosen = { prompt: PROMPT, title: 'Mine', icon: 'moon', tags: ['kept'], variables };
  await saveDraft({ ...getDefaultDraft(), ...chosen }, AUTHOR);
  const { editor, close, now } = await openEditor();
  alerts[0]?.buttons?.find(({ text }) => text === 'Resume')?.onPress?.();
  await editor.handleNext();
  expect(now().fields).toMatchObject({ ...chosen, isAgentMode: false });
  close();
});

test('an editor that is covered by another screen closes its question, and asks again when it is back', async () => {
  await saveDraft({ ...getDefaultDraft(), prompt: PROMPT }, AUTHOR);
  const { editor, close, cover } = await openEditor();
  // Counts the questions still open: covering the editor aborts the signal in `until`, but the
  // request stays in `alerts`.
  const asked = () => alerts.filter(({ options }) => !options?.until?.aborted).length;
  expect(asked()).toBe(1);
  cover?.();
  // Covering closes the question without answering it, so the draft must still be stored.
  expect([asked(), (await loadDraft(AUTHOR))?.prompt]).toEqual([0, PROMPT]);
  editor.askAboutDraft();
  await loadDraft(AUTHOR);
  expect(asked()).toBe(1);
  close();
});

test('an editor that opens over another one offers the draft that the other hasn’t stored yet', async () => {
  const covered = await openEditor();
  covered.editor.setPrompt(PROMPT);
  // The first editor's save is still waiting for its delay. The second one flushes it before
  // loading, which works because editors of new recipes share one delayed save.
  const { close, now } = await openEditor();
  alerts[0]?.buttons?.find(({ text }) => text === 'Resume')?.onPress?.();
  expect(now().fields.prompt).toBe(PROMPT);
  covered.close();
  close();
});

test('a draft that another tab has discarded is kept when its author leaves', async () => {
  const { editor, close } = await openEditor();
  editor.setPrompt(PROMPT);
  // Opening another editor flushes the pending save. After the draft is cleared below, closing has
  // nothing left to write, so it takes `keepDraft` to store the prompt again.
  (await openEditor()).close();
  await clearDraft(AUTHOR);
  editor.keepDraft();
  close();
  expect((await loadDraft(AUTHOR))?.prompt).toBe(PROMPT);
});

test('nothing else runs while a rewrite streams, and an unfinished rewrite isn’t stored', async () => {
  const { editor, close, now } = await openEditor();
  editor.setPrompt(PROMPT);
  // Not awaited, so that the calls below arrive during the rewrite.
  const rewriting = editor.handleOptimize();
  await new Promise((resolve) =>
    editor.state.subscribe(() => now().fields.prompt.length > 10 && resolve(null)),
  );
  editor.setPrompt('Typed meanwhile');
  await editor.handleNext();
  expect(await editor.handleAmendPrompt('Shorter')).toBe(false);
  expect(now()).toMatchObject({ currentStep: 1, fields: { prompt: expect.stringMatching(/^Send the/) } });

  // Closing flushes what was scheduled last. Autosave skips changes during a rewrite, so that is
  // still the full prompt from before it.
  close();
  // Waits for the end of the rewrite, so that a late write or an error alert would show up below.
  await rewriting;
  expect([(await loadDraft(AUTHOR))?.prompt, alerts]).toEqual([PROMPT, []]);
});

test('an undo after an amendment returns to the prompt before the optimization', async () => {
  const { editor, now } = await openEditor({ prompt_template: PROMPT });
  await editor.handleOptimize();
  await editor.handleAmendPrompt('Be brief.');
  // The optimization's text comes before the amendment's, which shows that the second rewrite
  // built on the first. The `s` flag lets the dot match line breaks.
  expect(now().fields.prompt).toMatch(/Begin with a summary.*Be brief\.$/s);
  editor.handleUndoOptimization();
  expect(now()).toMatchObject({ fields: { prompt: PROMPT, inPlace: null } });
});

test('an undo after an amendment restores what the author had typed', async () => {
  const { editor, now } = await openEditor({ prompt_template: PROMPT });
  // Differs from the stored prompt, so the test can tell whether the undo returns to the typed
  // text or to the recipe's.
  editor.setPrompt(`${PROMPT} And greet everyone.`);
  await editor.handleAmendPrompt('Be brief.');
  editor.handleUndoOptimization();
  expect(now().fields.prompt).toBe(`${PROMPT} And greet everyone.`);
});

// The original prompt is one of the draft's fields, so it is stored and resumed along with the
// prompt.
test('a resumed draft can still be undone', async () => {
  const left = await openEditor();
  left.editor.setPrompt(PROMPT);
  left.editor.applyTemplate('Review {{code}}, and tell me what to mend.');
  left.close();
  const { editor, close, now } = await openEditor();
  alerts[0]?.buttons?.find(({ text }) => text === 'Resume')?.onPress?.();
  expect(canUndo(now().fields)).toBe(true);
  editor.handleUndoOptimization();
  expect(now().fields.prompt).toBe(PROMPT);
  close();
});

test('an undo after templates returns to what the author had written, even if a template was rewritten', async () => {
  const { editor, now } = await openEditor();
  editor.setPrompt(PROMPT);
  editor.applyTemplate('Review {{code}}, and tell me what to mend.');
  // The prompt to restore must remain the author's own, not the first template. `ownPrompt` sees
  // to this by returning `originalPrompt` while a template is in place.
  editor.applyTemplate('Write a post about {{topic}}, please, in short.');
  expect(canUndo(now().fields)).toBe(true);
  // Dropping the full stop turns the template into a text of the author's, yet the prompt from
  // before it must stay within reach.
  editor.setPrompt('Write a post about {{topic}}, please, in short');
  expect(canUndo(now().fields)).toBe(true);
  editor.handleUndoOptimization();
  expect(now().fields.prompt).toBe(PROMPT);
  // A second undo brings back what was written since.
  editor.handleUndoOptimization();
  expect(now().fields.prompt).toBe('Write a post about {{topic}}, please, in short');
  editor.handleUndoOptimization();

  editor.applyTemplate('Write a post about {{topic}}, please, in short.');
  // One undo has to go back over both the rewrite and the template. Nothing was typed in between,
  // so there is nothing to bring back afterwards.
  await editor.handleOptimize();
  editor.handleUndoOptimization();
  expect([now().fields.prompt, canUndo(now().fields)]).toEqual([PROMPT, false]);
});

test('a recipe can’t be changed while it is being saved', async () => {
  const { editor, store, now } = await openEditor();
  editor.edit({ prompt: PROMPT, title: 'Sum' });
  editor.goTo(3);
  // Not awaited, so both changes below arrive during the save and must be dropped. Otherwise the
  // editor would show fields that differ from the stored ones.
  const saving = editor.handleNext();
  editor.edit({ title: 'Sum up' });
  editor.setPrompt('Something else');
  await saving;
  // The second argument is undefined when a recipe is created, as in the next test, where a
  // deleted one is saved anew.
  expect(store).toHaveBeenCalledWith(expect.objectContaining({ title: 'Sum' }), undefined);
  expect(now().saved?.fields).toMatchObject({ title: 'Sum', prompt: PROMPT });
});

test('a recipe that was deleted while it was edited can be saved as a new one', async () => {
  const { editor, store, now } = await openEditor({ id: 'gone', title: 'Sum', prompt_template: PROMPT });
  editor.edit({ title: 'Sum up' });
  editor.goTo(3);
  // PostgREST's code for a request for a single row that didn't get exactly one, here because the
  // recipe is gone.
  store.mockRejectedValueOnce({ code: 'PGRST116' });
  await editor.handleNext();
  expect(alerts.map(({ title }) => title)).toEqual(['This recipe has been deleted']);
  // The last button saves the recipe as a new one. Its handler is awaited, as the save has to
  // finish before the checks.
  await alerts[0]?.buttons?.at(-1)?.onPress?.();
  expect(store).toHaveBeenLastCalledWith(expect.objectContaining({ title: 'Sum up' }), undefined);
  expect(now().saved?.id).toBe('saved');
});

test('a prompt that was changed elsewhere is shown once before the author’s own replaces it', async () => {
  const row = { id: 'r', title: 'Sum', prompt_template: PROMPT };
  const { editor, readLatest, store, now } = await openEditor(row);
  // Sets the prompt that the editor finds when it reads the latest version before saving.
  const stands = (prompt_template: string) =>
    readLatest.mockResolvedValue(readRecipe({ ...row, prompt_template }));
  const save = async (prompt: string) => {
    editor.setPrompt(prompt);
    editor.goTo(3);
    await editor.handleNext();
  };
  // The service has saved it, but the response was lost.
  store.mockRejectedValueOnce(new TypeError('Network request failed'));
  // The trailing space matters: the service is then found to hold "Mine", which must still be
  // recognised as the author's own prompt.
  await save('Mine ');
  stands('Mine');
  store.mockRejectedValueOnce(new TypeError('Network request failed'));
  await save('Mine, and longer');
  // Both saves reached the store and failed, which gives two error alerts. A question about "Mine"
  // would have added an alert and held back the second save.
  expect([store.mock.calls.length, alerts.length]).toEqual([2, 2]);

  stands('Theirs');
  await save('Mine, and longer');
  // This time the third alert comes instead of a store call: "Theirs" is unknown to the author, so
  // the save stops to show it.
  expect([store.mock.calls.length, alerts.length]).toEqual([2, 3]);
  expect(alerts[2]?.message).toMatch(/Theirs$/);
  expect(now()).toMatchObject({
    promptSavedElsewhere: 'Theirs',
    fields: { prompt: 'Mine, and longer' },
    saved: null,
  });
  await save('Mine, and Theirs');
  // "Theirs" has been seen by now, so the save goes through without another alert.
  expect([now().saved?.fields.prompt, alerts.length]).toEqual(['Mine, and Theirs', 3]);
});

test('a detection is merged with the current variables, and if the service fails the toolkits stay', async () => {
  const { editor, now } = await openEditor({ prompt_template: PROMPT, required_toolkits: ['gmail'] });
  // Without a session the analysis service fails, and the prompt is analysed on the device, which
  // can't recognise toolkits. The ones of the recipe must stay.
  await supabase.auth.signOut();
  const detecting = editor.redetectVariables(true);
  // Made while the detection runs. The result is merged into the variables of that moment, so the
  // author's id and type win over the detected ones.
  editor.edit({ variables: [{ id: 'own', name: 'topic', type: 'url' }] });
  await detecting;
  expect(now().fields).toMatchObject({
    variables: [{ id: 'own', type: 'url' }],
    requiredToolkits: ['gmail'],
  });
  // Later tests need the session again.
  await signInNewUser();
});

test('only what its author has changed in a stored recipe counts as unsaved, and is saved', async () => {
  // The prompt doesn't mention this variable, so merging would drop it and add `topic`. As the
  // prompt is unchanged, `withNewAdvice` leaves the fields alone, and merely passing step 1
  // doesn't count as a change.
  const variables = [{ id: 'own', name: 'unused', type: 'text', label: 'Old' }];
  const row = { id: 'r', title: 'Sum', prompt_template: PROMPT, variables };
  const recipe = readRecipe(row);
  const { editor, store, now } = await openEditor(row);
  await editor.handleNext();
  expect(now().currentStep).toBe(2);
  expect(hasUnsavedChanges(now(), recipe)).toBe(false);

  editor.edit({ variables: recipe.variables.map((variable) => ({ ...variable, label: 'New' })) });
  expect(hasUnsavedChanges(now(), recipe)).toBe(true);
  // The first call goes from step 2 to 3, the second saves.
  await editor.handleNext();
  await editor.handleNext();
  const [[body]] = store.mock.calls as unknown as [[RecipeBody]];
  expect(changesOf(body, recipe)).toEqual({ variables: [expect.objectContaining({ label: 'New' })] });
});

test('another goal keeps how much effort another client has chosen for the reasoning', () => {
  const options = {
    reasoning: { enabled: true, effort: 'high' },
    webSearch: { enabled: true, mode: 'auto' },
  };
  const recipe = readRecipe({ id: 'r', title: 'Sum', prompt_template: PROMPT, options });
  const fields = fieldsOfRecipe(recipe);
  const recipeModelSelection = { ...fields.recipeModelSelection, ai_mode: 'code' };
  const changed = changesOf(recipeBodyOf({ ...fields, recipeModelSelection }), recipe);
  // The change of goal adds `editor_preferences` to the options. The effort and the mode, which
  // the switches in the draft don't express, have to come through beside it.
  expect(changed.options).toMatchObject({ ...options, editor_preferences: expect.anything() });
  const withoutReasoning = changesOf(recipeBodyOf({ ...fields, enableReasoning: false }), recipe).options;
  // Keeping the other client's settings mustn't keep the reasoning switched on. `Object()` turns
  // undefined into an empty object, so reading `reasoning` can't throw.
  expect(isRecipeOptionEnabled(Object(withoutReasoning).reasoning)).toBe(false);
});

test('the settings of a stored recipe, about which leaving doesn’t ask, are offered again', async () => {
  const row = { id: 'shared', title: 'Sum', prompt_template: PROMPT, visibility: 'unlisted' };
  // Drafts of stored recipes are kept by id and `beforeEach` doesn't clear them, so this test has
  // an id of its own.
  const { editor, close, now } = await openEditor(row);
  editor.edit({ visibility: 'private' });
  // `hasUnsavedChanges` compares texts and variables, not the visibility. Autosave stores a change
  // to any field, so the draft is offered nevertheless.
  expect(hasUnsavedChanges(now(), readRecipe(row))).toBe(false);
  close();
  await openEditor(row);
  expect(alerts.map(({ message }) => message)).toEqual([expect.stringMatching(/haven’t been saved/)]);
});

// The cases are no change elsewhere, a change to another field, a different prompt and the same
// prompt. The second merges both titles and prompts without a conflict. In the third, the draft's
// prompt wins and the other one is reported. In the last, the merged draft equals the saved
// recipe, so there is no question.
test.each([
  { elsewhere: {}, told: /haven’t been saved/, resumed: { prompt: 'My prompt', title: 'Sum' } },
  { elsewhere: { title: 'New' }, told: /haven’t been saved/, resumed: { prompt: 'My prompt', title: 'New' } },
  {
    elsewhere: { prompt_template: 'Theirs' },
    told: /changed elsewhere/,
    resumed: { prompt: 'My prompt' },
    promptSavedElsewhere: 'Theirs',
  },
  { elsewhere: { prompt_template: 'My prompt' }, told: undefined, resumed: { prompt: 'My prompt' } },
])(
  'unsaved changes to a stored recipe survive a restart, and are merged with $elsewhere',
  async ({ elsewhere, told, resumed, promptSavedElsewhere = null }) => {
    const row = { id: 'kept', title: 'Sum', prompt_template: PROMPT };
    const cutOff = await openEditor(row);
    cutOff.editor.setPrompt('My prompt');
    // Closing writes the delayed draft at once, together with the recipe it began from, which the
    // merge needs.
    cutOff.close();

    const { editor, close, now } = await openEditor({ ...row, ...elsewhere });
    expect(alerts.map(({ message }) => message)).toEqual(told ? [expect.stringMatching(told)] : []);
    alerts[0]?.buttons?.find(({ text }) => text === 'Resume')?.onPress?.();
    expect(now()).toMatchObject({ fields: resumed, promptSavedElsewhere });
    editor.discard();
    close();

    // Opens the original row again, from which a leftover draft would differ in its prompt. An
    // unchanged number of alerts therefore shows that `discard` has deleted it.
    await openEditor(row);
    expect(alerts).toHaveLength(told ? 1 : 0);
  },
);

test('the draft is deleted when its recipe is created, but not if saving fails or another recipe is updated', async () => {
  const created = await openEditor();
  created.editor.edit({ prompt: PROMPT, title: 'New' });
  // Stores the draft directly instead of waiting for the delayed save.
  await saveDraft(created.now().fields, AUTHOR);
  created.editor.goTo(3);
  created.store.mockRejectedValueOnce(new TypeError('Network request failed'));
  await created.editor.handleNext();
  expect(alerts.at(-1)?.message).toMatch(/^Couldn’t save the recipe/);

  const edited = await openEditor({ prompt_template: PROMPT, title: 'Old' });
  edited.editor.goTo(3);
  await edited.editor.handleNext();
  // Saving a stored recipe must leave the shared draft of new recipes alone: its title is still
  // "New".
  expect([edited.now().saved?.id, (await loadDraft(AUTHOR))?.title]).toEqual(['saved', 'New']);

  await Promise.all([created.editor.handleNext(), created.editor.handleNext()]);
  created.close();
  // One call is the failed attempt, the other the retry. The doubled `handleNext` must not create
  // the recipe twice.
  expect(created.store).toHaveBeenCalledTimes(2);
  // Closing flushes delayed saves, so this also shows that none was left to bring the draft back.
  expect(await loadDraft(AUTHOR)).toBeNull();
});
