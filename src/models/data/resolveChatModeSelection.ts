import type { ModelInfo } from '@/services/user/userInitPayload';
import { findModel } from './catalogue';
import {
  type AIMode,
  type AIModePreferences,
  asAIMode,
  isChatModel,
  isMediaMode,
  isSelectable,
  matchesMode,
  normalizeAIModePreferences,
  normalizeChatModeRouting,
} from './chatModes';

export type ChatModeRequest = {
  selectionType?: 'mode';
  /** If this is missing or unknown, the routing's default mode is used. */
  aiMode?: string | null;
  /** The model chosen for this mode in this chat. It overrides the profile's preference. */
  modeModelId?: string | null;
  models: ModelInfo[];
  favoriteModelIds?: string[];
  /** `preferences` and `routing` may be as the service has sent them, or normalised. */
  preferences: unknown;
  routing: unknown;
};

export type ChatModeSelection = ReturnType<typeof resolveChatModeSelection>;

/** Finds the model and the settings for a mode. */
export function resolveChatModeSelection(request: ChatModeRequest) {
  const routing = normalizeChatModeRouting(request.routing);
  const aiMode = asAIMode(request.aiMode) ?? routing.default_mode;
  const { models: routedModels, presets } = routing.modes[aiMode];
  return {
    selectionType: 'mode' as const,
    aiMode,
    resolvedModel: chooseModel(aiMode, routedModels.candidates, request) ?? null,
    appliedPresets: {
      reasoningEnabled: presets.reasoning_enabled,
      reasoningEffort: presets.reasoning_effort,
      webSearchEnabled: presets.web_search_enabled,
      webSearchMode: presets.web_search_mode,
    },
  };
}

function chooseModel(mode: AIMode, candidates: string[], request: ChatModeRequest) {
  const { mode_mappings, ranking_preferences: ranking } = preferencesFor(mode, request.preferences);
  const allowedModels = request.models.filter(
    (model) => isSelectable(model) && !isFrom(ranking.blocked_providers, model),
  );
  const modeModels = allowedModels.filter((model) => matchesMode(mode, model));

  const preferredId = request.modeModelId || mode_mappings[mode].model_id;
  if (preferredId) {
    // For a mode that writes text, the user may prefer any chat model, even one that wouldn't be proposed for it.
    const preferred = findModel(
      isMediaMode(mode) ? modeModels : allowedModels.filter(isChatModel),
      preferredId,
    );
    if (preferred || !ranking.allow_fallbacks) return preferred;
  }

  // The service's order comes first, and the score decides between the others.
  const routingPosition = ({ openrouter_id }: ModelInfo) =>
    candidates.includes(openrouter_id) ? candidates.indexOf(openrouter_id) : candidates.length;
  // The catalogue's order only decides between nearly equal scores.
  const score = (model: ModelInfo) =>
    getPriorityScore(mode, model) +
    (ranking.prefer_favorites && request.favoriteModelIds?.includes(model.id) ? 20 : 0) +
    (isFrom(ranking.preferred_providers, model) ? 12 : 0) -
    (model.sort_order ?? 0) / 1000;
  return modeModels.sort(
    (one, other) => routingPosition(one) - routingPosition(other) || score(other) - score(one),
  )[0];
}

/** For plans, the service's order decides, not the user's preferences. */
function preferencesFor(mode: AIMode, sent: unknown): AIModePreferences {
  const preferences = normalizeAIModePreferences(sent);
  if (mode !== 'plan') return preferences;
  const { allow_fallbacks } = preferences.ranking_preferences;
  return normalizeAIModePreferences({ ranking_preferences: { prefer_favorites: false, allow_fallbacks } });
}

const isFrom = (providers: string[], model: ModelInfo) =>
  providers.some((provider) => provider.toLowerCase() === model.provider.toLowerCase());

const reasoningScore = (model: ModelInfo) => (model.supports_reasoning ? 10 : 0);

const SCORES: Partial<Record<AIMode, (model: ModelInfo) => number>> = {
  fast: (model) => -model.credits_per_message,
  deep_think: reasoningScore,
  plan: reasoningScore,
  research: (model) => (model.supports_web_search ? 10 : 0),
  code: ({ name, provider, description }) =>
    /code|claude|gpt/i.test(`${name} ${provider} ${description ?? ''}`) ? 8 : 0,
  creative: ({ name, provider }) => (/claude|grok|gemini/i.test(`${name} ${provider}`) ? 5 : 0),
};

export const getPriorityScore = (mode: AIMode, model: ModelInfo) => SCORES[mode]?.(model) ?? 0;
