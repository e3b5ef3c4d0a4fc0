import { fontFamilies } from '@/theme/typefaces';

/**
 * The fonts of the first screen. The browser fetches any other font when a text needs it: see public/fonts/fonts.css.
 */
const firstFonts = Object.values(fontFamilies.modern).map((font) => `1em ${font}`);

/** After this time, the app starts with other fonts of the same size, so that nothing moves when they are replaced. */
const LONGEST_WAIT_MS = 250;

export const areFontsLoaded = () => firstFonts.every((font) => document.fonts.check(font));

export async function loadFonts() {
  const wait = new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT_MS));
  await Promise.race([Promise.all(firstFonts.map((font) => document.fonts.load(font))), wait]);
}

/** Empty: with a `User-Agent`, some browsers would first send a preflight request, which the host doesn't answer. */
export const fontRequestHeaders: Record<string, string> = {};

/** Registers the font's file for each alphabet. The browser only fetches those that a text needs. */
export async function registerFont(name: string, stylesheet: string): Promise<boolean> {
  for (const [face] of stylesheet.matchAll(/@font-face\s*{[^}]*}/g)) {
    const address = /url\(['"]?(https?:\/\/[^)'"]+)['"]?\)/.exec(face)?.[1];
    const unicodeRange = /unicode-range:\s*([^;}]+)/.exec(face)?.[1];
    if (address) document.fonts.add(new FontFace(name, `url(${JSON.stringify(address)})`, { unicodeRange }));
  }
  return (await document.fonts.load(`1em ${JSON.stringify(name)}`)).length > 0;
}
