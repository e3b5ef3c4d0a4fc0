import { lastWords } from '@/chat/composer/dictation/data/dictation';
import type { RecipeRecord } from '@/recipes/data/recipeRecord';
import { createStore } from '@/services/createStore';
import type { RecipeDraft } from '../data/recipeDraft';
import { initialState, type RecipeEditorState } from './editorState';

export type Editing = ReturnType<typeof createEditing>;

/** What an open editor holds, and the ways to change it. Without a recipe it is a new one. */
export function createEditing(recipe?: RecipeRecord) {
  const state = createStore(initialState(recipe));
  const now = state.snapshot;
  const update = (change: Partial<RecipeEditorState>) => state.set((current) => ({ ...current, ...change }));
  const edit = (change: Partial<RecipeDraft>, also?: Partial<RecipeEditorState>) =>
    update({ ...also, fields: { ...now().fields, ...change } });

  return {
    recipe,
    state,
    now,
    update,
    edit,

    /** What the author has written or seen as the prompt: a save may replace it without a question. */
    knownPrompts: new Set([recipe?.prompt_template.trim()]),

    /** For what the author writes and chooses. */
    editAsAuthor(change: Partial<RecipeDraft>, also?: Partial<RecipeEditorState>) {
      if (now().activity !== 'saving') edit(change, also);
    },

    /** Does nothing while something else is under way. */
    async during<Result>(activity: RecipeEditorState['activity'], task: () => Promise<Result>) {
      if (now().activity !== 'idle') return;
      try {
        // The author may still be speaking into the prompt.
        const words = lastWords();
        if (words) update({ activity: 'listening' });
        if (words && !(await words)) return;
        update({ activity });
        return await task();
      } finally {
        update({ activity: 'idle' });
      }
    },
  };
}
