import { getLoadedFonts, loadAsync } from 'expo-font';
import { appFonts } from '@/theme/typefaces';

function missingFonts() {
  const loaded = new Set(getLoadedFonts());
  return appFonts.filter((font) => !loaded.has(font));
}

export const areFontsLoaded = () => missingFonts().length === 0;

/** Only checks the fonts, which are embedded in the build: see app.config.js. */
export async function loadFonts() {
  const missing = missingFonts();
  if (missing.length) throw new Error(`Not embedded in this build: ${missing.join(', ')}`);
}

/** Poses as an old browser, to which the font host sends TrueType fonts. Every phone can register those. */
export const fontRequestHeaders: Record<string, string> = {
  'User-Agent':
    'Mozilla/5.0 (Linux; Android 4.1.2) AppleWebKit/534.30 (KHTML, like Gecko) Version/4.0 Safari/534.30',
};

/**
 * Downloads the font in `stylesheet`, and registers it as the family `name`. Resolves to false if there is none that
 * the device can read.
 */
export async function registerFont(name: string, stylesheet: string): Promise<boolean> {
  const address = /url\(['"]?(https?:\/\/[^)]+?\.ttf)['"]?\)/.exec(stylesheet)?.[1];
  if (address) await loadAsync(name, address);
  return address !== undefined;
}
