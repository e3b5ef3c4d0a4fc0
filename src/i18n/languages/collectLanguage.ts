import type { LanguagePack } from './languagePacks';

type TranslationFiles = { keys: () => string[]; (path: string): { default: unknown } };

/** Collects the tables from the files of one language's folder: "./meetings.ts" contains the table "meetings". */
export const collectLanguage = (files: TranslationFiles): LanguagePack =>
  Object.fromEntries(files.keys().map((path) => [path.slice(2, -3), files(path).default]));
