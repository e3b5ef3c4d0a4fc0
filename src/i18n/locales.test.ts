/*
 * Checks how loose language tags narrow to a known language, then to one with interface texts,
 * then to one that can be shown. It also checks what follows from a language: layout direction,
 * formatting tag and onboarding voice.
 */
import {
  getOnboardingLanguage,
  getOnboardingVoiceForLanguage,
  ONBOARDING_LANGUAGES,
} from './languageCatalogue';
import {
  directionRestartRequired,
  getIntlLocale,
  getLocaleDirection,
  normalizeLanguageCode,
  resolveUiLocale,
  resolveVisibleUiLocale,
} from './locales';

// Aliases match whole tags, so "np" becomes "ne" but "np-NP" ends in English. "zh-hans" does too:
// only the exact "zh-Hans" is an alias, and "zh" alone isn't a supported code. "fr_FR" fails
// because tags are split at hyphens only.
test.each([
  // the input, its language, the interface's locale, the language on screen
  [undefined, 'en', 'en', 'en'],
  [7, 'en', 'en', 'en'],
  ['  ', 'en', 'en', 'en'],
  [' hi ', 'hi', 'hi', 'hi'],
  ['EN', 'en', 'en', 'en'],
  ['fr-CA', 'fr', 'fr', 'en'],
  ['FR-FR', 'fr', 'fr', 'en'],
  ['ne-NP', 'ne', 'ne', 'ne'],
  ['np', 'ne', 'ne', 'ne'],
  ['np-NP', 'en', 'en', 'en'],
  ['bn-BD', 'bn', 'bn', 'bn'],
  ['zh', 'zh-CN', 'zh-CN', 'en'],
  ['zh-Hans', 'zh-CN', 'zh-CN', 'en'],
  ['zh-hans', 'en', 'en', 'en'],
  ['zh-Hant', 'zh-TW', 'en', 'en'],
  ['pt-br', 'pt-BR', 'pt-BR', 'en'],
  ['pt-PT', 'pt-PT', 'en', 'en'],
  ['tl', 'fil', 'en', 'en'],
  ['fr_FR', 'en', 'en', 'en'],
  ['ur', 'ur', 'ur', 'en'],
])('%p is the language %s', (value, language, uiLocale, visible) => {
  expect(normalizeLanguageCode(value)).toBe(language);
  expect(resolveUiLocale(value)).toBe(uiLocale);
  expect(resolveVisibleUiLocale(value)).toBe(visible);
});

test('a language determines its direction, its formats and its voice', () => {
  const rightToLeft = ONBOARDING_LANGUAGES.filter(({ direction }) => direction === 'rtl');
  expect(rightToLeft.map(({ code }) => code)).toEqual(['ur', 'ar', 'fa', 'he']);
  expect(getLocaleDirection('xx')).toBe('ltr');
  // A restart is due only when the current layout differs from the language's direction, whichever
  // way.
  expect(directionRestartRequired('ar', false)).toBe(true);
  expect(directionRestartRequired('hi', true)).toBe(true);
  expect(directionRestartRequired('bn', false)).toBe(false);

  expect(getIntlLocale('pcm')).toBe('en-NG');
  expect(getIntlLocale('ne')).toBe('ne-NP-u-nu-latn');

  expect(getOnboardingLanguage('np').nativeName).toBe('नेपाली');
  expect(getOnboardingVoiceForLanguage('pt')).toBe('Aoede');
  expect(getOnboardingVoiceForLanguage('xx')).toBe('Sadachbia');
});
