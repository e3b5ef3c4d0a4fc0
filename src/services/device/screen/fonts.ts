import { getLoadedFonts, loadAsync } from 'expo-font';
import { appFonts } from '@/theme/typefaces';

function missingFonts() {
  const loaded = new Set(getLoadedFonts());
  return appFonts.filter((font) => !loaded.has(font));
}

/** They are embedded when the app is built: see app.config.js. */
export const areFontsLoaded = () => missingFonts().length === 0;

export async function loadFonts() {
  const missing = missingFonts();
  if (missing.length) throw new Error(`Not embedded in this build: ${missing.join(', ')}`);
}

/** Makes the font file at a web address usable as the family `name`. */
export const registerFont = (name: string, address: string) => loadAsync(name, address);
