/*
 * Lists what a Gemini Live call can be set to, voices and thinking levels, along with fixed values
 * such as the model and the video intervals. The voices come from the keys of the shared tone
 * table, so a voice added there is accepted here too.
 */
import { GEMINI_VOICE_TONES } from '@/models/data/speechVoices';

/** Gemini Live offers the voices with which a plan's audio step reads a text aloud. */
export const GEMINI_LIVE_VOICE_DESCRIPTIONS = GEMINI_VOICE_TONES;

export type GeminiLiveVoice = keyof typeof GEMINI_LIVE_VOICE_DESCRIPTIONS;

export const GEMINI_LIVE_VOICES = Object.keys(GEMINI_LIVE_VOICE_DESCRIPTIONS) as GeminiLiveVoice[];

export const DEFAULT_LIVE_VOICE: GeminiLiveVoice = 'Zephyr';

export const GEMINI_LIVE_FEATURED_VOICE_GROUPS: { label: 'Male' | 'Female'; voices: GeminiLiveVoice[] }[] = [
  { label: 'Male', voices: ['Puck', 'Charon', 'Orus', 'Fenrir', 'Algieba'] },
  { label: 'Female', voices: ['Kore', 'Aoede', 'Zephyr', 'Leda', 'Sulafat'] },
];

/**
 * Male voices first, then female, in the order of the groups.
 */
export const GEMINI_LIVE_FEATURED_VOICES = GEMINI_LIVE_FEATURED_VOICE_GROUPS.flatMap(({ voices }) => voices);

/**
 * Compares with the list, so inherited property names such as `toString` don't pass.
 */
export const isGeminiLiveVoice = (value: unknown): value is GeminiLiveVoice =>
  GEMINI_LIVE_VOICES.some((voice) => voice === value);

/**
 * Missing or unknown values, such as `undefined`, become `Zephyr`.
 */
export const normalizeGeminiLiveVoice = (value: unknown) =>
  isGeminiLiveVoice(value) ? value : DEFAULT_LIVE_VOICE;

export const THINKING_LEVELS = ['none', 'low', 'medium', 'high'] as const;

export type ThinkingLevel = (typeof THINKING_LEVELS)[number];

export const GEMINI_LIVE_MODEL = 'models/gemini-3.8-live';
export const GEMINI_LIVE_VIDEO_FRAME_INTERVAL_MS = 1000;
export const GEMINI_LIVE_VIDEO_SEND_MIN_INTERVAL_MS = 300;
export const GEMINI_LIVE_RETRIEVAL_TOOL_NAMES = ['search_contexts', 'search_meetings'] as const;
