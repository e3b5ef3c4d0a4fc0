import { existsSync, readdirSync } from 'node:fs';
import path from 'node:path';
import { englishTables } from './copy';

/** Written alike in every language, as abbreviations are. */
const NAMES = ['React', 'Markdown', 'Python', 'Marrowtide', 'Instagram'];
const root = path.resolve(__dirname, '..');
const LANGUAGES = readdirSync(path.join(root, 'translations'));
const files = readdirSync(root, { recursive: true, encoding: 'utf8' });

type Texts = { [key: string]: unknown };

const load = (file: string): Texts => require(path.join(root, file));
const placeholders = (text: string) => (text.match(/\{+\w+\}+/g) ?? []).sort().join(' ');
const isName = (text: string) => NAMES.includes(text) || !/[a-z]/.test(text.replace(/\{+\w+\}+/g, ''));

/** What is wrong with a translation, each fault with the way to the text. */
function* compare(english: unknown, translation: unknown, at: string): Generator<string> {
  if (typeof english !== typeof translation) {
    yield `${at}: ${translation === undefined ? 'is missing' : 'is of another kind than the English'}`;
  } else if (typeof english === 'string' && typeof translation === 'string') {
    if (placeholders(english) !== placeholders(translation)) {
      yield `${at}: has other placeholders than "${english}"`;
    }
    if (english === translation && !isName(english)) {
      yield `${at}: repeats the English "${english}"; should it be a name, add it to NAMES`;
    }
  } else if (typeof english === 'function' && typeof translation === 'function') {
    // Plurals and the like: their texts for the number 2.
    const numbers = Array(english.length).fill(2);
    yield* compare(english(...numbers), translation(...numbers), at);
  } else if (typeof english === 'object' && english && translation) {
    const keys = new Set([...Object.keys(english), ...Object.keys(translation)]);
    for (const key of keys)
      yield* compare((english as Texts)[key], (translation as Texts)[key], `${at}, ${key}`);
  }
}

test('every copy table has all its translations', () => {
  const faults: string[] = [];
  const seen = new Set<string>();
  for (const file of files.filter((file) => file.endsWith('.copy.ts'))) {
    const name = path.basename(file, '.copy.ts');
    if (seen.has(name)) faults.push(`${file}: another table has this name`);
    seen.add(name);
    load(file);
    const english = englishTables.get(name);
    if (!english) faults.push(`${file}: defines no table named "${name}"`);
    for (const language of LANGUAGES) {
      const twin = `translations/${language}/${name}.ts`;
      if (!existsSync(path.join(root, twin))) faults.push(`${twin}: is missing`);
      else faults.push(...compare(english, load(twin).default, twin));
    }
  }
  for (const file of files.filter((file) => /^translations\/.*\.ts$/.test(file))) {
    if (!seen.has(path.basename(file, '.ts'))) faults.push(`${file}: translates no table`);
  }
  expect(faults).toEqual([]);
});
