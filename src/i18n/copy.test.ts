import { defineCopy } from './copy';
import { loadLanguage } from './languages/languagePacks';

jest.mock('@/translations/es/texts', () => ({
  __esModule: true,
  default: { lagging: { title: 'Título', list: { empty: (name: string) => `Sin ${name}` }, kept: 'viejo' } },
}));

test('what a language lacks shows in English', async () => {
  const getCopy = defineCopy('lagging', {
    title: 'Title',
    isNew: 'New',
    list: { empty: (name: string) => `No ${name}`, isNew: 'New' },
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
  expect(getCopy('es')).toBe(copy);
});
