import { finishDictations } from '@/chat/composer/dictation/data/dictation';
import type { RecipeRecord } from '@/recipes/data/recipeRecord';
import { createStore } from '@/services/createStore';
import type { RecipeDraft } from '../data/recipeDraft';
import { initialState, type RecipeEditorState } from './editorState';

export type Editing = ReturnType<typeof createEditing>;

/** The state of an open recipe editor. `update` changes the state itself, `edit` the recipe's fields in it. */
export function createEditing(recipe?: RecipeRecord) {
  const state = createStore(initialState(recipe));
  const now = state.snapshot;
  const update = (change: Partial<RecipeEditorState>) => state.set((current) => ({ ...current, ...change }));
  const edit = (change: Partial<RecipeDraft>, stateChange?: Partial<RecipeEditorState>) =>
    update({ ...stateChange, fields: { ...now().fields, ...change } });

  return {
    recipe,
    state,
    now,
    update,
    edit,

    /** Prompts that the author has written or seen. Before saving replaces any other prompt, they are asked. */
    knownPrompts: new Set([recipe?.prompt_template.trim()]),

    editUnlessSaving(change: Partial<RecipeDraft>, stateChange?: Partial<RecipeEditorState>) {
      if (now().activity !== 'saving') edit(change, stateChange);
    },

    /** Does nothing if another activity is running. */
    async runActivity<Result>(activity: RecipeEditorState['activity'], task: () => Promise<Result>) {
      if (now().activity !== 'idle') return;
      try {
        // The author may still be dictating. If their words can't be transcribed, the activity doesn't start.
        const dictated = finishDictations();
        if (dictated) update({ activity: 'listening' });
        if (dictated && !(await dictated)) return;
        update({ activity });
        return await task();
      } finally {
        update({ activity: 'idle' });
      }
    },
  };
}
