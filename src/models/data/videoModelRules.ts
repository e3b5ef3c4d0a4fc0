/** Which durations and aspect ratios a plan's video step can request. Some model families have their own limits. */

type ModelId = string | null | undefined;

export const isMinimaxH3ModelId = (id: ModelId) => id === 'minimax/hailuo-3' || id === 'minimax/minimax-h3';
export const isSeedance2ModelId = (id: ModelId) => !!id?.startsWith('bytedance/seedance-2.0');
export const isSeedance25ModelId = (id: ModelId) => id === 'bytedance/seedance-2.5';
export const isSeedanceVideoModelId = (id: ModelId) => isSeedance2ModelId(id) || isSeedance25ModelId(id);

const wholeSeconds = (from: number, to: number) =>
  Array.from({ length: Math.max(0, Math.floor(to) - from + 1) }, (_, index) => from + index);

const FAMILIES = [
  {
    includes: isSeedance2ModelId,
    durations: wholeSeconds(4, 15),
    aspectRatios: ['1:1', '3:4', '9:16', '4:3', '16:9', '21:9', '9:21'],
  },
  {
    includes: isSeedance25ModelId,
    durations: wholeSeconds(4, 30),
    aspectRatios: ['1:1', '3:4', '9:16', '4:3', '16:9', '21:9'],
  },
  {
    includes: isMinimaxH3ModelId,
    durations: wholeSeconds(5, 15),
    aspectRatios: ['21:9', '16:9', '4:3', '1:1', '3:4', '9:16'],
  },
];

const familyOf = (id: ModelId) => FAMILIES.find((family) => family.includes(id));

export const getKnownVideoAspectRatios = (id: ModelId) => familyOf(id)?.aspectRatios;

/** Returns the usual durations that the model accepts, or every whole second for Seedance. */
export function getVideoDurationOptions(id: ModelId, maxSeconds: number, usualDurations: readonly number[]) {
  if (isSeedanceVideoModelId(id)) return wholeSeconds(4, maxSeconds);
  const allowed = familyOf(id)?.durations ?? usualDurations;
  return usualDurations.filter((seconds) => seconds <= maxSeconds && allowed.includes(seconds));
}

/** Returns the nearest duration that the model accepts, or the shorter of two. Unknown models only have the maximum. */
export function normalizeVideoDuration(id: ModelId, seconds: number, maxSeconds?: number | null) {
  const cap = maxSeconds && maxSeconds > 0 ? maxSeconds : Number.POSITIVE_INFINITY;
  const allowed = familyOf(id)?.durations.filter((duration) => duration <= cap) ?? [];
  const distance = (duration: number) => Math.abs(duration - seconds);
  return allowed.sort((one, other) => distance(one) - distance(other))[0] ?? Math.min(seconds, cap);
}
