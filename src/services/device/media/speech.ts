export const MAX_SPEECH_RECORDING_SECONDS = 7200;

export const MAX_RECORDING_UPLOAD_SIZE_MB = 1024;
export const MAX_RECORDING_UPLOAD_SIZE_BYTES = MAX_RECORDING_UPLOAD_SIZE_MB * 1024 * 1024;

export const SPEECH_RECORDING_MIME_TYPE = 'audio/m4a';
export const SPEECH_RECORDING_EXTENSION = '.m4a';
export const SPEECH_SAMPLE_RATE = 16_000;
export const SPEECH_CHANNELS = 1;
export const SPEECH_BITRATE = 32_000;
export const SPEECH_FALLBACK_BITRATE = 64_000;

/** The level of a microphone that delivers no sound. */
export const LEVEL_FLOOR_DB = -160;

/** Converts decibels to the scale of `Recording.readLevel`. */
export const toMeterScale = (decibels: number) => Math.max(decibels * Math.LN10, LEVEL_FLOOR_DB);
