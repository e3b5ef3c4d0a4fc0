/*
 * Lists the font families by category, and resolves a family to a name that can be drawn without a
 * download. `systemFamily` answers for the device's fonts and `appFontName` for the app's own
 * faces. Both trim the family and ignore its case, because the keys they search are in lower case.
 * If both return undefined, the font has to come from elsewhere.
 */
import { lookUp } from '@/services/parse';

export type FontEntry = { family: string; category?: keyof typeof FONT_CATEGORY_LABELS };

export const FONT_CATEGORY_LABELS = { 'Sans-serif': 'sans', Serif: 'serif', Monospace: 'mono' } as const;

const entries = (category: FontEntry['category'], families: string) =>
  families.split(', ').map((family) => ({ family, category }));

export const FONT_CATALOGUE: FontEntry[] = [
  ...entries(
    'Sans-serif',
    'system-ui, Helvetica, Inter, DM Sans, Plus Jakarta Sans, Roboto, Poppins, Montserrat, Open Sans, Lato, Nunito, Work Sans',
  ),
  ...entries('Serif', 'Playfair Display, Merriweather, Lora, Source Serif Pro, Cormorant Garamond'),
  ...entries('Monospace', 'JetBrains Mono, Fira Code, IBM Plex Mono'),
];

/** Fonts that devices may have, so they aren't downloaded. */
const SYSTEM_FONT_FAMILIES = new Set(
  `Arial, Arial Black, Arial Rounded MT Bold, Avenir, Avenir Next, Avenir Next Condensed, Baskerville,
  Bodoni 72, Bradley Hand, Chalkboard SE, Chalkduster, Charter, Cochin, Copperplate, Courier, Courier New,
  Damascus, Didot, Euphemia UCAS, Farah, Futura, Galvji, Geeza Pro, Georgia, Gill Sans, Grantha Sangam MN,
  Helvetica, Helvetica Neue, Hiragino Maru Gothic ProN, Hoefler Text, Impact, Iowan Old Style, Kefa,
  Khmer Sangam MN, Kohinoor Bangla, Lao Sangam MN, Marker Felt, Menlo, Monaco, Mukta Mahee, New York,
  Noteworthy, Optima, Palatino, Papyrus, Party LET, PingFang SC, Rockwell, Savoye LET, Snell Roundhand,
  Symbol, Tahoma, Thonburi, Times New Roman, Trebuchet MS, Verdana, Zapfino`
    .toLowerCase()
    .split(/,\s+/),
);

const fourWeights = (name: string) => ({
  400: `${name}-Regular`,
  500: `${name}-Medium`,
  600: `${name}-SemiBold`,
  700: `${name}-Bold`,
});

/** The app's own fonts, by family and weight. */
const APP_FONT_FACES: Record<string, Record<number, string>> = {
  inter: fourWeights('Inter'),
  'dm sans': fourWeights('DMSans'),
  'plus jakarta sans': fourWeights('PlusJakartaSans'),
  'cormorant garamond': { 500: 'CormorantGaramond-Medium' },
  'source serif 4': { 400: 'SourceSerif4-Regular', 600: 'SourceSerif4-SemiBold' },
};

/**
 * Keeps the caller's capitals and removes only outer spaces, so " arial " gives "arial". The
 * generic "system-ui" is no family name, so it becomes "System", which React Native understands.
 */
export function systemFamily(family: string) {
  const name = family.trim();
  if (name.toLowerCase() === 'system-ui') return 'System';
  return SYSTEM_FONT_FAMILIES.has(name.toLowerCase()) ? name : undefined;
}

/**
 * The weight must match exactly, as no nearest face is chosen: "Inter" at 600 gives
 * "Inter-SemiBold", but "Cormorant Garamond" at 400 gives undefined, since only 500 is listed.
 */
export const appFontName = (family: string, weight: number) =>
  lookUp(APP_FONT_FACES, family.trim().toLowerCase())?.[weight];

/** Rounds a weight for CSS: 430 becomes "400". Returns undefined if CSS has no such weight. */
export function faceWeightToCss(weight?: number | string) {
  // A missing or non-numeric weight becomes NaN, which fails both comparisons below. Halves round
  // up, so 50 gives "100", while 950 becomes 1000 and is refused.
  const rounded = Math.round(Number(weight) / 100) * 100;
  return rounded >= 100 && rounded <= 900
    ? (String(rounded) as `${1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 9}00`)
    : undefined;
}
