import { getLoadedFonts, loadAsync } from 'expo-font';
import { appFonts } from '@/theme/typefaces';

function missingFonts() {
  const loaded = new Set(getLoadedFonts());
  return appFonts.filter((font) => !loaded.has(font));
}

/** The fonts are embedded when the app is built: see app.config.js. */
export const areFontsLoaded = () => missingFonts().length === 0;

export async function loadFonts() {
  const missing = missingFonts();
  if (missing.length) throw new Error(`Not embedded in this build: ${missing.join(', ')}`);
}

/** An old browser gets TrueType fonts, which every phone can register. */
export const fontRequestHeaders: Record<string, string> = {
  'User-Agent':
    'Mozilla/5.0 (Linux; Android 4.1.2) AppleWebKit/534.30 (KHTML, like Gecko) Version/4.0 Safari/534.30',
};

/**
 * Registers the font of a stylesheet as the family `name`. Resolves to false if it has no file that this device can
 * read.
 */
export async function registerFont(name: string, stylesheet: string): Promise<boolean> {
  const address = /url\(['"]?(https?:\/\/[^)]+?\.ttf)['"]?\)/.exec(stylesheet)?.[1];
  if (address) await loadAsync(name, address);
  return address !== undefined;
}
