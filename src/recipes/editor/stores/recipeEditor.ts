import { getModelsFromInit } from '@/models/data/modelsFromInit';
import type { RecipeRecord } from '@/recipes/data/recipeRecord';
import { showAlert } from '@/services/alerts';
import { haptics } from '@/services/device/system/haptics';
import { discardUnsentForms } from '@/services/unsent';
import type { ModelInfo } from '@/services/user/userInitPayload';
import { editorText } from '../data/editorTexts';
import { settingsWithoutAgent } from '../data/goals';
import { changesOf, hasGoal, type RecipeDraft, recipeBodyOf } from '../data/recipeDraft';
import { AGENT_SETTINGS, getRecommendedModelId } from '../data/recommendation';
import { storageOfNewRecipe, storageOfRecipe } from '../data/unsavedDrafts';
import { lacksOptions } from '../data/variables';
import { autosaveDraft } from './autosave';
import { createEditing } from './editing';
import {
  canProceed,
  hasUnsavedChanges,
  isLocked,
  MIN_OPTIMIZE_CHARS,
  ownPrompt,
  type Step,
} from './editorState';
import { detectVariables, leavePromptStep } from './readPrompt';
import { rewritePrompt } from './rewritePrompt';
import { type ReadLatest, type StoreRecipe, saveRecipe } from './saveRecipe';

type Setup = {
  /** Undefined for a new recipe. */
  recipe?: RecipeRecord;
  readLatest: ReadLatest;
  storeRecipe: StoreRecipe;
};

export type RecipeEditorSession = ReturnType<typeof createRecipeEditor>;

/**
 * The open editors of stored recipes, and closed ones with unsaved changes, which continue when the recipe is opened
 * again.
 */
const editors = new Map<string, RecipeEditorSession>();
const keyOf = (userId: string, recipe: RecipeRecord) => `${userId} ${recipe.id}`;

export const findEditor = (userId?: string, recipe?: RecipeRecord) =>
  userId && recipe ? editors.get(keyOf(userId, recipe)) : undefined;

/** The state and the actions of one open recipe editor. Its steps: prompt → variables → review → saved. */
export function createRecipeEditor({ recipe, readLatest, storeRecipe }: Setup) {
  const editing = createEditing(recipe);
  // `now` returns the current state. `update` changes it, and `edit` the recipe's fields in it.
  const { state, now, update, edit, editUnlessSaving, runActivity } = editing;
  // Ends a running rewrite when the editor closes.
  let closing = new AbortController();
  let autosave: ReturnType<typeof autosaveDraft> | undefined;

  function removeFromEditors() {
    for (const [key, editor] of editors) if (editor === session) editors.delete(key);
  }

  /** Unsent texts of this editor, such as instructions for a rewrite, are stored under this id. */
  const id = `editor of ${recipe?.id ?? 'a new recipe'}`;

  function discardDraft() {
    discardUnsentForms(id);
    return autosave?.discard();
  }

  const session = {
    id,
    state,
    /** The stored recipe as it was when the editor was created. */
    recipe,
    isEditing: Boolean(recipe),
    edit: (change: Partial<RecipeDraft>) => editUnlessSaving(change),
    goTo: (currentStep: Step) => update({ currentStep }),
    dismissRecommendation: () => update({ appliedRecommendation: null }),

    /** For the author's own choice of a goal or a model, which ends the recommendation. */
    choose: (change: Partial<RecipeDraft>) => editUnlessSaving(change, { appliedRecommendation: null }),

    /** Call this when the editor's screen opens, and the returned function when it closes. */
    open(userId: string) {
      // The editor may open again before this screen closes, which then ends only what it began.
      const thisClosing = new AbortController();
      closing = thisClosing;
      const thisAutosave = autosaveDraft(
        state,
        recipe ? storageOfRecipe(recipe) : storageOfNewRecipe(userId),
      );
      autosave = thisAutosave;
      if (recipe) editors.set(keyOf(userId, recipe), session);
      return () => {
        thisClosing.abort();
        thisAutosave.close();
        if (!recipe || hasUnsavedChanges(now(), recipe)) return;
        removeFromEditors();
        // A draft is offered next time if the author hasn't decided about it, or has changed other settings, for which
        // leaving doesn't ask.
        const hasNewSettings = Object.keys(changesOf(recipeBodyOf(now().fields), recipe)).length > 0;
        if (now().draftChecked && (now().saved || !hasNewSettings)) void thisAutosave.discard();
      };
    },

    /** All new recipes share one draft, which another tab may have discarded. This stores it again. */
    keepDraft: () => edit({}),

    /** Asks whether to resume a stored draft. The returned function closes the question. */
    askAboutDraft: () => autosave?.offerStoredDraft(),

    discard() {
      closing.abort();
      void discardDraft();
      removeFromEditors();
    },

    // `inPlace` says what the prompt is: a "rewrite", a "template", or the author's own text (null).
    setPrompt(prompt: string) {
      if (!isLocked(now())) edit({ prompt, inPlace: null });
    },

    applyTemplate(prompt: string) {
      if (!isLocked(now())) edit({ prompt, originalPrompt: ownPrompt(now().fields), inPlace: 'template' });
    },

    async handleNext() {
      const { currentStep, activity, saved } = now();
      if (!canProceed(now()) || activity !== 'idle' || saved) return;
      haptics.lightImpact();
      const unfinished = currentStep > 1 && now().fields.variables.find(lacksOptions);
      if (unfinished) {
        update({ currentStep: 2 });
        return showAlert(
          editorText('variables.addOption'),
          editorText('variables.lacksOptions').replace('{{name}}', unfinished.label || unfinished.name),
        );
      }
      if (currentStep === 1) await runActivity('analyzing', () => leavePromptStep(editing));
      else if (currentStep === 2) update({ currentStep: 3 });
      else {
        // The app may quit before the response arrives.
        autosave?.flush();
        await saveRecipe(editing, { readLatest, storeRecipe, discardDraft });
      }
    },

    redetectVariables: (merge: boolean) => runActivity('analyzing', () => detectVariables(editing, merge)),

    async handleOptimize() {
      if (now().fields.prompt.trim().length >= MIN_OPTIMIZE_CHARS)
        await runActivity('optimizing', () => rewritePrompt(editing, closing.signal));
    },

    /** Returns whether the prompt was amended. */
    async handleAmendPrompt(instructions: string) {
      if (!instructions.trim() || !now().fields.prompt.trim()) return false;
      return Boolean(
        await runActivity('amending', () => rewritePrompt(editing, closing.signal, instructions.trim())),
      );
    },

    handleUndoOptimization() {
      const { originalPrompt, prompt, inPlace } = now().fields;
      if (!originalPrompt || isLocked(now())) return;
      // If the author has edited the rewrite or template (`inPlace` is null), another undo restores their edits.
      edit({ prompt: originalPrompt, originalPrompt: inPlace ? '' : prompt, inPlace: null });
    },

    /** A recipe that stops running as an agent gets the settings of its goal or model again. */
    launchAs(launch: 'regular' | 'agent') {
      const settingsOfGoal = () => settingsWithoutAgent(now().fields, getModelsFromInit());
      editUnlessSaving(launch === 'agent' ? AGENT_SETTINGS : settingsOfGoal(), {
        appliedRecommendation: null,
      });
    },

    /** Chooses a model for video or audio if the models have only loaded after the analysis. */
    fillInModel(models: ModelInfo[]) {
      const { appliedRecommendation, fields } = now();
      if (!appliedRecommendation || fields.modelId || hasGoal(fields.outputType)) return;
      const modelId = getRecommendedModelId(models, fields.outputType);
      if (modelId) edit({ modelId });
    },
  };
  return session;
}
