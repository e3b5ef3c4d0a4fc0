/*
 * Checks how translations are merged with English, and which digits end up in the written text.
 * Mocked packs replace the real ones.
 */
import { defineCopy, fillPlaceholders } from './copy';
import { loadLanguage } from './languages/languagePacks';
import { shownLocale } from './shownLocale';

jest.mock('./languages/bn', () => ({
  __esModule: true,
  default: { counted: { files: (name: string, count: number) => `${name}: ${count}টি MP3` } },
}));

jest.mock('@/translations/es/texts', () => ({
  __esModule: true,
  default: { lagging: { title: 'Título', list: { empty: (name: string) => `Sin ${name}` }, kept: 'viejo' } },
}));

test('texts that a language lacks show in English', async () => {
  const getCopy = defineCopy('lagging', {
    title: 'Title',
    isNew: 'New',
    list: { empty: (name: string) => `No ${name}`, isNew: 'New' },
    // The Spanish `kept` is a string where English has a function, so the English function must
    // win.
    kept: (count: number) => `${count} kept`,
  });
  await loadLanguage('es');
  const copy = getCopy('es');
  expect([copy.title, copy.isNew, copy.list.empty('x'), copy.list.isNew, copy.kept(2)]).toEqual([
    'Título',
    'New',
    'Sin x',
    'New',
    '2 kept',
  ]);
  // The merged table is cached per translation, so repeated calls return the same object.
  expect(getCopy('es')).toBe(copy);
});

test('numbers use the language’s digits, but names keep their own', async () => {
  await loadLanguage('bn');
  const getCopy = defineCopy('counted', {
    files: (name: string, count: number) => `${count} MP3 files in ${name}`,
  });
  // "24" stays because the passed name contains it, and "MP3" because it matches as a word; only
  // 1018 is converted.
  expect(getCopy('bn').files('Trip 24', 1018)).toBe('Trip 24: ১০১৮টি MP3');
  // `fillPlaceholders` takes no locale and reads the shown one.
  shownLocale.set('bn');
  expect(fillPlaceholders('{{count}}টি, {{name}}', { count: 18, name: 'Trip 24' })).toBe('১৮টি, Trip 24');
});
