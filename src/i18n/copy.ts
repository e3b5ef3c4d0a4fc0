import { asRecord, isRecord } from '@/services/parse';
import { formatLocaleNumber, inOwnDigits } from './format';
import { languagePack } from './languages/languagePacks';
import { getIntlLocale, resolveUiLocale } from './locales';
import { shownLocale } from './shownLocale';

/** Gives a table's texts in a language. */
export type CopyTable<Texts> = (locale?: unknown) => Texts;

/** The type of a table's translation: `export default { … } satisfies Translation<typeof getMeetingsCopy>`. */
export type Translation<Table extends CopyTable<unknown>> =
  ReturnType<Table> extends { text: (key: infer Key extends string) => string; formatNumber: unknown }
    ? Record<Key, string>
    : ReturnType<Table>;

/** A language that may lag behind the English: what it lacks, or has in another form, shows in English. */
export type UnfinishedTranslations = { [name: string]: UnfinishedText };
type UnfinishedText = string | TextOfValues | { [key: string]: UnfinishedText } | UnfinishedText[];
// biome-ignore lint/suspicious/noExplicitAny: What a text is given stands with the English.
type TextOfValues = (...values: any[]) => unknown;

/** Every table by name, for the check that each has its translations. */
export const englishTables = new Map<string, object>();

/**
 * Makes the getter of a copy table. The English texts are given here; each translation is the
 * default export of a file in its language's folder, found by its name: `meetings.copy.ts` holds the table
 * "meetings", `translations/hi/meetings.ts` its Hindi. A language that isn't loaded reads as English.
 */
export function defineCopy<Texts extends object>(name: string, english: Texts): CopyTable<Texts> {
  englishTables.set(name, english);
  const whole = new Map<unknown, Texts>();
  return (locale) => {
    const shown = resolveUiLocale(locale);
    const translation = languagePack(shown)?.[name];
    if (!translation) return english;
    const texts = whole.get(translation) ?? (fillGaps(translation, english, getIntlLocale(shown)) as Texts);
    whole.set(translation, texts);
    return texts;
  };
}

/** The translation where it says the same kind of thing as the English, else the English. */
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

/** Words such as "MP3", "GPT-4o" and "3D", and numbers. */
const WORD_OR_NUMBER = /[a-z][\w-]*|\d+[a-z]\w*|\d+/gi;

/** Numbers as the language's dates have them: "১৮টি", not "18টি". What a name holds stays as its owner wrote it. */
function withOwnDigits(text: TextOfValues, intlLocale: string): TextOfValues {
  return (...values) => {
    const written = text(...values);
    if (typeof written !== 'string') return written;
    const names = values.filter((value) => typeof value === 'string').join(' ');
    return written.replace(WORD_OR_NUMBER, (run) =>
      /\D/.test(run) || names.includes(run) ? run : inOwnDigits(intlLocale, run),
    );
  };
}

/**
 * The table in the language on screen, for data code, alerts and errors. A component takes `useCopy`
 * instead: React Compiler calls this only once there, so it would keep its language.
 */
export const currentCopy = <Texts>(table: CopyTable<Texts>) => table(shownLocale.snapshot());

export type TextValue = string | number | null | undefined;
export type TextValues = Record<string, TextValue>;

const write = (value: TextValue) =>
  typeof value === 'number'
    ? formatLocaleNumber(getIntlLocale(shownLocale.snapshot()), value)
    : (value ?? '');

/** Replaces each `{{name}}` or `{name}` that `values` holds, numbers as the language on screen writes them. */
export function fillPlaceholders(text: string, values?: TextValues) {
  if (!values) return text;
  return text.replace(/\{\{(\w+)\}\}|\{(\w+)\}/g, (slot, double?: string, single?: string) => {
    const name = double ?? single ?? '';
    return Object.hasOwn(values, name) ? write(values[name]) : slot;
  });
}
