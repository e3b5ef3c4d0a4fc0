/*
 * Checks that the static page repeats the logos and modern fonts that the app's code defines.
 */
import { readFileSync } from 'node:fs';
import path from 'node:path';
import { fontFamilies } from '@/theme/typefaces';
import { icon, wordmark } from '@/ui/pictures/brandShapes';

const page = readFileSync(path.join(__dirname, '../../public/index.html'), 'utf8');

test('the page that a browser loads first contains the app’s logos', () => {
  expect(page).toContain(icon.path);
  expect(page).toContain(wordmark.path);
});

test.each(Object.values(fontFamilies.modern))('it preloads the font %s', (font) => {
  // Captures the list in brackets before `const link`; without a match, the empty default fails
  // the test.
  const [, fonts = ''] = /of \[([^\]]*)\]\) \{\s*const link/.exec(page) ?? [];
  expect(fonts).toContain(`"${font}"`);
});
