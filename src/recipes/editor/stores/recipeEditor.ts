import { lastWords } from '@/chat/composer/dictation/data/dictation';
import { getModelsFromInit } from '@/models/data/modelsFromInit';
import type { RecipeRecord } from '@/recipes/data/recipeRecord';
import { analyzePromptLocally } from '@/recipes/editor/data/prompts/localAnalysis';
import { analyzePrompt } from '@/recipes/editor/data/prompts/promptAnalysis';
import { optimizePromptStream } from '@/recipes/editor/data/prompts/promptOptimization';
import { showAlert } from '@/services/alerts';
import { ApiError } from '@/services/apiErrors';
import { createStore } from '@/services/createStore';
import { haptics } from '@/services/device/system/haptics';
import { isGone } from '@/services/queryClient';
import type { ModelInfo } from '@/services/user/userInitPayload';
import { placeOfNewRecipe, placeOfRecipe } from '../data/draftPlaces';
import { editorText } from '../data/editorTexts';
import { regularLaunch, withGoalModel } from '../data/goals';
import { hasGoal, type RecipeBody, type RecipeDraft, recipeBodyOf } from '../data/recipeDraft';
import { AGENT_LAUNCH, getRecommendedModelId } from '../data/recommendation';
import { keepDraft } from './autosave';
import {
  canProceed,
  hasUnsavedChanges,
  initialState,
  isLocked,
  MIN_OPTIMIZE_CHARS,
  ownPrompt,
  type RecipeEditorState,
  type Step,
  withAnalysis,
  withDetection,
  withNewAdvice,
} from './editorState';

type Setup = {
  /** Without one the editor writes a new recipe. */
  recipe?: RecipeRecord;
  /** Creates or updates it. `asNew` where the recipe is gone. */
  store: (body: RecipeBody, asNew: boolean) => Promise<{ id: string; slug: string | null }>;
};

export type RecipeEditorSession = ReturnType<typeof createRecipeEditor>;

/** What is unsaved of a stored recipe is there again wherever its editor opens next. */
const editors = new Map<string, RecipeEditorSession>();
const keyOf = (userId: string, recipe: RecipeRecord) => `${userId} ${recipe.id}`;

export const findEditor = (userId?: string, recipe?: RecipeRecord) =>
  userId && recipe ? editors.get(keyOf(userId, recipe)) : undefined;

/** The service's refusals are worded for the user. What the database or the network says is not. */
const saveFailureText = (error: unknown) =>
  (error instanceof ApiError && error.message.trim()) || editorText('editor.saveError');

const alertError = (message: string) => showAlert(editorText('editor.error'), message);

/** All that one open editor holds and does. */
export function createRecipeEditor({ recipe, store }: Setup) {
  const state = createStore(initialState(recipe));
  let visit = new AbortController();
  let draft: ReturnType<typeof keepDraft> | undefined;

  const now = state.snapshot;
  const update = (change: Partial<RecipeEditorState>) => state.set((current) => ({ ...current, ...change }));
  const edit = (change: Partial<RecipeDraft>, also?: Partial<RecipeEditorState>) =>
    update({ ...also, fields: { ...now().fields, ...change } });
  /** For what the author writes and chooses. */
  const editAsAuthor: typeof edit = (change, also) => {
    if (now().activity !== 'saving') edit(change, also);
  };

  /** Does nothing while something else is under way. */
  async function during<Result>(activity: RecipeEditorState['activity'], task: () => Promise<Result>) {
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
  }

  /** Never fails: without the service the prompt is read here, where no app can be recognised. */
  function analyze() {
    const { prompt, variables, requiredToolkits } = now().fields;
    return analyzePrompt(prompt, variables).catch(() => ({
      ...analyzePromptLocally(prompt, variables),
      requiredToolkits,
    }));
  }

  async function runPromptAnalysis() {
    // The author may go on writing meanwhile.
    while (now().fields.prompt !== now().analyzedPrompt) {
      const { prompt } = now().fields;
      const analysis = await analyze();
      state.set((current) =>
        recipe
          ? withNewAdvice(current, prompt, analysis, recipe)
          : withAnalysis(current, prompt, analysis, getModelsFromInit()?.models ?? []),
      );
      haptics.success();
    }
    update({ currentStep: 2 });
  }

  /** Streams the new text into the prompt, and puts the old one back if that fails. */
  async function rewrite(amendmentInstructions?: string) {
    const before = now().fields;
    const { prompt, originalPrompt, inPlace, isAgentMode: isAgent } = before;
    const { signal } = visit;
    if (!amendmentInstructions) edit({ prompt: '', originalPrompt: ownPrompt(before), inPlace: null });
    try {
      const onDelta = (_piece: string, soFar: string) => edit({ prompt: soFar });
      const result = await optimizePromptStream(prompt, { isAgent, amendmentInstructions, signal, onDelta });
      edit({ prompt: result.optimizedPrompt, inPlace: 'rewrite' });
      haptics.success();
      return true;
    } catch (error) {
      edit({ prompt, originalPrompt, inPlace });
      if (signal.aborted) return false;
      console.warn(`[RecipeEditor] ${amendmentInstructions ? 'Amendment' : 'Optimization'} error:`, error);
      haptics.error();
      if (!amendmentInstructions) alertError(editorText('editor.optimizeError'));
      return false;
    }
  }

  function forget() {
    for (const [key, editor] of editors) if (editor === session) editors.delete(key);
  }

  async function handleSave(asNew = false) {
    // A stored recipe without a model goes on with whichever is the default.
    const fields = recipe ? now().fields : withGoalModel(now().fields, getModelsFromInit());
    if (!fields.title.trim()) return alertError(editorText('editor.titleRequired'));
    if (!fields.prompt.trim()) return alertError(editorText('editor.promptRequired'));
    haptics.mediumImpact();
    try {
      const { id, slug } = await store(recipeBodyOf(fields), asNew);
      update({ saved: { id, slug, fields } });
      await draft?.forget();
      haptics.success();
    } catch (error) {
      console.warn('[RecipeEditor] Save error:', error);
      haptics.error();
      if (recipe && !asNew && isGone(error)) offerToSaveAsNew();
      else alertError(saveFailureText(error));
    }
  }

  const offerToSaveAsNew = () =>
    showAlert(editorText('editor.deletedTitle'), editorText('editor.deletedDescription'), [
      { text: editorText('prompt.cancel'), style: 'cancel' },
      { text: editorText('editor.saveAsNew'), onPress: () => during('saving', () => handleSave(true)) },
    ]);

  const session = {
    state,
    isEditing: Boolean(recipe),
    edit: (change: Partial<RecipeDraft>) => editAsAuthor(change),
    goTo: (currentStep: Step) => update({ currentStep }),
    dismissRecommendation: () => update({ appliedRecommendation: null }),

    /** The author's own choice of model or launch, which ends the recommendation. */
    choose: (change: Partial<RecipeDraft>) => editAsAuthor(change, { appliedRecommendation: null }),

    /** While the screen is shown. Returns what to call when it closes. */
    open(userId: string) {
      const current = new AbortController();
      visit = current;
      const kept = keepDraft(state, recipe ? placeOfRecipe(recipe) : placeOfNewRecipe(userId));
      draft = kept;
      if (recipe) editors.set(keyOf(userId, recipe), session);
      return () => {
        current.abort();
        kept.close();
        if (!recipe || hasUnsavedChanges(now(), recipe)) return;
        forget();
        // Whoever leaves without an answer is asked again.
        if (now().draftChecked) void kept.forget();
      };
    },

    /** The author leaves, and doesn't want what they wrote. */
    discard() {
      visit.abort();
      void draft?.forget();
      forget();
    },

    setPrompt(prompt: string) {
      if (!isLocked(now())) edit({ prompt, inPlace: null });
    },

    takeTemplate(prompt: string) {
      if (!isLocked(now())) edit({ prompt, originalPrompt: ownPrompt(now().fields), inPlace: 'template' });
    },

    async handleNext() {
      const { currentStep, activity, saved } = now();
      if (!canProceed(now()) || activity !== 'idle' || saved) return;
      haptics.lightImpact();
      if (currentStep === 1) await during('analyzing', runPromptAnalysis);
      else if (currentStep === 2) update({ currentStep: 3 });
      else await during('saving', () => handleSave());
    },

    /** The result meets the variables as they are when it arrives. */
    redetectVariables: (merge: boolean) =>
      during('analyzing', async () => {
        const analysis = await analyze();
        const rules = { merge, keepExistingType: Boolean(recipe) };
        state.set((current) => withDetection(current, analysis, rules));
        haptics.success();
      }),

    async handleOptimize() {
      if (now().fields.prompt.trim().length >= MIN_OPTIMIZE_CHARS)
        await during('optimizing', () => rewrite());
    },

    /** Says whether the prompt was amended. */
    async handleAmendPrompt(instructions: string) {
      if (!instructions.trim() || !now().fields.prompt.trim()) return false;
      return Boolean(await during('amending', () => rewrite(instructions.trim())));
    },

    handleUndoOptimization() {
      const { originalPrompt } = now().fields;
      if (!originalPrompt || isLocked(now())) return;
      edit({ prompt: originalPrompt, originalPrompt: '', inPlace: null });
    },

    /** Back from an agent, the goal or the model that is marked counts again, as if it had been pressed. */
    launchAs(launch: 'regular' | 'agent') {
      const again = () => regularLaunch(now().fields, getModelsFromInit());
      editAsAuthor(launch === 'agent' ? AGENT_LAUNCH : again(), { appliedRecommendation: null });
    },

    /** For a list of models that arrives after the analysis: a video or sound needs one. */
    fillInModel(models: ModelInfo[]) {
      const { appliedRecommendation, fields } = now();
      if (!appliedRecommendation || fields.modelId || hasGoal(fields.outputType)) return;
      const modelId = getRecommendedModelId(models, fields.outputType);
      if (modelId) edit({ modelId });
    },
  };
  return session;
}
