/*
 * Tests the path from an English text to the one on screen: the table finds the translation for
 * the shown locale, then placeholders are filled. Hooks and plain calls share `shownLocale`, so it
 * is reset before each test.
 */
import { act, renderHook } from '@testing-library/react-native';
import { fillPlaceholders } from './copy';
import { shownLocale } from './shownLocale';
import { translate } from './translate';
import { currentIosUiText, defineUiTexts, getIosCompleteUiText, useIosUiCopy } from './uiText';

// Only Hindi has a pack here. For other locales this returns `false`, so their texts fall back to
// English.
jest.mock('./languages/languagePacks', () => ({
  languagePack: (locale: string) =>
    locale === 'hi' && {
      files: { Open: 'खोलें', 'Remove {{p0}}': '{{p0}} हटाएँ' },
      shops: { Open: 'खुला है' },
      uiMessages: { 'composerTools.relative.minutesAgo': '{count} मिनट पहले' },
    },
}));

const fileTexts = defineUiTexts('files', ['Open', 'Remove {{p0}}']);
const shopTexts = defineUiTexts('shops', ['Open']);

beforeEach(() => shownLocale.set('en'));

test('a text follows the language on screen, in a component and outside', () => {
  const { result } = renderHook(() => useIosUiCopy(fileTexts)('Remove {{p0}}', { p0: 'Ana' }));
  expect([result.current, currentIosUiText(fileTexts, 'Open')]).toEqual(['Remove Ana', 'Open']);
  // `act` lets the hook render again before the result is read.
  act(() => shownLocale.set('hi'));
  expect([result.current, currentIosUiText(fileTexts, 'Open')]).toEqual(['Ana हटाएँ', 'खोलें']);
});

test('two tables can translate the same text differently', () => {
  shownLocale.set('hi');
  expect(currentIosUiText(fileTexts, 'Open')).toBe('खोलें');
  expect(currentIosUiText(shopTexts, 'Open')).toBe('खुला है');
});

// "constructor" exists on every plain object, so the lookup must not accept inherited properties.
test.each([
  ['hi', 'Nobody has translated this'],
  ['hi', 'constructor'],
  ['xx', 'Open'],
])('in %s "%s" stays English', (locale, text) => {
  expect(getIosCompleteUiText(fileTexts, locale, text)).toBe(text);
});

// A placeholder without a value stays visible, but one whose value is `undefined` becomes empty.
// Filling happens in a single pass: a value of "{{p0}}" isn't filled again. Single and double
// braces both work, while names with spaces or dots, and inherited names such as "constructor",
// are left alone.
test.each([
  ['Remove {{p0}}', { p0: 'Ana' }, 'Remove Ana'],
  ['Remove {{p0}}', undefined, 'Remove {{p0}}'],
  ['Remove {{p0}}', { p1: 'Ana' }, 'Remove {{p0}}'],
  ['Remove {{p0}}', { p0: undefined }, 'Remove '],
  ['{{p1}} of {{p0}}', { p0: 10, p1: '{{p0}}' }, '{{p0}} of 10'],
  ['{count} of {{count}}', { count: 3 }, '3 of 3'],
  ['{{ p0 }} {{a.b}} {constructor}', { p0: 1, 'a.b': 2 }, '{{ p0 }} {{a.b}} {constructor}'],
])('%s filled with %p', (text, values, filled) => {
  expect(fillPlaceholders(text, values)).toBe(filled);
});

// The Hindi message keeps `{count}`, which then becomes 5.
test('a message is translated before its placeholders are filled', () => {
  expect(translate('hi', 'composerTools.relative.minutesAgo', { count: 5 })).toBe('5 मिनट पहले');
});

// The mocked packs have nothing for Spanish, Portuguese or Chinese, so these labels must come from
// the feature names.
test('the label for the marketplace uses its name in each language', () => {
  expect(translate('en', 'home.browseMarketplace')).toBe('Browse Marketplace');
  expect(translate('es', 'home.browseMarketplace')).toBe('Explorar el mercado');
  expect(translate('pt-BR', 'home.browseMarketplace')).toBe('Explorar o mercado');
  expect(translate('zh-CN', 'home.browseMarketplace')).toBe('浏览市场');
});
