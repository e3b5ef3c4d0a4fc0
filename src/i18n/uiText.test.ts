import { fillPlaceholders } from './copy';
import { loadLanguage } from './languagePacks';
import { shownLocale } from './shownLocale';
import { currentIosUiText, getIosCompleteUiText, interpolate, translate } from './uiText';

beforeAll(() => loadLanguage('hi'));
afterEach(() => shownLocale.set('en'));

test('a text follows the language of the moment in which it is asked for', () => {
  const english = currentIosUiText('Sign out');
  shownLocale.set('hi');
  expect(english).toBe('Sign out');
  expect(currentIosUiText('Sign out')).toBe('साइन आउट करें');
});

test('a text without a translation stays English', () => {
  expect(getIosCompleteUiText('hi', 'Nobody has translated this')).toBe('Nobody has translated this');
  expect(getIosCompleteUiText('hi', 'constructor')).toBe('constructor');
  expect(getIosCompleteUiText('xx', 'Sign out')).toBe('Sign out');
});

test.each([
  ['Remove {{p0}}', { p0: 'Ana' }, 'Remove Ana'],
  ['Remove {{p0}}', undefined, 'Remove {{p0}}'],
  ['Remove {{p0}}', { p1: 'Ana' }, 'Remove {{p0}}'],
  ['Remove {{p0}}', { p0: undefined }, 'Remove '],
  ['{{p1}} of {{p0}}', { p0: 10, p1: '{{p0}}' }, '{{p0}} of 10'],
  ['{{ p0 }} {{a.b}} {p0}', { p0: 1, 'a.b': 2 }, '{{ p0 }} {{a.b}} {p0}'],
])('%s filled with %p', (text, values, filled) => {
  expect(fillPlaceholders(text, values)).toBe(filled);
});

test('a message takes its placeholders in one or two braces', () => {
  expect(interpolate('{count} of {{count}}', { count: 3 })).toBe('3 of 3');
  expect(interpolate('{count} of {{count}}', {})).toBe('{count} of {{count}}');
  expect(interpolate('{ count }', { count: 3 })).toBe('{ count }');
  expect(interpolate('{ count }', { ' count ': 3 })).toBe('3');
  expect(translate('hi', 'composerTools.relative.minutesAgo', { count: 5 })).toBe('5 मिनट पहले');
});

test('the marketplace is named in each language as everywhere else', () => {
  expect(translate('en', 'home.browseMarketplace')).toBe('Browse Marketplace');
  expect(translate('es', 'home.browseMarketplace')).toBe('Explorar el mercado');
  expect(translate('pt-BR', 'home.browseMarketplace')).toBe('Explorar o mercado');
  expect(translate('zh-CN', 'home.browseMarketplace')).toBe('浏览市场');
});
