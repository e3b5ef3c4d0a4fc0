import type { ModelRecommendation, PromptAnalysis } from '@/chat/composer/data/prompts/localAnalysis';
import type { RecipeRecord } from '@/recipes/data/recipeRecord';
import type { ModelInfo } from '@/services/user/userInitPayload';
import { fieldsOfRecipe, getDefaultDraft, type RecipeDraft } from '../data/recipeDraft';
import { buildModelRecommendation, recommendedSettings, suggestedTools } from '../data/recommendation';
import { mergeVariables } from '../data/variables';

const MIN_PROMPT_CHARS = 10;
export const MIN_OPTIMIZE_CHARS = 30;

/** Prompt, variables, review. */
export type Step = 1 | 2 | 3;

export type SavedRecipe = { id: string; slug: string | null; fields: RecipeDraft };

export type EditorState = Pick<PromptAnalysis, 'qualityScore' | 'qualityTips' | 'toolSuggestions'> & {
  fields: RecipeDraft;
  currentStep: Step;
  /** One thing at a time: nothing may save or analyse a prompt that is half rewritten. */
  activity: 'idle' | 'optimizing' | 'amending' | 'analyzing' | 'saving';
  /** The prompt on show is a rewrite that the author hasn't touched. */
  showDiff: boolean;
  /**
   * What leaving the first step does. A new recipe is filled in from its analysis, once. One that has been
   * worked on before is analysed every time, and keeps what its author chose.
   */
  analysis: 'fill' | 'done' | 'merge';
  /** The recommendation that was written into the fields, while they still follow it. */
  appliedRecommendation: ModelRecommendation | null;
  /** No draft is written before the author has decided about the stored one. */
  draftChecked: boolean;
  saved: SavedRecipe | null;
};

export const initialState = (recipe?: RecipeRecord): EditorState => ({
  fields: recipe ? fieldsOfRecipe(recipe) : getDefaultDraft(),
  currentStep: 1,
  activity: 'idle',
  showDiff: false,
  analysis: recipe ? 'merge' : 'fill',
  appliedRecommendation: null,
  qualityScore: 3,
  qualityTips: [],
  toolSuggestions: [],
  draftChecked: false,
  saved: null,
});

export const isRewriting = ({ activity }: EditorState) =>
  activity === 'optimizing' || activity === 'amending';

export function canProceed({ currentStep, fields }: EditorState) {
  if (currentStep === 1) return fields.prompt.trim().length >= MIN_PROMPT_CHARS;
  return currentStep === 2 || fields.title.trim() !== '';
}

/** Only written texts are worth a question. */
export function hasUnsavedChanges(state: EditorState, recipe?: RecipeRecord) {
  const { prompt, title, description } = state.fields;
  if (state.saved) return false;
  if (!recipe) return prompt.trim() !== '' || state.currentStep > 1 || isRewriting(state);
  return (
    prompt !== recipe.prompt_template || title !== recipe.title || description !== (recipe.description ?? '')
  );
}

/** Takes the variables and the advice, and leaves name, look and settings alone. */
export function withDetection(state: EditorState, analysis: PromptAnalysis, merge: boolean): EditorState {
  const { qualityScore, qualityTips, toolSuggestions, requiredToolkits } = analysis;
  const { prompt, variables: existing } = state.fields;
  const variables = merge
    ? mergeVariables(existing, analysis.variables, { keepExistingType: state.analysis === 'merge', prompt })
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

/** The state in which the first step is left. */
export function withAnalysis(
  before: EditorState,
  analysis: PromptAnalysis,
  models: ModelInfo[],
): EditorState {
  const isNew = before.analysis === 'fill';
  const state = withDetection(before, analysis, !isNew);
  const { fields } = state;
  const { name, description, icon, color, category, tags } = analysis.metadata;
  const recommendation =
    isNew && !fields.modelId && !fields.isAgentMode
      ? buildModelRecommendation(analysis, fields.prompt, models)
      : null;

  return {
    ...state,
    fields: {
      ...fields,
      title: fields.title || name,
      description: fields.description || description,
      ...(isNew && { icon, color, category, tags }),
      ...(recommendation
        ? recommendedSettings(recommendation)
        : suggestedTools(fields, analysis.toolSuggestions)),
    },
    appliedRecommendation: recommendation,
    analysis: isNew ? 'done' : 'merge',
  };
}
