/*
 * Checks that the names in `appFonts` match the font files that the app embeds and those that
 * browsers load, by reading app.config.js, fonts.css and index.html from the disk.
 */
import { createHash } from 'node:crypto';
import { existsSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { appFonts } from './typefaces';

const root = path.join(__dirname, '../..');
const { plugins } = require('../../app.config.js');
const [, embedded] = plugins.find(([name]: [string]) => name === 'expo-font');
const rules = readFileSync(path.join(root, 'public/fonts/fonts.css'), 'utf8');

test.each(appFonts)('%s is part of the app', (font) => {
  const { fontDefinitions } = embedded.android.fonts.find(
    ({ fontFamily }: { fontFamily: string }) => fontFamily === font,
  );
  const [{ path: file }] = fontDefinitions;
  // iOS finds a font by the name in its file.
  expect(embedded.ios.fonts).toContain(file);
  // Font files store this name in big-endian UTF-16, while Node only encodes little-endian, so the
  // two bytes of each unit are swapped.
  expect(readFileSync(path.join(root, file)).includes(Buffer.from(font, 'utf16le').swap16())).toBe(true);

  expect(rules).toMatch(new RegExp(`font-family: ${font};\\s*src: url\\("?${font}\\.woff2`));
  expect(existsSync(path.join(root, 'public/fonts', `${font}.woff2`))).toBe(true);
});

test('browsers draw no font of the app bolder than it is', () => {
  expect(rules.match(/font-weight: 100 900/g)).toHaveLength(rules.split('@font-face').length - 1);
});

test('after a change of the rules, browsers don’t use the old ones from their cache', () => {
  // The link in index.html carries the first 8 hex digits of this hash, so an edit of fonts.css
  // needs a new link.
  const hash = createHash('sha256').update(rules).digest('hex').slice(0, 8);
  expect(readFileSync(path.join(root, 'public/index.html'), 'utf8')).toContain(`/fonts/fonts.css?${hash}"`);
});
