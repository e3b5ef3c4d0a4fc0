/** Recommends how a new recipe should run: its model, its tools, and whether as an agent. */

import { DEFAULT_AGENT_MODEL } from '@/models/data/agentModels';
import { DEFAULT_CHAT_MODE } from '@/models/data/chatModes';
import type {
  ModelRecommendation,
  OutputType,
  PromptAnalysis,
} from '@/recipes/editor/data/prompts/localAnalysis';
import type { ModelInfo } from '@/services/user/userInitPayload';
import { hasGoal, isPlainChat, type RecipeDraft } from './recipeDraft';

/**
 * Applies only if the analysis states no confidence. The local analysis sets 0.4, so it never gets
 * this value.
 */
const DEFAULT_CONFIDENCE = 0.72;

/** Matches a fixed phrase, or a verb soon followed by a noun. */
const asksFor = (phrases: string, verbs: string, nouns: string) =>
  new RegExp(`\\b(?:${phrases})\\b|\\b(?:${verbs})\\b[^.!?\\n\\r]{0,60}\\b(?:${nouns})\\b`, 'i');

// For "text-to-image", "text to image" and "texttoimage".
const JOIN = '[-\\s]?';

/**
 * The order matters, because the first match decides: "Make a video thumbnail" is a video,
 * although "thumbnail" would also match the image pattern. A verb and its noun must stand in the
 * same sentence and on the same line.
 */
const OUTPUT_PATTERNS: [OutputType, RegExp][] = [
  [
    'video',
    asksFor(
      `(?:text|image)${JOIN}to${JOIN}video|video${JOIN}generation`,
      'generate|create|make|produce|render|animate',
      'video|clip|animation|trailer|reel|footage|movie',
    ),
  ],
  [
    'audio',
    asksFor(
      `text${JOIN}to${JOIN}speech|speech${JOIN}synthesis|voice\\s*over|audio\\s*generation|tts`,
      'generate|create|make|produce|synthesize|narrate',
      'audio|speech|voice|voiceover|narration|podcast',
    ),
  ],
  [
    'image',
    asksFor(
      `text${JOIN}to${JOIN}image|image${JOIN}generation`,
      'generate|create|make|produce|design|draw|render',
      'image|logo|illustration|artwork|poster|graphic|thumbnail|avatar|icon|photo|picture|banner',
    ),
  ],
];

export const detectOutputTypeFromPrompt = (prompt: string) =>
  OUTPUT_PATTERNS.find(([, pattern]) => pattern.test(prompt))?.[0] ?? 'chat';

/**
 * A model may pass several of these tests, except that one which creates images, video or audio
 * never counts as a chat model.
 */
const CAN_CREATE: Record<OutputType, (model: ModelInfo) => boolean> = {
  chat: (model) =>
    !model.supports_image_generation && !model.supports_video_generation && !model.supports_audio_output,
  image: (model) => model.supports_image_generation,
  // The flag alone isn't enough: a video model also needs one of the two ids.
  video: (model) =>
    model.supports_video_generation && Boolean(model.fal_model_id || model.fal_video_model_id),
  audio: (model) => model.supports_audio_output,
};

/** Sorts by the catalogue's order, then free models first. */
const byPriority = (one: ModelInfo, other: ModelInfo) =>
  (one.sort_order ?? 9999) - (other.sort_order ?? 9999) || Number(other.is_free) - Number(one.is_free);

/**
 * `filter` makes a new array, so sorting leaves the caller's list as it was. Models without a
 * `sort_order` count as 9999 and come last; at equal order, a free model wins. Returns null if no
 * model can create the output.
 */
export const getRecommendedModelId = (models: ModelInfo[], outputType: OutputType) =>
  models.filter(CAN_CREATE[outputType]).sort(byPriority)[0]?.openrouter_id ?? null;

/**
 * The order of the checks sets the priority: a coding recipe that needs web search and reasoning
 * gets "research", not "deep_think" or "code". Only the category "coding" or "development" without
 * either need leads to "code".
 */
function deriveRecipeAIMode(
  category: string,
  outputType: OutputType,
  needsReasoning: boolean,
  needsWebSearch: boolean,
) {
  if (outputType === 'image') return 'images';
  if (needsWebSearch) return 'research';
  if (needsReasoning) return 'deep_think';
  if (/coding|development/i.test(category)) return 'code';
  return /creative|writing/i.test(category) ? 'creative' : DEFAULT_CHAT_MODE;
}

export type ToolSuggestions = PromptAnalysis['toolSuggestions'];

/**
 * A tool that isn't listed counts as not recommended. If it is listed twice, the first entry
 * decides.
 */
export const isSuggested = (suggestions: ToolSuggestions, tool: ToolSuggestions[number]['tool']) =>
  suggestions.find((suggestion) => suggestion.tool === tool)?.recommended ?? false;

/** What the analysis doesn't recommend follows from its other results, the prompt and the available models. */
export function buildModelRecommendation(
  { modelRecommendation: suggested, metadata, toolSuggestions, requiredToolkits }: PromptAnalysis,
  prompt: string,
  models: ModelInfo[],
): ModelRecommendation {
  // The prompt is examined only if the analysis names no output type at all. A stated "chat"
  // therefore stands, even for "Draw a logo". The local analysis states "chat", so detection never
  // runs after it.
  const outputType =
    suggested.suggested_output_type ?? metadata.outputType ?? detectOutputTypeFromPrompt(prompt);
  // With `??`, an explicit false from the analysis overrules a tool suggestion that says true.
  const needsReasoning = suggested.reasoning_recommended ?? isSuggested(toolSuggestions, 'reasoning');
  const needsWebSearch = suggested.web_search_recommended ?? isSuggested(toolSuggestions, 'webSearch');
  // One sign is enough: a single required toolkit asks for an agent even if both modes say
  // "standard".
  const wantsAgent =
    suggested.suggested_mode === 'agent' || metadata.mode === 'agent' || requiredToolkits.length > 0;
  // Other output types overrule the wish for an agent, in line with `runsAsAgent`.
  const isAgent = outputType === 'chat' && wantsAgent;

  // For chats and images the model id stays null unless the analysis names one, because a goal
  // selects the model. For video and audio a model is looked up, and the id is null if none fits.
  return {
    suggested_mode: isAgent ? 'agent' : 'standard',
    suggested_ai_mode: isAgent
      ? null
      : (suggested.suggested_ai_mode ??
        deriveRecipeAIMode(metadata.category, outputType, needsReasoning, needsWebSearch)),
    suggested_model_id: isAgent
      ? null
      : (suggested.suggested_model_id ??
        (hasGoal(outputType) ? null : getRecommendedModelId(models, outputType))),
    suggested_agent_model_id: isAgent ? (suggested.suggested_agent_model_id ?? DEFAULT_AGENT_MODEL) : null,
    suggested_output_type: outputType,
    reasoning_recommended: needsReasoning,
    web_search_recommended: needsWebSearch,
    reason: suggested.reason ?? '',
    confidence: suggested.confidence ?? DEFAULT_CONFIDENCE,
  };
}

/** Agents have their own models and tools. */
export const AGENT_SETTINGS = {
  isAgentMode: true,
  outputType: 'chat',
  modelId: null,
  enableReasoning: false,
  enableWebSearch: false,
  enableResearchMode: false,
} satisfies Partial<RecipeDraft>;

/** Apart from agents, selects a goal, such as "research", for chats and images, and an exact model for others. */
export function recommendedSettings(recommendation: ModelRecommendation): Partial<RecipeDraft> {
  const { suggested_output_type: outputType, suggested_ai_mode, suggested_model_id } = recommendation;
  // Agents return early, without a `recipeModelSelection`, which `optionsOf` doesn't save for them
  // anyway.
  if (recommendation.suggested_mode === 'agent') {
    return {
      ...AGENT_SETTINGS,
      agentModelId: recommendation.suggested_agent_model_id ?? DEFAULT_AGENT_MODEL,
    };
  }
  // Research mode depends on this flag, so the goal "research" alone doesn't switch it on while
  // web search isn't recommended.
  const enableWebSearch = outputType === 'chat' && recommendation.web_search_recommended;
  // An image recipe gets the goal "images" and no tools, whatever was recommended. The model id
  // goes into both `modelId` and the selection, but `optionsOf` saves the selection's copy only
  // for an exact model.
  return {
    outputType,
    isAgentMode: false,
    modelId: suggested_model_id,
    enableReasoning: outputType === 'chat' && recommendation.reasoning_recommended,
    enableWebSearch,
    enableResearchMode: enableWebSearch && suggested_ai_mode === 'research',
    recipeModelSelection: {
      selection_type: hasGoal(outputType) ? 'mode' : 'exact_model',
      ai_mode: outputType === 'image' ? 'images' : suggested_ai_mode,
      exact_model_id: suggested_model_id,
    },
  };
}

/** Never switches a tool off. */
export const suggestedTools = (fields: RecipeDraft, suggestions: ToolSuggestions): Partial<RecipeDraft> =>
  isPlainChat(fields)
    ? {
        enableWebSearch: fields.enableWebSearch || isSuggested(suggestions, 'webSearch'),
        enableReasoning: fields.enableReasoning || isSuggested(suggestions, 'reasoning'),
      }
    : {};
