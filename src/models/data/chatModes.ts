/*
 * Defines the chat modes, the test for models that can serve each, and the built-in routing from
 * modes to preferred models and settings. Data of unknown shape, from the service or the user's
 * preferences, goes through the normalising functions, which check it field by field. Their
 * results have an entry for each mode, so callers needn't handle gaps. The built-in routing is
 * also the source of fallbacks for routes and presets, so a change there affects what partly
 * invalid data turns into.
 */
import { asFlag, asNumber, asOneOf, asRecord, asText, asTexts, isRecord } from '@/services/parse';
import type { ModelInfo } from '@/services/user/userInitPayload';

/** A chat or recipe has either an exact model or one of these modes, for which the app finds a model. */
export const AI_MODE_ORDER = [
  'fast',
  'deep_think',
  'code',
  'creative',
  'images',
  'audio',
  'music',
  'video',
  'research',
  'plan',
  'agent',
] as const;

/**
 * The tables below are records over this type, so a mode added to the list doesn't compile until
 * it has a label, a test and a built-in route.
 */
export type AIMode = (typeof AI_MODE_ORDER)[number];

export const DEFAULT_CHAT_MODE = 'fast' satisfies AIMode;

/**
 * Labels can differ from the ids: `fast` is shown as "Chat" and `audio` as "Speech". Only the ids
 * are valid in routing and preferences.
 */
export const AI_MODE_DISPLAY_LABELS: Record<AIMode, string> = {
  fast: 'Chat',
  deep_think: 'Thinking',
  code: 'Code',
  creative: 'Creative',
  images: 'Image',
  audio: 'Speech',
  music: 'Music',
  video: 'Video',
  research: 'Research',
  plan: 'Plan',
  agent: 'Agent',
};

/**
 * These modes have fixed presets: `normalizeModePreset` ignores what is sent for them.
 */
export const isMediaMode = (mode: AIMode) => ['images', 'audio', 'music', 'video'].includes(mode);

export const isSelectable = (model: ModelInfo) => model.is_active && model.is_selectable;

/** Also true for models with only a speech or music provider, which the selector's "chat" category lacks. */
export const isChatModel = (model: ModelInfo) =>
  !model.supports_image_generation && !model.supports_audio_output && !model.supports_video_generation;

/**
 * The first condition matters for a media model that is also marked as reasoning, which must not
 * serve a text mode.
 */
const canReason = (model: ModelInfo) => isChatModel(model) && model.supports_reasoning;

const CAN_SERVE: Record<AIMode, (model: ModelInfo) => boolean> = {
  fast: isChatModel,
  deep_think: canReason,
  code: isChatModel,
  creative: isChatModel,
  // Looks only at the flag. The catalogue's image category also accepts a `fal_image_model_id`, so
  // a model listed there may not match this mode.
  images: (model) => model.supports_image_generation,
  // Needs a speech provider. `supports_audio_output`, which puts a model in the catalogue's audio
  // category, isn't enough.
  audio: (model) => !!model.audio_generation_provider,
  // Stricter than the catalogue's music category, which accepts any provider.
  music: (model) => model.music_generation_provider === 'openrouter',
  video: (model) => model.supports_video_generation,
  research: (model) => isChatModel(model) && model.supports_web_search,
  plan: canReason,
  agent: isChatModel,
};

export const matchesMode = (mode: AIMode, model: ModelInfo) => CAN_SERVE[mode](model);

const REASONING_EFFORTS = ['high', 'medium', 'low'] as const;
const WEB_SEARCH_MODES = ['auto', 'quick', 'research'] as const;

/** A mode's settings for a turn. */
export type ModePreset = {
  reasoning_enabled: boolean;
  reasoning_effort: (typeof REASONING_EFFORTS)[number];
  web_search_enabled: boolean;
  web_search_mode: (typeof WEB_SEARCH_MODES)[number];
};

/** `candidates` are the `openrouter_id`s of the models that the mode prefers, best first. */
type ModeRoute = { models: { candidates: string[] }; presets: ModePreset };

/**
 * `modes` is complete after normalising, but a mode's list of candidates may be empty.
 */
export type ChatModeRouting = { version: number; default_mode: AIMode; modes: Record<AIMode, ModeRoute> };

/**
 * Derived from the function's result, so the type follows any change to the normalising.
 */
export type AIModePreferences = ReturnType<typeof normalizeAIModePreferences>;

/**
 * The given presets are spread last and so override the neutral ones. The route for `code` sets
 * only `reasoning_enabled`, and keeps the medium effort and no web search.
 */
const route = (candidates: string[], presets: Partial<ModePreset> = {}): ModeRoute => ({
  models: { candidates },
  presets: {
    reasoning_enabled: false,
    reasoning_effort: 'medium',
    web_search_enabled: false,
    web_search_mode: 'auto',
    ...presets,
  },
});

export const DEFAULT_CHAT_MODE_ROUTING: ChatModeRouting = {
  version: 2,
  default_mode: DEFAULT_CHAT_MODE,
  modes: {
    fast: route(['google/gemini-3-flash-preview', 'openai/gpt-5.4-mini', 'minimax/minimax-m2.1']),
    deep_think: route(['openai/gpt-5.4', 'anthropic/claude-opus-4.6', 'x-ai/grok-4.20-beta'], {
      reasoning_enabled: true,
      reasoning_effort: 'high',
    }),
    code: route(['openai/gpt-5.4', 'anthropic/claude-opus-4.6', 'kwaipilot/kat-coder-pro-v2'], {
      reasoning_enabled: true,
    }),
    creative: route(['anthropic/claude-opus-4.6', 'openai/gpt-5.4', 'x-ai/grok-4.20-beta']),
    images: route([
      'xai/grok-imagine-image',
      'fal-ai/qwen-image-2/pro',
      'fal-ai/recraft/v4/pro/text-to-vector',
    ]),
    audio: route(['google/gemini-3.1-flash-tts']),
    music: route(['google/lyria-3-pro-preview', 'google/lyria-3-clip-preview']),
    video: route(['bytedance/seedance-2.0-fast', 'xai-grok-imagine-t2v', 'bytedance/seedance-2.0']),
    research: route(['openai/gpt-5.4', 'anthropic/claude-opus-4.6', 'google/gemini-3.1-pro-preview'], {
      web_search_enabled: true,
      web_search_mode: 'research',
    }),
    plan: route(['openai/gpt-5.4', 'anthropic/claude-opus-4.6', 'x-ai/grok-4.20-beta'], {
      reasoning_enabled: true,
      reasoning_effort: 'high',
    }),
    agent: route(['moonshotai/kimi-k2.6']),
  },
};

/** "deep_think" was once called "best", and stored choices still use that name. */
export const coerceAIMode = <Mode>(mode: Mode) => (mode === 'best' ? 'deep_think' : mode);

/** Returns a stored mode's current name, or null if it is unknown. */
export const asAIMode = (mode: unknown) => asOneOf(AI_MODE_ORDER, coerceAIMode(mode));

/**
 * The higher version wins: a sent 5 stays 5, but a sent 1 becomes 2. Only the known modes are
 * looked up in `modes`, so entries under other keys, even "best", are dropped.
 */
export function normalizeChatModeRouting(sent: unknown): ChatModeRouting {
  const { version, default_mode, modes } = asRecord(sent);
  return {
    version: Math.max(DEFAULT_CHAT_MODE_ROUTING.version, asNumber(version) ?? 0),
    default_mode: asAIMode(default_mode) ?? DEFAULT_CHAT_MODE,
    modes: forEachMode((mode) => normalizeRoute(mode, asRecord(modes)[mode])),
  };
}

/**
 * Built-in candidates and presets are copied, so that changing a result can't alter the shared
 * constant.
 */
function normalizeRoute(mode: AIMode, sent: unknown): ModeRoute {
  const { models, presets } = asRecord(sent);
  const builtIn = DEFAULT_CHAT_MODE_ROUTING.modes[mode];
  // Presets without models aren't a route, so the whole built-in route is used.
  if (!isRecord(models)) return route([...builtIn.models.candidates], builtIn.presets);
  // An empty `models` record still counts as a route. It leaves the mode without candidates, and
  // the built-in ones don't fill in.
  return route(asTexts(models.candidates), normalizeModePreset(mode, presets));
}

export function normalizeModePreset(mode: AIMode, sent: unknown): ModePreset {
  const builtIn = DEFAULT_CHAT_MODE_ROUTING.modes[mode].presets;
  // Returns before reading `sent`, so a request for web search with images has no effect.
  if (isMediaMode(mode)) return { ...builtIn };

  // Each field falls back on its own: for `code`, an effort of "huge" becomes "medium" while a
  // valid search mode beside it is kept.
  const preset = asRecord(sent);
  return {
    reasoning_enabled: asFlag(preset.reasoning_enabled, builtIn.reasoning_enabled),
    reasoning_effort: asOneOf(REASONING_EFFORTS, preset.reasoning_effort) ?? builtIn.reasoning_effort,
    web_search_enabled: asFlag(preset.web_search_enabled, builtIn.web_search_enabled),
    web_search_mode: asOneOf(WEB_SEARCH_MODES, preset.web_search_mode) ?? builtIn.web_search_mode,
  };
}

/**
 * Unlike the routing, this doesn't raise an old version: any number is kept, and anything else
 * becomes 1. A mapping stored under "best" isn't moved to "deep_think" but dropped.
 */
export function normalizeAIModePreferences(sent: unknown) {
  const { version, mode_mappings, ranking_preferences } = asRecord(sent);
  const mappings = asRecord(mode_mappings);
  const ranking = asRecord(ranking_preferences);
  return {
    version: asNumber(version) ?? 1,
    /** The model that the user prefers for a mode. */
    mode_mappings: forEachMode((mode) => ({ model_id: asText(asRecord(mappings[mode]).model_id) })),
    ranking_preferences: {
      preferred_providers: asTexts(ranking.preferred_providers),
      blocked_providers: asTexts(ranking.blocked_providers),
      prefer_favorites: asFlag(ranking.prefer_favorites, true),
      allow_fallbacks: asFlag(ranking.allow_fallbacks, true),
    },
  };
}

// TypeScript can't see that `fromEntries` sets every mode.
const forEachMode = <Value>(make: (mode: AIMode) => Value) =>
  Object.fromEntries(AI_MODE_ORDER.map((mode) => [mode, make(mode)])) as Record<AIMode, Value>;
