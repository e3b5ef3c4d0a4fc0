import { existsSync, readdirSync } from 'node:fs';
import path from 'node:path';
import { englishTables } from './copy';
import { VISIBLE_UI_LOCALE_CODES } from './locales';

/** Names that are the same in every language. So are abbreviations. */
const NAMES = ['React', 'Markdown', 'Python', 'Marrowtide', 'Instagram'];
/** These counts cover every plural category of every language. */
const COUNTS = [0, 1, 2, 3, 11, 100];
const root = path.resolve(__dirname, '..');
const files = readdirSync(root, { recursive: true, encoding: 'utf8' });

type Texts = { [key: string]: unknown };

const load = (file: string): Texts => require(path.join(root, file));
const placeholders = (text: string) => (text.match(/\{+\w+\}+/g) ?? []).sort().join(' ');
const isName = (text: string) => NAMES.includes(text) || !/[a-z]/.test(text.replace(/\{+\w+\}+/g, ''));

/** Returns the words that a language shares with English, as German does "Chat". "#" stands for a number. */
function sharedWords(language: string): string[] {
  const file = path.join(root, 'translations', language, 'asInEnglish.json');
  return existsSync(file) ? require(file) : [];
}

type TextFunction = (...values: unknown[]) => unknown;

/** A function that expects a label fails with a number, so it gets the number as a text. */
function callWith(count: number, arity: number, text: TextFunction) {
  try {
    return text(...Array(arity).fill(count));
  } catch {
    return text(...Array(arity).fill(String(count)));
  }
}

/** Yields each fault of a translation, with the path to the text. */
function* compare(english: unknown, translation: unknown, at: string, shared: string[]): Generator<string> {
  if (typeof english !== typeof translation) {
    yield `${at}: ${translation === undefined ? 'is missing' : 'is of another kind than the English'}`;
  } else if (typeof english === 'string' && typeof translation === 'string') {
    if (placeholders(english) !== placeholders(translation)) {
      yield `${at}: has other placeholders than "${english}"`;
    }
    if (
      english === translation &&
      !isName(english) &&
      !shared.includes(english.replace(/(?<!\{\w*)\d+/g, '#'))
    ) {
      yield `${at}: repeats the English "${english}"; if it should, add it to the language's asInEnglish.json`;
    }
  } else if (typeof english === 'function' && typeof translation === 'function') {
    for (const count of COUNTS) {
      const textFor = (text: unknown) => callWith(count, english.length, text as TextFunction);
      yield* compare(textFor(english), textFor(translation), `${at}(${count})`, shared);
    }
  } else if (typeof english === 'object' && english && translation) {
    const keys = new Set([...Object.keys(english), ...Object.keys(translation)]);
    for (const key of keys)
      yield* compare((english as Texts)[key], (translation as Texts)[key], `${at}, ${key}`, shared);
  }
}

const tables = files.filter((file) => file.endsWith('.copy.ts'));
const names = tables.map((file) => path.basename(file, '.copy.ts'));
beforeAll(() => tables.forEach(load));

test('each copy file defines the table of its name, and no two have the same name', () => {
  expect([...englishTables.keys()].sort()).toEqual([...names].sort());
});

// Languages that can't be chosen yet may be incomplete.
test.each(VISIBLE_UI_LOCALE_CODES.filter((code) => code !== 'en'))(
  '%s has every table, and none lacks a text',
  (language) => {
    const folder = `translations/${language}`;
    const found = readdirSync(path.join(root, folder)).filter((file) => file.endsWith('.ts'));
    expect(found.sort()).toEqual(names.map((name) => `${name}.ts`).sort());

    const shared = sharedWords(language);
    const faults = names.flatMap((name) => [
      ...compare(englishTables.get(name), load(`${folder}/${name}.ts`).default, name, shared),
    ]);
    expect(faults).toEqual([]);
  },
);
