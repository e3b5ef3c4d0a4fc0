// Tells by the microphone's level whether a chunk of a recording was silent.

/** The recorder's reading without any sound. */
export const SILENCE_DB = -160;
/** Readings up to this one count as silence. */
const SILENCE_CLAMP_DB = -150;
/** About two seconds. A shorter chunk never counts as silent. */
const MIN_READINGS = 8;
/** The system may delay the app's timers while it goes on recording. A chunk with such a gap never counts as silent. */
export const MAX_GAP_MS = 45_000;

/** The recorder returns decibels times ln 10, except for silence. */
export const normalizeMeteringDb = (reading: number) =>
  Number.isFinite(reading) && reading > SILENCE_CLAMP_DB ? reading / Math.LN10 : reading;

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
  !heard.heardAudio && heard.readings >= MIN_READINGS && longestGapOf(heard) < MAX_GAP_MS;
