/*
 * Describes the languages for onboarding and the language pickers, and chooses a voice for each.
 * Both lookups first normalize the given tag to a supported code, then read the constant tables by
 * that code. The exported lists are built from the same lookup when the module loads, so they must
 * stay below the tables that it reads.
 */
import {
  getLocaleDirection,
  type LanguageCode,
  normalizeLanguageCode,
  SUPPORTED_LANGUAGE_CODES,
  type TextDirection,
  VISIBLE_UI_LOCALE_CODES,
} from './locales';

export type OnboardingLanguage = {
  /**
   * The normalized code, which can differ from the tag that was passed in.
   */
  code: LanguageCode;
  englishName: string;
  nativeName: string;
  flag: string;
  direction: TextDirection;
  /** Instructs the voice persona how to speak this language. */
  personaGuidance: string;
};

const DEFAULT_PERSONA_GUIDANCE =
  'Use a warm, concise, collaborative onboarding persona. Prefer natural everyday phrasing and one question at a time.';

/**
 * Only languages that need their own guidance are listed; the others get the default.
 */
const PERSONA_GUIDANCE: Partial<Record<LanguageCode, string>> = {
  pcm: 'Use friendly, natural Nigerian Pidgin without caricature. Keep instructions clear, respectful, concise, and easy to act on.',
};

/**
 * The record must cover every `LanguageCode`, so a new code doesn't compile until it has names and
 * a flag here. The order within each entry matters, because the lookup takes it apart by position.
 */
const NAMES: Record<LanguageCode, [englishName: string, nativeName: string, flag: string]> = {
  en: ['English', 'English', '🌐'],
  es: ['Spanish', 'Español', '🇪🇸'],
  fr: ['French', 'Français', '🇫🇷'],
  de: ['German', 'Deutsch', '🇩🇪'],
  it: ['Italian', 'Italiano', '🇮🇹'],
  'pt-BR': ['Brazilian Portuguese', 'Português (Brasil)', '🇧🇷'],
  'pt-PT': ['European Portuguese', 'Português (Portugal)', '🇵🇹'],
  nl: ['Dutch', 'Nederlands', '🇳🇱'],
  pl: ['Polish', 'Polski', '🇵🇱'],
  ru: ['Russian', 'Русский', '🇷🇺'],
  uk: ['Ukrainian', 'Українська', '🇺🇦'],
  kk: ['Kazakh', 'Қазақша', '🇰🇿'],
  tr: ['Turkish', 'Türkçe', '🇹🇷'],
  ro: ['Romanian', 'Română', '🇷🇴'],
  el: ['Greek', 'Ελληνικά', '🇬🇷'],
  cs: ['Czech', 'Čeština', '🇨🇿'],
  hi: ['Hindi', 'हिन्दी', '🇮🇳'],
  ne: ['Nepali', 'नेपाली', '🇳🇵'],
  bn: ['Bengali', 'বাংলা', '🇧🇩'],
  ur: ['Urdu', 'اردو', '🇵🇰'],
  pa: ['Punjabi', 'ਪੰਜਾਬੀ', '🇮🇳'],
  mr: ['Marathi', 'मराठी', '🇮🇳'],
  gu: ['Gujarati', 'ગુજરાતી', '🇮🇳'],
  ta: ['Tamil', 'தமிழ்', '🇮🇳'],
  te: ['Telugu', 'తెలుగు', '🇮🇳'],
  kn: ['Kannada', 'ಕನ್ನಡ', '🇮🇳'],
  ml: ['Malayalam', 'മലയാളം', '🇮🇳'],
  ar: ['Arabic', 'العربية', '🌐'],
  fa: ['Persian', 'فارسی', '🇮🇷'],
  he: ['Hebrew', 'עברית', '🇮🇱'],
  'zh-CN': ['Simplified Chinese', '简体中文', '🇨🇳'],
  'zh-TW': ['Traditional Chinese', '繁體中文', '🇹🇼'],
  ja: ['Japanese', '日本語', '🇯🇵'],
  ko: ['Korean', '한국어', '🇰🇷'],
  id: ['Indonesian', 'Bahasa Indonesia', '🇮🇩'],
  ms: ['Malay', 'Bahasa Melayu', '🇲🇾'],
  vi: ['Vietnamese', 'Tiếng Việt', '🇻🇳'],
  th: ['Thai', 'ไทย', '🇹🇭'],
  fil: ['Filipino', 'Filipino', '🇵🇭'],
  sw: ['Swahili', 'Kiswahili', '🌍'],
  pcm: ['Nigerian Pidgin', 'Naijá Pídgin', '🇳🇬'],
};

/** Voices of the live voice service, and the languages that they speak. Sadachbia speaks all others. */
const VOICES: [voice: string, languages: LanguageCode[]][] = [
  ['Algieba', ['ar', 'fa', 'he', 'ur']],
  ['Sulafat', ['hi', 'ne', 'bn', 'pa', 'mr', 'gu', 'ta', 'te', 'kn', 'ml']],
  ['Erinome', ['zh-CN', 'zh-TW', 'ja', 'ko', 'vi', 'th']],
  ['Aoede', ['es', 'fr', 'it', 'pt-BR', 'pt-PT', 'ro']],
  ['Achird', ['de', 'nl', 'pl', 'ru', 'uk', 'kk', 'cs', 'tr', 'el']],
];

/** Accepts any language tag. Returns the English record if the language is unknown. */
export function getOnboardingLanguage(value: unknown): OnboardingLanguage {
  const code = normalizeLanguageCode(value);
  const [englishName, nativeName, flag] = NAMES[code];
  const personaGuidance = PERSONA_GUIDANCE[code] ?? DEFAULT_PERSONA_GUIDANCE;
  // The direction is worked out from the code, so the names table doesn't have to repeat it.
  return { code, englishName, nativeName, flag, direction: getLocaleDirection(code), personaGuidance };
}

/**
 * Normalizes the value in the same way as `getOnboardingLanguage`, so the voice and the record
 * belong to the same language.
 */
export function getOnboardingVoiceForLanguage(value: unknown): string {
  const code = normalizeLanguageCode(value);
  // The first entry that lists the code wins, so a code should stand in only one list. "bn" gives
  // Sulafat; "en" is in no list, so the fallback gives Sadachbia.
  const [voice] = VOICES.find(([, languages]) => languages.includes(code)) ?? ['Sadachbia'];
  return voice;
}

/**
 * Keeps the order of the supported codes.
 */
export const ONBOARDING_LANGUAGES = SUPPORTED_LANGUAGE_CODES.map(getOnboardingLanguage);
/**
 * A separate object from the English entry in the list above, so compare languages by `code`, not
 * by identity.
 */
export const DEFAULT_ONBOARDING_LANGUAGE = getOnboardingLanguage('en');

/** The languages that the language pickers offer. */
export const UI_LANGUAGES = VISIBLE_UI_LOCALE_CODES.map(getOnboardingLanguage);
