// The settings that a step of a plan can have.

import { filterByCategory } from '@/models/data/catalogue';
import { asAIMode, DEFAULT_CHAT_MODE_ROUTING } from '@/models/data/chatModes';
import {
  getKnownVideoAspectRatios,
  getVideoDurationOptions,
  normalizeVideoDuration,
} from '@/models/data/videoModelRules';
import { asOneOf } from '@/services/parse';
import type { ModelInfo } from '@/services/user/userInitPayload';
import {
  type FanoutOverride,
  type FanoutSpec,
  type FrameSelection,
  PLAN_STEP_THINKING_LEVELS,
  type PlanStep,
  type PlanStepMode,
  type ThinkingLevel,
} from '../planDocument';

export const clamp = (value: number, min: number, max: number) => Math.min(max, Math.max(min, value));

export const EDITABLE_STEP_MODES = [
  'fast',
  'deep_think',
  'code',
  'creative',
  'research',
  'agent',
  'images',
  'audio',
  'music',
  'video',
] as const satisfies PlanStepMode[];

const PLAN_THINKING_STEP_MODES = ['fast', 'deep_think', 'code', 'creative', 'research', 'agent', 'workspace'];

export const stepModeSupportsThinking = (mode: string) => PLAN_THINKING_STEP_MODES.includes(mode);

/** Returns the level of the built-in settings, not of the user's own. */
export function defaultStepThinkingLevel(mode: string): ThinkingLevel {
  // The chat has no mode "workspace". It is closest to "code".
  const chatMode = stepModeSupportsThinking(mode) && asAIMode(mode === 'workspace' ? 'code' : mode);
  const presets = chatMode ? DEFAULT_CHAT_MODE_ROUTING.modes[chatMode].presets : null;
  return (
    (presets?.reasoning_enabled && asOneOf(PLAN_STEP_THINKING_LEVELS, presets.reasoning_effort)) || 'off'
  );
}

export function filterModelsForStep(mode: string, models: ModelInfo[]) {
  if (mode === 'workbench') return [];
  if (mode === 'images') return filterByCategory(models, 'image');
  if (mode === 'audio' || mode === 'music' || mode === 'video') return filterByCategory(models, mode);
  const videoModels = new Set(filterByCategory(models, 'video'));
  return models.filter(
    (model) => !videoModels.has(model) && !model.supports_image_generation && !model.supports_audio_output,
  );
}

/** Returns to the default model if the chosen one can't do the step's new kind of work, such as a picture. */
export function withFittingModel(changes: Partial<PlanStep>, step: PlanStep, models: ModelInfo[]) {
  const { mode = step.mode } = changes;
  const model = models.find(({ id }) => id === step.model_id);
  const isUnfit = model && mode !== step.mode && !filterModelsForStep(mode, models).includes(model);
  return isUnfit ? { ...changes, model_id: undefined } : changes;
}

export const PLAN_IMAGE_ASPECT_RATIOS =
  'auto 1:1 4:3 3:4 4:5 16:9 9:16 21:9 3:2 2:3 5:4 2:1 1:2 3:1 1:3 4:1 1:4 5:2 7:4 4:7 8:1 1:8 9:21 20:9 9:20 19.5:9 9:19.5'.split(
    ' ',
  );
export const PLAN_IMAGE_OUTPUT_FORMATS = ['png', 'jpeg', 'webp'];
export const PLAN_IMAGE_MAX_COUNT = 4;

/** Returns width divided by height. */
export function placeholderAspect(label: string) {
  const [width, height] = (label === 'auto' ? '16:9' : label).split(':').map(Number);
  return width && height ? width / height : 1;
}

const VIDEO_DURATIONS = [5, 10, 15, 20, 25, 30];
const VIDEO_ASPECT_RATIOS = ['16:9', '9:16', '1:1', '4:3', '3:4', '21:9', '9:21'];
const VIDEO_RESOLUTIONS = ['480p', '720p', '1080p', '1440p', '2K', '2160p', '4K'];

export function videoChoices(model: ModelInfo | undefined) {
  const id = model?.openrouter_id;
  const longest = model?.video_max_duration_seconds ?? 30;
  const durations = getVideoDurationOptions(id, longest, VIDEO_DURATIONS);
  const supported = model?.video_resolutions;
  return {
    longest,
    durations,
    aspectRatios: getKnownVideoAspectRatios(id) ?? VIDEO_ASPECT_RATIOS,
    resolutions: supported?.length
      ? supported.filter((label) => VIDEO_RESOLUTIONS.includes(label))
      : VIDEO_RESOLUTIONS,
    /**
     * Returns the next longer (`direction` 1) or shorter (-1) duration. If the current one isn't offered, returns the
     * first.
     */
    nextDuration(duration: number, direction: number) {
      const index = durations.indexOf(duration);
      const chosen = durations[index < 0 ? 0 : clamp(index + direction, 0, durations.length - 1)];
      return normalizeVideoDuration(id, chosen ?? duration, longest);
    },
  };
}

/** Moves the frame by 4 seconds, or by 0.05 if its time counts from the end. */
export const nudgeFrame = (frame: FrameSelection, direction: number): FrameSelection =>
  frame.mode === 'timestamp'
    ? { mode: 'timestamp', timestamp_seconds: clamp(frame.timestamp_seconds + direction * 4, 0, 3600) }
    : {
        mode: 'tail',
        offset_seconds: clamp(Math.round(frame.offset_seconds * 100 + direction * 5) / 100, 0.05, 10),
      };

export const FANOUT_HARD_MAX = 24;

/** How often a fan-out step runs: once for each item of its list, a fixed number of times, or never. */
export type FanoutIntent = 'auto' | 'fixed' | 'none';

export function intentOf(spec: FanoutSpec, override?: FanoutOverride): FanoutIntent {
  if (override) return override.count === 0 ? 'none' : 'fixed';
  return spec.mode === 'fixed' ? 'fixed' : 'auto';
}

export const fixedFanout = (count: number): FanoutOverride => ({
  mode: 'fixed',
  count: clamp(count, 1, FANOUT_HARD_MAX),
});
