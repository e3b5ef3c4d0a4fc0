/**
 * The voices of the speech API by name, each with its style. Keep their order: `VOICE_NAMES` lists their names in other
 * scripts in the same order.
 */
export const GEMINI_VOICE_TONES = {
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

export const DEFAULT_GEMINI_TTS_VOICE = 'Kore';

/** The voices that can read a text aloud, as options of a picker. A voice's id is its name. */
export const GEMINI_TTS_VOICES = Object.entries(GEMINI_VOICE_TONES).map(([id, tone]) => ({ id, tone }));
