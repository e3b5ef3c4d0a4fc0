import { existsSync, readdirSync } from 'node:fs';
import path from 'node:path';
import { englishTables } from './copy';

const LANGUAGES = ['hi', 'ne', 'bn'];
/** Written alike in every language, as abbreviations are. */
const NAMES = ['Marrowtide'];
const root = path.resolve(__dirname, '..');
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
  expect(faults).toEqual([]);
});

test('every text keyed by its English wording has all its translations', () => {
  const faults: string[] = [];
  const areaOf = new Map<string, string>();
  const areas = new Set(files.map((file) => /^translations\/\w+\/texts\/(.+)\.ts$/.exec(file)?.[1] ?? ''));
  for (const area of [...areas].filter(Boolean)) {
    const wordings = Object.keys(load(`translations/hi/texts/${area}.ts`).default as Texts);
    for (const wording of wordings) {
      if (areaOf.has(wording)) faults.push(`"${wording}" stands in both ${areaOf.get(wording)} and ${area}`);
      areaOf.set(wording, area);
    }
    const english = Object.fromEntries(wordings.map((wording) => [wording, wording]));
    for (const language of LANGUAGES) {
      const file = `translations/${language}/texts/${area}.ts`;
      if (!existsSync(path.join(root, file))) faults.push(`${file}: is missing`);
      else faults.push(...compare(english, load(file).default, file));
    }
  }
  expect(faults).toEqual([]);
});
