// How a brand looks and sounds: its logos, colours, fonts, tone and layout. A context can have a brand kit.

import { asFlag, asNumber, asRecord, asText, asTexts, isRecord } from '@/services/parse';

/**
 * This list and the next three feed both the types and the readers below, so a name added here is
 * typed and read without further changes.
 */
export const BRAND_ASSET_SLOTS = ['logo_primary', 'logo_dark', 'logo_light', 'logo_mark', 'favicon'] as const;
export const CORE_COLORS = ['primary', 'secondary', 'accent', 'bg', 'surface', 'text', 'muted'] as const;
export const SEMANTIC_COLOR_TOKENS = ['success', 'warning', 'error', 'info'] as const;
export const TYPE_ROLES = ['heading', 'body', 'mono'] as const;

/** For lists, `toneMax` limits the number of texts, and `toneCharMax` their length. */
export const BRAND_LIMITS = {
  toneMax: 8,
  doMax: 15,
  dontMax: 15,
  bannedMax: 50,
  toneCharMax: 40,
  doCharMax: 200,
  dontCharMax: 200,
  bannedCharMax: 40,
  exampleCharMax: 1000,
  nameMax: 100,
  descriptionMax: 500,
  fallbackMax: 160,
  notesMax: 500,
};

/**
 * Each member may be missing, since stored kits are often only partly filled in.
 */
type Members<Key extends string, Value> = Partial<Record<Key, Value>>;

export type LogoSlot = (typeof BRAND_ASSET_SLOTS)[number];
export type CoreColor = (typeof CORE_COLORS)[number];
export type SemanticColor = (typeof SEMANTIC_COLOR_TOKENS)[number];
export type TypeRole = (typeof TYPE_ROLES)[number];
/**
 * The core colours lie directly in the section, beside the nested `semantic` ones and the `chart`
 * list. The texts aren't checked to be valid colours here.
 */
export type BrandColors = Members<CoreColor, string> & {
  semantic?: Members<SemanticColor, string>;
  chart?: string[];
};
export type BrandFace = { family?: string; weight?: number | string; scale?: string };
export type BrandTypography = Members<TypeRole, BrandFace> & Members<'fallback' | 'notes', string>;
export type BrandVoice = Members<'tone' | 'do' | 'dont' | 'banned_words', string[]> &
  Members<'example_copy' | 'reading_level', string>;
export type BrandLayout = Members<'density' | 'radius' | 'shadow_intensity', string> &
  Members<'density_px' | 'radius_px' | 'shadow_blur_px', number>;
export type BrandAsset = ReturnType<typeof readBrandAsset>;
/**
 * Derived from the reader, so a field added to `readBrandKit` appears in the type by itself.
 */
export type BrandKitRecord = ReturnType<typeof readBrandKit>;

/** Reads the named members and keeps all others, which other clients store: a save replaces the whole section. */
function readMembers<Key extends string, Value>(
  section: unknown,
  keys: readonly Key[],
  read: (member: unknown) => Value | null,
) {
  // A copy, so that the loop doesn't write into the response.
  const members = { ...asRecord(section) };
  // What can't be read becomes undefined. With the key `chart` and `readList`, `{ chart: 'red',
  // glow: 'soft' }` turns into `{ chart: undefined, glow: 'soft' }`.
  for (const key of keys) members[key] = read(members[key]) ?? undefined;
  // The type names only the keys just read. The others are there at run time, but TypeScript
  // doesn't see them.
  return members as Members<Key, Value>;
}

/**
 * Null for anything but a list, so that a missing list stays undefined and doesn't turn into an
 * empty one.
 */
const readList = (list: unknown) => (Array.isArray(list) ? asTexts(list) : null);

/**
 * Each pass reads its own keys and hands the rest on, so the passes can be nested although their
 * members have different types.
 */
function readColors(section: unknown): BrandColors {
  const withChart = readMembers(readMembers(section, CORE_COLORS, asText), ['chart'], readList);
  return readMembers(withChart, ['semantic'], (semantic) =>
    isRecord(semantic) ? readMembers(semantic, SEMANTIC_COLOR_TOKENS, asText) : null,
  );
}

const readFace = (face: unknown): BrandFace | null =>
  isRecord(face)
    ? readMembers(
        readMembers(face, ['family', 'scale'], asText),
        ['weight'],
        (weight) => asNumber(weight) ?? asText(weight),
      )
    : null;

/**
 * A role whose face isn't an object becomes undefined, while the other roles are kept.
 */
const readTypography = (section: unknown): BrandTypography =>
  readMembers(readMembers(section, TYPE_ROLES, readFace), ['fallback', 'notes'], asText);

const readVoice = (section: unknown): BrandVoice =>
  readMembers(
    readMembers(section, ['tone', 'do', 'dont', 'banned_words'], readList),
    ['example_copy', 'reading_level'],
    asText,
  );

/**
 * The named levels and the pixel values are read independently, so a layout may have either, both
 * or neither.
 */
const readLayout = (section: unknown): BrandLayout =>
  readMembers(
    readMembers(section, ['density', 'radius', 'shadow_intensity'], asText),
    ['density_px', 'radius_px', 'shadow_blur_px'],
    asNumber,
  );

/** Reads a stored logo, or the response to an upload. */
export function readBrandAsset(asset: Record<string, unknown>) {
  // Any one of the three signs is enough: a removal that was skipped because the logo was already
  // transparent counts as well. The result is true or undefined, not false.
  const isTransparent =
    asset.hasTransparency === true ||
    asset.backgroundRemoved === true ||
    asset.backgroundRemovalSkipped === 'already-transparent';
  // Unlike the sections, a logo keeps only the members listed here. Saves of the kit don't send
  // logos, so nothing is overwritten by this.
  return {
    path: asText(asset.path),
    publicUrl: asText(asset.publicUrl),
    mime: asText(asset.mime),
    rasterPath: asText(asset.rasterPath),
    dominantBrightness: asText(asset.dominantBrightness),
    width: asNumber(asset.width),
    height: asNumber(asset.height),
    hasTransparency: isTransparent || undefined,
  };
}

/**
 * `artifact_style` is passed on unread, so whatever shape it has survives a save. A missing id or
 * name becomes an empty text, while a missing description stays null or undefined as `asText`
 * gives it.
 */
export const readBrandKit = (kit: Record<string, unknown>) => ({
  id: asText(kit.id) ?? '',
  name: asText(kit.name) ?? '',
  description: asText(kit.description),
  colors: readColors(kit.colors),
  typography: readTypography(kit.typography),
  voice: readVoice(kit.voice),
  layout: readLayout(kit.layout),
  artifact_style: kit.artifact_style,
  apply_to_images: asFlag(kit.apply_to_images),
  assets: readMembers(kit.assets, BRAND_ASSET_SLOTS, (asset) =>
    isRecord(asset) ? readBrandAsset(asset) : null,
  ),
});
