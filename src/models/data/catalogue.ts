/*
 * Sorts the catalogue's models into categories, tests what they can do, finds and searches them,
 * and shortens context lengths for display. One table of predicates serves the categories and
 * another the capabilities, and both share the tests for images and video, so these can't drift
 * apart. Listing a category applies one predicate to each model, while naming a model's category
 * tries several in a fixed order.
 */
import { normalizeForSearch } from '@/services/normalizeForSearch';
import type { ModelInfo } from '@/services/user/userInitPayload';

export const MODEL_CATEGORIES = ['chat', 'image', 'video', 'audio', 'music'] as const;
export type ModelCategory = (typeof MODEL_CATEGORIES)[number];

export const MODEL_CAPABILITIES = [
  'vision',
  'reasoning',
  'image_gen',
  'video_gen',
  'audio_output',
  'web_search',
  'function_calling',
] as const;
export type ModelCapabilityKey = (typeof MODEL_CAPABILITIES)[number];

type ModelTest = (model: ModelInfo) => boolean;

const makesImages: ModelTest = (model) => model.supports_image_generation || !!model.fal_image_model_id;
const makesVideo: ModelTest = (model) =>
  model.supports_video_generation || !!model.fal_model_id || !!model.fal_video_model_id;

/** These tests overlap and leave gaps: a model may be in two categories, or in none. */
const IS_IN_CATEGORY: Record<ModelCategory, ModelTest> = {
  // Ignores the `fal_` ids, so a model that has only `fal_image_model_id` counts as chat as well
  // as image.
  chat: (model) =>
    !model.supports_image_generation &&
    !model.supports_video_generation &&
    !model.supports_audio_output &&
    !model.audio_generation_provider &&
    !model.music_generation_provider,
  image: makesImages,
  video: makesVideo,
  // Music models may have audio output too. Without the second condition they would also be listed
  // as audio.
  audio: (model) => model.supports_audio_output && !model.music_generation_provider,
  music: (model) => !!model.music_generation_provider,
};

export const filterByCategory = (models: ModelInfo[], category: ModelCategory) =>
  models.filter(IS_IN_CATEGORY[category]);

/**
 * The order settles overlaps: a model that makes both images and video is called video. Chat is
 * absent because it is the fallback.
 */
const CATEGORIES_BY_PRECEDENCE = ['music', 'video', 'image', 'audio'] as const;

/** Returns one category, even if the model is in several or none. */
export const getModelCategory = (model: ModelInfo): ModelCategory =>
  CATEGORIES_BY_PRECEDENCE.find((category) => IS_IN_CATEGORY[category](model)) ?? 'chat';

const HAS_CAPABILITY: Record<ModelCapabilityKey, ModelTest> = {
  vision: (model) => model.supports_vision,
  reasoning: (model) => model.supports_reasoning,
  image_gen: makesImages,
  video_gen: makesVideo,
  audio_output: (model) => model.supports_audio_output,
  web_search: (model) => model.supports_web_search,
  function_calling: (model) => model.supports_function_calling,
};

export const hasCapability = (model: ModelInfo, key: ModelCapabilityKey) => HAS_CAPABILITY[key](model);

/** Chats and preferences use either of these ids. */
export const findModel = (models: ModelInfo[], id: string | null | undefined) =>
  id ? models.find((model) => model.openrouter_id === id || model.id === id) : undefined;

export function filterModels(models: ModelInfo[], query: string): ModelInfo[] {
  // A blank query returns the same array, not a copy.
  if (!query.trim()) return models;
  const searchText = normalizeForSearch(query);
  return models.filter(({ name, provider, openrouter_id, description }) =>
    [name, provider, openrouter_id, description].some((text) =>
      normalizeForSearch(text ?? '').includes(searchText),
    ),
  );
}

/** 128000 → "128K", 1250000 → "1.3M". */
export function formatContextLength(tokens: number | null | undefined): string {
  if (!tokens) return '';
  // Rounds to whole tenths before formatting, because 1.15 is stored slightly too low and
  // `toFixed(1)` alone would give 1.1. `toFixed` then only keeps the zero in "1.0M".
  if (tokens >= 1_000_000) return `${(Math.round(tokens / 100_000) / 10).toFixed(1)}M`;
  if (tokens >= 1000) return `${Math.round(tokens / 1000)}K`;
  return String(tokens);
}
