import { currentCopy } from '@/i18n/copy';
import { getFailuresCopy } from '@/i18n/failures.copy';
import { getModelsFromInit } from '@/models/data/modelsFromInit';
import { showAlert } from '@/services/alerts';
import { ApiError } from '@/services/apiErrors';
import { haptics } from '@/services/device/system/haptics';
import { isGone } from '@/services/queryClient';
import { editorText } from '../data/editorTexts';
import { withGoalModel } from '../data/goals';
import { LONGEST_TITLE, type RecipeBody, recipeBodyOf } from '../data/recipeDraft';
import { getPromptFirstEditorCopy } from '../promptFirstEditor.copy';
import { alertError } from './alertError';
import type { Editing } from './editing';

/** Creates or updates a recipe. `asNew` where it is gone. */
export type StoreRecipe = (body: RecipeBody, asNew: boolean) => Promise<{ id: string; slug: string | null }>;

type Saving = { store: StoreRecipe; forgetDraft: () => Promise<void> | undefined };

/** The service's refusals are worded for the user. What the database or the network says is not. */
const saveFailureText = (error: unknown) =>
  (error instanceof ApiError && error.message.trim()) || editorText('editor.saveError');

export const saveRecipe = (editing: Editing, saving: Saving, asNew = false) =>
  editing.during('saving', () => save(editing, saving, asNew));

async function save(editing: Editing, saving: Saving, asNew: boolean) {
  const { recipe, now, update } = editing;
  // A stored recipe without a model goes on with whichever is the default.
  const fields = recipe ? now().fields : withGoalModel(now().fields, getModelsFromInit());
  if (!fields.title.trim()) return alertError(editorText('editor.titleRequired'));
  // A stored one that was longer from the start may stay.
  if (fields.title.trim().length > LONGEST_TITLE && fields.title !== recipe?.title) return alertLongTitle();
  if (!fields.prompt.trim()) return alertError(editorText('editor.promptRequired'));
  haptics.mediumImpact();
  try {
    const { id, slug } = await saving.store(recipeBodyOf(fields), asNew);
    update({ saved: { id, slug, fields } });
    await saving.forgetDraft();
    haptics.success();
  } catch (error) {
    console.warn('[RecipeEditor] Save error:', error);
    haptics.error();
    if (recipe && !asNew && isGone(error)) offerToSaveAsNew(() => saveRecipe(editing, saving, true));
    else alertError(saveFailureText(error));
  }
}

function alertLongTitle() {
  const { text, formatNumber } = currentCopy(getPromptFirstEditorCopy);
  showAlert(
    text('ios.review.titleRequired'),
    currentCopy(getFailuresCopy).tooLong(formatNumber(LONGEST_TITLE)),
  );
}

const offerToSaveAsNew = (saveAsNew: () => void) =>
  showAlert(editorText('editor.deletedTitle'), editorText('editor.deletedDescription'), [
    { text: editorText('prompt.cancel'), style: 'cancel' },
    { text: editorText('editor.saveAsNew'), onPress: saveAsNew },
  ]);
