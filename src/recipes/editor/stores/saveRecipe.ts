import { currentCopy } from '@/i18n/copy';
import { getFailuresCopy } from '@/i18n/failures.copy';
import { getModelsFromInit } from '@/models/data/modelsFromInit';
import type { RecipeRecord } from '@/recipes/data/recipeRecord';
import { showAlert } from '@/services/alerts';
import { ApiError } from '@/services/apiErrors';
import { haptics } from '@/services/device/system/haptics';
import { isNotFound } from '@/services/queryClient';
import { editorText } from '../data/editorTexts';
import { withGoalModel } from '../data/goals';
import { MAX_TITLE_LENGTH, type RecipeBody, recipeBodyOf } from '../data/recipeDraft';
import { getPromptFirstEditorCopy } from '../promptFirstEditor.copy';
import { alertError } from './alertError';
import type { Editing } from './editing';

/** Fetches the stored recipe, which may have been changed elsewhere. */
export type ReadLatest = (id: string) => Promise<RecipeRecord>;

/** Creates a recipe, or updates the stored one, of which `latest` is the current version. */
export type StoreRecipe = (
  body: RecipeBody,
  latest?: RecipeRecord,
) => Promise<{ id: string; slug: string | null }>;

type SaveActions = {
  readLatest: ReadLatest;
  storeRecipe: StoreRecipe;
  discardDraft: () => Promise<void> | undefined;
};

/** The service's error messages are written for the user, unlike those of the database and the network. */
const saveFailureText = (error: unknown) =>
  (error instanceof ApiError && error.message.trim()) || editorText('editor.saveError');

export const saveRecipe = (editing: Editing, actions: SaveActions, asNew = false) =>
  editing.runActivity('saving', () => save(editing, actions, asNew));

async function save(editing: Editing, actions: SaveActions, asNew: boolean) {
  const { recipe, now, update } = editing;
  // A stored recipe without a model continues to use the default.
  const fields = recipe ? now().fields : withGoalModel(now().fields, getModelsFromInit());
  if (!fields.title.trim()) return alertError(editorText('editor.titleRequired'));
  // A stored title that was already too long may stay.
  if (fields.title.trim().length > MAX_TITLE_LENGTH && fields.title !== recipe?.title)
    return alertLongTitle();
  if (!fields.prompt.trim()) return alertError(editorText('editor.promptRequired'));
  haptics.mediumImpact();
  try {
    // Added before the request, since the prompt may be saved although the response is lost.
    editing.knownPrompts.add(fields.prompt.trim());
    const latest = recipe && !asNew ? await actions.readLatest(recipe.id) : undefined;
    if (latest && hasPromptConflict(editing, latest))
      return askToReplace(editing, latest.prompt_template, () => saveRecipe(editing, actions));
    const { id, slug } = await actions.storeRecipe(recipeBodyOf(fields), latest);
    update({ saved: { id, slug, fields } });
    await actions.discardDraft();
    haptics.success();
  } catch (error) {
    console.warn('[RecipeEditor] Save error:', error);
    haptics.error();
    if (recipe && !asNew && isNotFound(error)) offerToSaveAsNew(() => saveRecipe(editing, actions, true));
    else alertError(saveFailureText(error));
  }
}

/** Whether saving would replace a prompt that the author doesn't know. */
function hasPromptConflict({ recipe, now, knownPrompts }: Editing, latest: RecipeRecord) {
  const { prompt } = now().fields;
  return prompt !== recipe?.prompt_template && !knownPrompts.has(latest.prompt_template.trim());
}

function askToReplace({ knownPrompts, update }: Editing, promptSavedElsewhere: string, replace: () => void) {
  knownPrompts.add(promptSavedElsewhere.trim());
  update({ promptSavedElsewhere });
  showAlert(
    editorText('editor.changedTitle'),
    `${editorText('editor.changedDescription')}\n\n${promptSavedElsewhere}`,
    [
      { text: editorText('prompt.editHeading'), style: 'cancel', onPress: () => update({ currentStep: 1 }) },
      { text: editorText('editor.update'), onPress: replace },
    ],
  );
}

function alertLongTitle() {
  const { text, formatNumber } = currentCopy(getPromptFirstEditorCopy);
  showAlert(
    text('ios.review.titleRequired'),
    currentCopy(getFailuresCopy).tooLong(formatNumber(MAX_TITLE_LENGTH)),
  );
}

const offerToSaveAsNew = (saveAsNew: () => void) =>
  showAlert(editorText('editor.deletedTitle'), editorText('editor.deletedDescription'), [
    { text: editorText('prompt.cancel'), style: 'cancel' },
    { text: editorText('editor.saveAsNew'), onPress: saveAsNew },
  ]);
