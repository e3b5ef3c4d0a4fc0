/**
 * A recipe's author chooses an exact model or a goal: a mode of the chat, such as "research", for which the app finds
 * the best model.
 */

import { findModel } from '@/models/data/catalogue';
import { asAIMode } from '@/models/data/chatModes';
import { resolveModeFor, type UserModels } from '@/models/data/modelsFromInit';
import type { ChatModeSelection } from '@/models/data/resolveChatModeSelection';
import type { OutputType } from '@/recipes/editor/data/prompts/localAnalysis';
import type { ModelInfo } from '@/services/user/userInitPayload';
import { type RecipeDraft, type RecipeModelSelection, runsAsAgent } from './recipeDraft';

/**
 * The tools that depend on the model, and so have to be checked again whenever it changes.
 */
type Tools = Pick<RecipeDraft, 'enableReasoning' | 'enableWebSearch' | 'enableResearchMode'>;

export type RecipeGoalSelection = Tools &
  Pick<RecipeDraft, 'recipeModelSelection' | 'modelId' | 'outputType' | 'isAgentMode'>;

/**
 * Reduces the requested tools to those the model has. It never turns on a tool that wasn't
 * requested, and it always ends agent mode.
 */
function settingsFor(model: ModelInfo, requestedTools: Tools) {
  // Computed first because research needs web search: without it, a requested research mode is
  // dropped too.
  const enableWebSearch = requestedTools.enableWebSearch && model.supports_web_search;
  return {
    modelId: model.openrouter_id,
    isAgentMode: false,
    enableReasoning: requestedTools.enableReasoning && model.supports_reasoning && !model.is_free,
    enableWebSearch,
    enableResearchMode: enableWebSearch && requestedTools.enableResearchMode,
  };
}

/** Returns null if none of the user's models serves the goal. */
export const settingsForGoal = ({
  aiMode,
  resolvedModel,
  appliedPresets,
}: ChatModeSelection): RecipeGoalSelection | null =>
  resolvedModel && {
    ...settingsFor(resolvedModel, {
      enableReasoning: appliedPresets.reasoningEnabled,
      enableWebSearch: appliedPresets.webSearchEnabled,
      enableResearchMode: appliedPresets.webSearchMode === 'research',
    }),
    outputType: aiMode === 'images' ? 'image' : 'chat',
    recipeModelSelection: { selection_type: 'mode', ai_mode: aiMode, exact_model_id: null },
  };

/** Null for an exact model or an unknown mode. */
export const goalOf = ({ selection_type, ai_mode }: RecipeModelSelection, user: UserModels) =>
  selection_type === 'mode' ? asAIMode(ai_mode ?? user.defaultChatMode) : null;

/**
 * Fills in the model for a recipe whose goal is known but whose model isn't. It leaves an already
 * chosen model, an agent and an exact choice alone, and returns the same object if there is
 * nothing to fill in. Only `modelId` changes, not the tools or the output.
 */
export function withGoalModel(fields: RecipeDraft, user: UserModels | undefined): RecipeDraft {
  const goal = user && !fields.modelId && !runsAsAgent(fields) && goalOf(fields.recipeModelSelection, user);
  const model = goal && resolveModeFor(user, goal).resolvedModel;
  return model ? { ...fields, modelId: model.openrouter_id } : fields;
}

/** For a recipe that stops running as an agent. */
export function settingsWithoutAgent(
  fields: RecipeDraft,
  user: UserModels | undefined,
): Partial<RecipeDraft> {
  const withoutAgent = { isAgentMode: false };
  // Without the user's models nothing can be resolved, and a recipe that has the flag but doesn't
  // run as an agent needs no new model. In both cases only the flag is cleared.
  if (!user || !runsAsAgent(fields)) return withoutAgent;
  const { selection_type, ai_mode, exact_model_id } = fields.recipeModelSelection;
  // A goal brings its own tools and output. If no model serves it, the recipe's other settings
  // stay as they are.
  if (selection_type === 'mode') return settingsForGoal(resolveModeFor(user, ai_mode)) ?? withoutAgent;
  const model = findModel(user.models, exact_model_id);
  // The catalogue may no longer have the model.
  return model ? chooseExactModel(model, fields) : { ...withoutAgent, modelId: exact_model_id };
}

/**
 * The order decides for models with several abilities: one with both image support and a
 * `fal_model_id` counts as video. Chat is what remains when nothing else applies.
 */
function outputTypeOf(model: ModelInfo): OutputType {
  if (model.supports_video_generation || model.fal_model_id || model.fal_video_model_id) return 'video';
  if (model.supports_image_generation || model.fal_image_model_id) return 'image';
  return model.supports_audio_output ? 'audio' : 'chat';
}

/**
 * `current` supplies the tools that are switched on now, so web search stays on if the new model
 * has it and goes off if not. The output always follows the model, whatever it was before.
 */
export const chooseExactModel = (model: ModelInfo, current: Tools): RecipeGoalSelection => ({
  ...settingsFor(model, current),
  outputType: outputTypeOf(model),
  recipeModelSelection: { selection_type: 'exact_model', ai_mode: null, exact_model_id: model.openrouter_id },
});
