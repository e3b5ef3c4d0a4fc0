import type { RecipeRecord } from '@/recipes/data/recipeRecord';
import { deviceRecords } from '@/services/deviceRecords';
import { isSame, mergeChange } from '@/services/mergeChange';
import { asRecord } from '@/services/parse';
import { debounce } from '@/services/timing';
import { clearDraft, loadDraft, saveDraftSoon } from './draftStore';
import type { EditorTextKey } from './editorTexts';
import { fieldsOfRecipe, type RecipeDraft, readFields } from './recipeDraft';

export type UnsavedDraft = {
  fields: RecipeDraft;
  /** Explains the draft in the question whether to resume it. */
  description: EditorTextKey;
  /** A prompt that was saved elsewhere meanwhile. Saving the draft would replace it. */
  promptSavedElsewhere: string | null;
};

/** Stores an editor's fields on the device until they are saved or discarded. */
export type DraftStorage = {
  /** Returns the stored draft if it differs from what the editor opens with. */
  load: () => Promise<UnsavedDraft | null>;
  saveSoon: (fields: RecipeDraft) => void;
  flush: () => void;
  clear: () => Promise<unknown>;
};

/** All new recipes of a user share one draft. */
export const storageOfNewRecipe = (userId: string): DraftStorage => ({
  async load() {
    const fields = await loadDraft(userId);
    return fields && { fields, description: 'editor.resumeDraftDescription', promptSavedElsewhere: null };
  },
  saveSoon(fields) {
    if (fields.prompt.trim() || fields.title.trim()) saveDraftSoon(fields, userId);
  },
  flush: saveDraftSoon.flush,
  clear() {
    saveDraftSoon.cancel();
    return clearDraft(userId);
  },
});

const draftsOfRecipes = deviceRecords('marrowtide:recipeEdits:', { days: 1000 });
const SAVE_DELAY_MS = 1000;

export function storageOfRecipe(recipe: RecipeRecord): DraftStorage {
  const record = draftsOfRecipes.at(recipe.id);
  const savedFields = fieldsOfRecipe(recipe);
  const saveSoon = debounce(
    // `before` is the recipe that the author began with, which `load` needs for merging.
    (fields: RecipeDraft) => record.write({ fields, before: savedFields }),
    SAVE_DELAY_MS,
    { withinMs: 5 * SAVE_DELAY_MS },
  );
  return {
    /** Merges the draft with changes that were saved elsewhere meanwhile. */
    async load() {
      const storedDraft = await record.read();
      if (!storedDraft) return null;
      const [mine, before] = [
        readFields(asRecord(storedDraft.fields)),
        readFields(asRecord(storedDraft.before)),
      ];
      const fields = mergeChange(mine, before, savedFields);
      if (isSame(fields, savedFields)) return null;
      // In a conflict, `mergeChange` prefers its first argument, so swapping the arguments changes the result.
      const hasConflict = !isSame(fields, mergeChange(savedFields, before, mine));
      const hasOtherPrompt = ![fields.prompt, before.prompt].includes(savedFields.prompt);
      return {
        fields,
        description: hasConflict ? 'editor.changedElsewhere' : 'editor.discardDescription',
        promptSavedElsewhere: hasOtherPrompt ? savedFields.prompt : null,
      };
    },
    saveSoon,
    flush: saveSoon.flush,
    clear() {
      saveSoon.cancel();
      return record.remove();
    },
  };
}
