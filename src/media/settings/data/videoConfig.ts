/*
 * Defines the settings for generating a video and fits them to a model. The sheet and
 * `normalizeVideoConfig` derive durations and resolutions from the same functions, so a normalized
 * config has a duration and a resolution that the sheet offers. Nothing here keeps state, and a
 * missing model is accepted throughout.
 */
import type { ModelInfo } from '@/services/user/userInitPayload';

/**
 * The sheet lists the resolutions in this order, and `VideoResolution` is derived from the values.
 */
export const VIDEO_RESOLUTIONS = ['480p', '720p', '1080p', '1440p', '2K', '2160p', '4K'] as const;
export type VideoResolution = (typeof VIDEO_RESOLUTIONS)[number];

export type VideoGenerationConfig = {
  /** In seconds. */
  duration: number;
  resolution: VideoResolution;
  aspectRatio: string;
  generateAudio: boolean;
};

export const DEFAULT_VIDEO_CONFIG: VideoGenerationConfig = {
  duration: 5,
  resolution: '480p',
  aspectRatio: '16:9',
  generateAudio: false,
};

export const VIDEO_DURATION_OPTIONS = [5, 10] as const;

type Model = ModelInfo | null | undefined;

/**
 * The comparison is exact, so `4k` gives undefined although `4K` is known.
 */
export const asVideoResolution = (text: string) => VIDEO_RESOLUTIONS.find((known) => known === text);

export function getSupportedVideoResolutions(model: Model): VideoResolution[] {
  // An empty array adds nothing in `flatMap`, so unknown names disappear: `['8K', '4K']` becomes
  // `['4K']`.
  const listed = model?.video_resolutions.flatMap((text) => asVideoResolution(text) ?? []) ?? [];
  // The usual resolutions, for models that list none.
  return listed.length > 0 ? listed : ['480p', '720p', '1080p', '1440p', '2160p'];
}

/**
 * With `||`, a maximum of 0 also counts as unknown and gives 30.
 */
export const getEffectiveMaxVideoDuration = (model: Model) => model?.video_max_duration_seconds || 30;

/** The shortest duration is always available. */
export const getAvailableVideoDurations = (maxSeconds: number): number[] =>
  VIDEO_DURATION_OPTIONS.filter((seconds, index) => index === 0 || seconds <= maxSeconds);

/**
 * A duration that isn't available becomes the longest one that is, and a resolution becomes the
 * first in the model's own order, which needn't be the lowest. The aspect ratio passes unchecked.
 * Sound is switched off only if the model is known not to support it.
 */
export function normalizeVideoConfig(config: VideoGenerationConfig, model: Model): VideoGenerationConfig {
  const durations = getAvailableVideoDurations(getEffectiveMaxVideoDuration(model));
  const resolutions = getSupportedVideoResolutions(model);
  const [firstResolution = config.resolution] = resolutions;
  return {
    duration: durations.includes(config.duration) ? config.duration : Math.max(...durations),
    resolution: resolutions.includes(config.resolution) ? config.resolution : firstResolution,
    aspectRatio: config.aspectRatio,
    generateAudio: config.generateAudio && model?.video_supports_audio !== false,
  };
}

/** Five seconds of video → "2-3 minutes". */
export function getVideoGenerationEstimate({ duration }: VideoGenerationConfig) {
  // In minutes. The estimate ranges from 20 % less to 50 % more.
  const averageMinutes = 1 + duration * 0.2;
  const [low, high] = [Math.round(averageMinutes * 0.8), Math.round(averageMinutes * 1.5)];
  if (low === high) return { estimatedDuration: `~${low} ${low === 1 ? 'minute' : 'minutes'}` };
  return { estimatedDuration: `${low}-${high} minutes` };
}
