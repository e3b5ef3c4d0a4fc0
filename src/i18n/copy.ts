import { languagePack } from './languagePacks';
import { resolveUiLocale } from './locales';

/** Every table by name, for the check that each has its translations. */
export const englishTables = new Map<string, object>();

/**
 * Makes the getter of a copy table. The English texts are given here; each translation is the
 * default export of a file in its language's folder, found by its name: `meetings.copy.ts` holds the table
 * "meetings", `translations/hi/meetings.ts` its Hindi. A language that isn't loaded reads as English.
 */
export function defineCopy<Table extends object>(name: string, english: Table) {
  englishTables.set(name, english);
  return (locale?: unknown): Table =>
    (languagePack(resolveUiLocale(locale))?.tables[name] as Table | undefined) ?? english;
}

export type TextValue = string | number | null | undefined;
export type TextValues = Record<string, TextValue>;

/** Replaces each `{{name}}` that `values` holds; any other stays as written. */
export function fillPlaceholders(text: string, values?: TextValues) {
  if (!values) return text;
  return text.replace(/\{\{(\w+)\}\}/g, (slot, name: string) =>
    Object.hasOwn(values, name) ? String(values[name] ?? '') : slot,
  );
}
