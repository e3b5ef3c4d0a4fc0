/** The state of the recipe editor, and how an analysis of the prompt changes it. */

import type { RecipeRecord } from '@/recipes/data/recipeRecord';
import type { ModelRecommendation, PromptAnalysis } from '@/recipes/editor/data/prompts/localAnalysis';
import { isSame } from '@/services/mergeChange';
import type { ModelInfo } from '@/services/user/userInitPayload';
import { fieldsOfRecipe, getDefaultDraft, type RecipeDraft } from '../data/recipeDraft';
import { buildModelRecommendation, recommendedSettings, suggestedTools } from '../data/recommendation';
import { mergeVariables } from '../data/variables';

const MIN_PROMPT_CHARS = 10;
export const MIN_OPTIMIZE_CHARS = 30;

/** 1 is the prompt, 2 its variables, 3 the review. */
export type Step = 1 | 2 | 3;

export type SavedRecipe = { id: string; slug: string | null; fields: RecipeDraft };

export type RecipeEditorState = Pick<PromptAnalysis, 'qualityScore' | 'qualityTips' | 'toolSuggestions'> & {
  fields: RecipeDraft;
  currentStep: Step;
  /**
   * Only one activity runs at a time, so a half-rewritten prompt is never saved or analysed. "amending" is a rewrite by
   * the author's instructions.
   */
  activity: 'idle' | 'listening' | 'optimizing' | 'amending' | 'analyzing' | 'saving';
  /** The prompt that was analysed last. A changed one is analysed when the author leaves the first step. */
  analyzedPrompt: string | null;
  /**
   * What the last analysis suggested for a new recipe; at first, the defaults. The next analysis replaces the fields
   * that are empty or still have these values. Null for a stored recipe or a draft that was analysed before, where the
   * author may have chosen them.
   */
  suggestedLook: RecipeLook | null;
  /**
   * The recommendation that the settings follow. Null once the author has dismissed it or chosen something else, and
   * after the variables were detected again.
   */
  appliedRecommendation: ModelRecommendation | null;
  /** True once there is no earlier draft, or the author has decided about it. Until then, no new one is stored. */
  draftChecked: boolean;
  /** A prompt that was saved elsewhere meanwhile. Saving would replace it. */
  promptSavedElsewhere: string | null;
  saved: SavedRecipe | null;
};

type RecipeLook = Pick<RecipeDraft, 'title' | 'description' | 'icon' | 'color' | 'category' | 'tags'>;

/** For fields whose prompt this editor hasn't analysed yet. */
export const beforeAnalysis = (fields: RecipeDraft, isNew: boolean) => ({
  fields,
  analyzedPrompt: null,
  suggestedLook: isNew ? fields : null,
});

const isFirstAnalysis = ({ analyzedPrompt, suggestedLook }: RecipeEditorState) =>
  analyzedPrompt === null && suggestedLook !== null;

export const initialState = (recipe?: RecipeRecord): RecipeEditorState => ({
  ...beforeAnalysis(recipe ? fieldsOfRecipe(recipe) : getDefaultDraft(), !recipe),
  currentStep: 1,
  activity: 'idle',
  appliedRecommendation: null,
  qualityScore: 3,
  qualityTips: [],
  toolSuggestions: [],
  draftChecked: false,
  promptSavedElsewhere: null,
  saved: null,
});

export const isRewriting = ({ activity }: RecipeEditorState) =>
  activity === 'optimizing' || activity === 'amending';

export const isLocked = (state: RecipeEditorState) => isRewriting(state) || state.activity === 'saving';

export const canUndo = ({ prompt, originalPrompt }: RecipeDraft) =>
  originalPrompt !== '' && originalPrompt !== prompt;

/**
 * Returns the prompt that an undo restores. For a template, this is what the author had written before it, if anything.
 */
export const ownPrompt = ({ inPlace, originalPrompt, prompt }: RecipeDraft) =>
  (inPlace === 'template' && originalPrompt) || prompt;

export function canProceed({ currentStep, fields }: RecipeEditorState) {
  if (currentStep === 1) return fields.prompt.trim().length >= MIN_PROMPT_CHARS;
  return currentStep === 2 || fields.title.trim() !== '';
}

/** Whether the author would lose texts or variables by leaving. Other settings aren't worth a question. */
export function hasUnsavedChanges(state: RecipeEditorState, recipe?: RecipeRecord) {
  const { prompt, title, description, variables } = state.fields;
  if (state.saved) return false;
  if (!recipe) return prompt.trim() !== '' || state.currentStep > 1 || isRewriting(state);
  const isSameText =
    prompt === recipe.prompt_template && title === recipe.title && description === (recipe.description ?? '');
  return !isSameText || !isSame(variables, recipe.variables);
}

type Detection = {
  /** If false, the new variables replace the existing ones. */
  merge: boolean;
  /** If false, existing variables of the type "text" get the detected type. */
  keepExistingType: boolean;
};

/** Applies the variables and the advice (score, tips and tools). */
export function withDetection(
  state: RecipeEditorState,
  analysis: PromptAnalysis,
  { merge, keepExistingType }: Detection,
): RecipeEditorState {
  const { qualityScore, qualityTips, toolSuggestions, requiredToolkits } = analysis;
  const { prompt, variables: existing } = state.fields;
  const variables = merge
    ? mergeVariables(existing, analysis.variables, { keepExistingType, prompt })
    : analysis.variables;
  return {
    ...state,
    fields: { ...state.fields, variables, requiredToolkits },
    qualityScore,
    qualityTips,
    toolSuggestions,
    appliedRecommendation: null,
  };
}

/** For a stored recipe: only applies the advice, and the variables if the prompt has changed. */
export function withNewAdvice(
  before: RecipeEditorState,
  prompt: string,
  analysis: PromptAnalysis,
  recipe: RecipeRecord,
): RecipeEditorState {
  const wasPromptNeverChanged = before.analyzedPrompt === null && prompt === recipe.prompt_template;
  const state = withDetection(before, analysis, { merge: true, keepExistingType: true });
  return { ...state, fields: wasPromptNeverChanged ? before.fields : state.fields, analyzedPrompt: prompt };
}

/** The tools that the author has switched by hand since the last recommendation. */
const ownTools = (fields: RecipeDraft, recommended: Partial<RecipeDraft>) =>
  Object.fromEntries(
    (['enableWebSearch', 'enableResearchMode', 'enableReasoning'] as const)
      .filter((tool) => fields[tool] !== recommended[tool])
      .map((tool) => [tool, fields[tool]]),
  );

/**
 * For a new recipe. The first analysis also decides how it runs, and so do later ones while the author follows the
 * recommendation: an agent that sends mail may have become a blog post.
 */
export function withAnalysis(
  before: RecipeEditorState,
  prompt: string,
  analysis: PromptAnalysis,
  models: ModelInfo[],
): RecipeEditorState {
  const isFirst = isFirstAnalysis(before);
  const state = withDetection(before, analysis, { merge: !isFirst, keepExistingType: !isFirst });
  const { fields } = state;
  const { name: title, description, icon, color, category, tags } = analysis.metadata;
  const look: RecipeLook = { title, description, icon, color, category, tags };
  const replaceableFields = (Object.keys(look) as (keyof RecipeLook)[]).filter(
    (name) => !fields[name] || fields[name] === before.suggestedLook?.[name],
  );
  const followed = before.appliedRecommendation && recommendedSettings(before.appliedRecommendation);
  const recommendation =
    followed || (isFirst && !fields.modelId && !fields.isAgentMode)
      ? buildModelRecommendation(analysis, fields.prompt, models)
      : null;

  return {
    ...state,
    fields: {
      ...fields,
      ...Object.fromEntries(replaceableFields.map((name) => [name, look[name]])),
      ...(recommendation && recommendedSettings(recommendation)),
      ...(followed && ownTools(fields, followed)),
      // Later, the user may have switched a suggested tool off.
      ...(isFirst && !recommendation && suggestedTools(fields, analysis.toolSuggestions)),
    },
    appliedRecommendation: recommendation,
    analyzedPrompt: prompt,
    suggestedLook: before.suggestedLook && look,
  };
}
