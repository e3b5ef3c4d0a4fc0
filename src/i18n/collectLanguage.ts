/*
 * Sorts one language's translation modules into tables and loose texts by their path.
 */
import type { LanguagePack } from './languagePacks';

type TranslationFiles = { keys: () => string[]; (path: string): { default: Record<string, unknown> } };

/** `files` holds one language's folder: `./<table>.ts` and `./texts/<area>.ts`. */
export function collectLanguage(files: TranslationFiles): LanguagePack {
  const pack: LanguagePack = { tables: {}, texts: {} };
  for (const path of files.keys()) {
    const translation = files(path).default;
    // "./meetings.ts" gives "meetings"; "./texts/chat.ts" has a second slash, so it gives
    // undefined and is merged into `texts`.
    const table = path.match(/^\.\/([^/]+)\.ts$/)?.[1];
    if (table) pack.tables[table] = translation;
    else Object.assign(pack.texts, translation);
  }
  return pack;
}
