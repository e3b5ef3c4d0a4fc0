import type { LanguagePack } from './languagePacks';

type TranslationFiles = { keys: () => string[]; (path: string): { default: Record<string, unknown> } };

/** `files` holds every `*.copy.<language>.ts` and every `texts/*.<language>.ts` of the app. */
export function collectLanguage(files: TranslationFiles): LanguagePack {
  const pack: LanguagePack = { tables: {}, texts: {} };
  for (const path of files.keys()) {
    const translation = files(path).default;
    const table = path.match(/([^/]+)\.copy\./)?.[1];
    if (table) pack.tables[table] = translation;
    else Object.assign(pack.texts, translation);
  }
  return pack;
}
