/** The prebuilt voices, in the order of the pickers, each with its style. The names are the API's own. */
export const GEMINI_LIVE_VOICE_DESCRIPTIONS = {
  Zephyr: 'Bright',
  Puck: 'Upbeat',
  Charon: 'Informative',
  Kore: 'Firm',
  Fenrir: 'Excitable',
  Leda: 'Youthful',
  Orus: 'Firm',
  Aoede: 'Breezy',
  Callirrhoe: 'Easy-going',
  Autonoe: 'Bright',
  Enceladus: 'Breathy',
  Iapetus: 'Clear',
  Umbriel: 'Easy-going',
  Algieba: 'Smooth',
  Despina: 'Smooth',
  Erinome: 'Clear',
  Algenib: 'Gravelly',
  Rasalgethi: 'Informative',
  Laomedeia: 'Upbeat',
  Achernar: 'Soft',
  Alnilam: 'Firm',
  Schedar: 'Even',
  Gacrux: 'Mature',
  Pulcherrima: 'Forward',
  Achird: 'Friendly',
  Zubenelgenubi: 'Casual',
  Vindemiatrix: 'Gentle',
  Sadachbia: 'Lively',
  Sadaltager: 'Knowledgeable',
  Sulafat: 'Warm',
} as const;

export type GeminiLiveVoice = keyof typeof GEMINI_LIVE_VOICE_DESCRIPTIONS;

export const GEMINI_LIVE_VOICES = Object.keys(GEMINI_LIVE_VOICE_DESCRIPTIONS) as GeminiLiveVoice[];

export const DEFAULT_LIVE_VOICE: GeminiLiveVoice = 'Zephyr';

export const GEMINI_LIVE_FEATURED_VOICE_GROUPS: { label: 'Male' | 'Female'; voices: GeminiLiveVoice[] }[] = [
  { label: 'Male', voices: ['Puck', 'Charon', 'Orus', 'Fenrir', 'Algieba'] },
  { label: 'Female', voices: ['Kore', 'Aoede', 'Zephyr', 'Leda', 'Sulafat'] },
];

export const GEMINI_LIVE_FEATURED_VOICES = GEMINI_LIVE_FEATURED_VOICE_GROUPS.flatMap(({ voices }) => voices);

export const isGeminiLiveVoice = (value: unknown): value is GeminiLiveVoice =>
  GEMINI_LIVE_VOICES.some((voice) => voice === value);

export const normalizeGeminiLiveVoice = (value: unknown) =>
  isGeminiLiveVoice(value) ? value : DEFAULT_LIVE_VOICE;

export const THINKING_LEVELS = ['none', 'low', 'medium', 'high'] as const;

export type ThinkingLevel = (typeof THINKING_LEVELS)[number];

export const GEMINI_LIVE_MODEL = 'models/gemini-3.8-live';
export const GEMINI_LIVE_VIDEO_FRAME_INTERVAL_MS = 1000;
export const GEMINI_LIVE_VIDEO_SEND_MIN_INTERVAL_MS = 300;
export const GEMINI_LIVE_RETRIEVAL_TOOL_NAMES = ['search_contexts', 'search_meetings'] as const;
