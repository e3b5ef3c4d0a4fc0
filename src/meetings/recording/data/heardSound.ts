export const SILENCE_DB = -160;
const SILENCE_CLAMP_DB = -150;
/** About two seconds. A shorter segment never counts as silent. */
const MIN_READINGS = 8;
/**
 * The system may delay the app's timers while it goes on recording. A segment with such a gap between two readings
 * never counts as silent.
 */
export const LONGEST_GAP_MS = 45_000;

/** Converts a reading of the recorder to decibels. The value for silence stays as it is. */
export const normalizeMeteringDb = (reading: number) =>
  Number.isFinite(reading) && reading > SILENCE_CLAMP_DB ? reading / Math.LN10 : reading;

/** What is known about a segment's sound from reading its level now and then. */
export type HeardSound = {
  readings: number;
  lastReadingAt: number;
  longestGapMs: number;
  heardAudio: boolean;
};

export const nothingHeard = (): HeardSound => ({
  readings: 0,
  lastReadingAt: Date.now(),
  longestGapMs: 0,
  heardAudio: false,
});

const longestGapOf = ({ longestGapMs, lastReadingAt }: HeardSound) =>
  Math.max(longestGapMs, Date.now() - lastReadingAt);

export const withReading = (heard: HeardSound, db: number): HeardSound => ({
  readings: heard.readings + 1,
  lastReadingAt: Date.now(),
  longestGapMs: longestGapOf(heard),
  heardAudio: heard.heardAudio || db > SILENCE_CLAMP_DB,
});

export const isSilent = (heard: HeardSound) =>
  !heard.heardAudio && heard.readings >= MIN_READINGS && longestGapOf(heard) < LONGEST_GAP_MS;
