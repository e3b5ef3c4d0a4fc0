import type { RecipeRecord } from '@/recipes/data/recipeRecord';
import type { ModelRecommendation, PromptAnalysis } from '@/recipes/editor/data/prompts/localAnalysis';
import { isSame } from '@/services/mergeChange';
import type { ModelInfo } from '@/services/user/userInitPayload';
import { fieldsOfRecipe, getDefaultDraft, type RecipeDraft } from '../data/recipeDraft';
import { buildModelRecommendation, recommendedSettings, suggestedTools } from '../data/recommendation';
import { mergeVariables } from '../data/variables';

const MIN_PROMPT_CHARS = 10;
export const MIN_OPTIMIZE_CHARS = 30;

/** Prompt, variables, review. */
export type Step = 1 | 2 | 3;

export type SavedRecipe = { id: string; slug: string | null; fields: RecipeDraft };

export type RecipeEditorState = Pick<PromptAnalysis, 'qualityScore' | 'qualityTips' | 'toolSuggestions'> & {
  fields: RecipeDraft;
  currentStep: Step;
  /** One thing at a time: nothing may save or analyse a prompt that is half rewritten. */
  activity: 'idle' | 'listening' | 'optimizing' | 'amending' | 'analyzing' | 'saving';
  /** Leaving the first step with another one analyses that. */
  analyzedPrompt: string | null;
  /** A new recipe's, as the app has filled it in. What the author hasn't touched follows the next analysis. */
  suggested: RecipeLook | null;
  /** The recommendation that was written into the fields, while they still follow it. */
  appliedRecommendation: ModelRecommendation | null;
  /** No draft is written before the author has decided about the stored one. */
  draftChecked: boolean;
  /** What was written elsewhere meanwhile, and the author's prompt would replace. */
  otherPrompt: string | null;
  saved: SavedRecipe | null;
};

type RecipeLook = Pick<RecipeDraft, 'title' | 'description' | 'icon' | 'color' | 'category' | 'tags'>;

/** The fields of a recipe that nobody has analysed yet. Its author may have worked on it before. */
export const startWith = (fields: RecipeDraft, isNew: boolean) => ({
  fields,
  analyzedPrompt: null,
  suggested: isNew ? fields : null,
});

const isNew = ({ analyzedPrompt, suggested }: RecipeEditorState) =>
  analyzedPrompt === null && suggested !== null;

export const initialState = (recipe?: RecipeRecord): RecipeEditorState => ({
  ...startWith(recipe ? fieldsOfRecipe(recipe) : getDefaultDraft(), !recipe),
  currentStep: 1,
  activity: 'idle',
  appliedRecommendation: null,
  qualityScore: 3,
  qualityTips: [],
  toolSuggestions: [],
  draftChecked: false,
  otherPrompt: null,
  saved: null,
});

export const isRewriting = ({ activity }: RecipeEditorState) =>
  activity === 'optimizing' || activity === 'amending';

/** Nothing that the author changes now would be kept: a save must hold all that is on screen. */
export const isLocked = (state: RecipeEditorState) => isRewriting(state) || state.activity === 'saving';

export const canUndo = ({ prompt, originalPrompt }: RecipeDraft) =>
  originalPrompt !== '' && originalPrompt !== prompt;

/** To return to once it is replaced: a template that has only been looked at doesn't count. */
export const ownPrompt = ({ inPlace, originalPrompt, prompt }: RecipeDraft) =>
  (inPlace === 'template' && originalPrompt) || prompt;

export function canProceed({ currentStep, fields }: RecipeEditorState) {
  if (currentStep === 1) return fields.prompt.trim().length >= MIN_PROMPT_CHARS;
  return currentStep === 2 || fields.title.trim() !== '';
}

/** Only written texts are worth a question. */
export function hasUnsavedChanges(state: RecipeEditorState, recipe?: RecipeRecord) {
  const { prompt, title, description, variables } = state.fields;
  if (state.saved) return false;
  if (!recipe) return prompt.trim() !== '' || state.currentStep > 1 || isRewriting(state);
  const isSameText =
    prompt === recipe.prompt_template && title === recipe.title && description === (recipe.description ?? '');
  return !isSameText || !isSame(variables, recipe.variables);
}

type Detection = {
  /** Whether the variables that are there meet the new ones, or make room for them. */
  merge: boolean;
  keepExistingType: boolean;
};

/** Takes the variables and the advice, and leaves name, look and settings alone. */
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

/** A stored recipe takes advice, and the variables of another prompt. Everything else is its author's to change. */
export function withNewAdvice(
  before: RecipeEditorState,
  prompt: string,
  analysis: PromptAnalysis,
  recipe: RecipeRecord,
): RecipeEditorState {
  const isAsStored = before.analyzedPrompt === null && prompt === recipe.prompt_template;
  const state = withDetection(before, analysis, { merge: true, keepExistingType: true });
  return { ...state, fields: isAsStored ? before.fields : state.fields, analyzedPrompt: prompt };
}

/** The state in which the first step of a new recipe is left. The first analysis tells it how to run. */
export function withAnalysis(
  before: RecipeEditorState,
  prompt: string,
  analysis: PromptAnalysis,
  models: ModelInfo[],
): RecipeEditorState {
  const isFirst = isNew(before);
  const state = withDetection(before, analysis, { merge: !isFirst, keepExistingType: !isFirst });
  const { fields } = state;
  const { name: title, description, icon, color, category, tags } = analysis.metadata;
  const look: RecipeLook = { title, description, icon, color, category, tags };
  const untouched = (Object.keys(look) as (keyof RecipeLook)[]).filter(
    (name) => !fields[name] || fields[name] === before.suggested?.[name],
  );
  const recommendation =
    isFirst && !fields.modelId && !fields.isAgentMode
      ? buildModelRecommendation(analysis, fields.prompt, models)
      : null;

  return {
    ...state,
    fields: {
      ...fields,
      ...Object.fromEntries(untouched.map((name) => [name, look[name]])),
      ...(recommendation
        ? recommendedSettings(recommendation)
        : suggestedTools(fields, analysis.toolSuggestions)),
    },
    appliedRecommendation: recommendation,
    analyzedPrompt: prompt,
    suggested: before.suggested && look,
  };
}
