import { asRecord, isRecord } from '@/services/parse';
import { formatLocaleNumber, inOwnDigits } from './format';
import { languagePack } from './languages/languagePacks';
import { getIntlLocale, resolveUiLocale } from './locales';
import { shownLocale } from './shownLocale';

/** Returns the texts of one table, such as "meetings", in a language. */
export type CopyTable<Texts> = (locale?: unknown) => Texts;

/**
 * The type of a table's translation: `export default { … } satisfies Translation<typeof getMeetingsCopy>`. For a table
 * of `keyedCopy.ts`, it is a record of texts.
 */
export type Translation<Table extends CopyTable<unknown>> =
  ReturnType<Table> extends { text: (key: infer Key extends string) => string; formatNumber: unknown }
    ? Record<Key, string>
    : ReturnType<Table>;

/** Missing texts, and those of another type, show in English. */
export type UnfinishedTranslations = { [name: string]: UnfinishedText };
type UnfinishedText = string | TextOfValues | { [key: string]: UnfinishedText } | UnfinishedText[];
// biome-ignore lint/suspicious/noExplicitAny: The English text declares the parameters.
type TextOfValues = (...values: any[]) => unknown;

/** A test checks that each of these tables is translated. */
export const englishTables = new Map<string, object>();

/**
 * Defines a table of interface texts, and returns the function that gets it in a language. For example,
 * `meetings.copy.ts` has the English table "meetings", and `translations/hi/meetings.ts` its Hindi texts. Until a
 * language is loaded, its texts are English.
 */
export function defineCopy<Texts extends object>(name: string, english: Texts): CopyTable<Texts> {
  englishTables.set(name, english);
  const completeTexts = new Map<unknown, Texts>();
  return (locale) => {
    const uiLocale = resolveUiLocale(locale);
    const translation = languagePack(uiLocale)?.[name];
    if (!translation) return english;
    const texts =
      completeTexts.get(translation) ?? (fillGaps(translation, english, getIntlLocale(uiLocale)) as Texts);
    completeTexts.set(translation, texts);
    return texts;
  };
}

function fillGaps(translation: unknown, english: unknown, intlLocale: string): unknown {
  if (!isRecord(english)) {
    if (typeof translation !== typeof english) return english;
    return typeof translation === 'function'
      ? withOwnDigits(translation as TextOfValues, intlLocale)
      : translation;
  }
  const translated = asRecord(translation);
  return Object.fromEntries(
    Object.entries(english).map(([key, text]) => [key, fillGaps(translated[key], text, intlLocale)]),
  );
}

/** Matches numbers, and also whole words such as "MP3", "GPT-4o" and "3D", so that the digits in them stay. */
const WORD_OR_NUMBER = /[a-z][\w-]*|\d+[a-z]\w*|\d+/gi;

/** Writes numbers in the language's own digits: "১৮টি", not "18টি". Numbers in passed names stay as they are. */
function withOwnDigits(text: TextOfValues, intlLocale: string): TextOfValues {
  return (...values) => {
    const written = text(...values);
    if (typeof written !== 'string') return written;
    const passedTexts = values.filter((value) => typeof value === 'string').join(' ');
    return written.replace(WORD_OR_NUMBER, (match) =>
      /\D/.test(match) || passedTexts.includes(match) ? match : inOwnDigits(intlLocale, match),
    );
  };
}

/**
 * Returns the table in the language on screen, for code outside components. Components call `useCopy` instead, because
 * React Compiler would call this function only once.
 */
export const currentCopy = <Texts>(table: CopyTable<Texts>) => table(shownLocale.snapshot());

export type TextValue = string | number | null | undefined;
export type TextValues = Record<string, TextValue>;

const writeValue = (value: TextValue) =>
  typeof value === 'number'
    ? formatLocaleNumber(getIntlLocale(shownLocale.snapshot()), value)
    : (value ?? '');

/** Replaces each `{{name}}` or `{name}` that `values` contains. Numbers are written as in the shown language. */
export function fillPlaceholders(text: string, values?: TextValues) {
  if (!values) return text;
  return text.replace(/\{\{(\w+)\}\}|\{(\w+)\}/g, (placeholder, double?: string, single?: string) => {
    const name = double ?? single ?? '';
    return Object.hasOwn(values, name) ? writeValue(values[name]) : placeholder;
  });
}
