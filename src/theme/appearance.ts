import { DEFAULT_THEME, isDesignTheme, type ThemeName } from './colors';
import { type FontSize, type FontStyle, fontFamilies, fontSizes } from './typefaces';

export type ColorModePreference = 'light' | 'dark' | 'system';

/** How the user wants the app to look. The fields have the same names as in the service's profile. */
export type AppearancePreferences = {
  color_theme: ThemeName;
  appearance_mode: ColorModePreference;
  font_style: FontStyle;
  font_size: FontSize;
};

export type StoredAppearance = {
  values: AppearancePreferences;
  /** Choices made on this device that the service's profile doesn't contain yet. */
  pending: Partial<AppearancePreferences>;
};

export const defaultAppearance: AppearancePreferences = {
  color_theme: DEFAULT_THEME,
  appearance_mode: 'system',
  font_style: 'modern',
  font_size: 'default',
};

export const appearanceKeys = ['color_theme', 'appearance_mode', 'font_style', 'font_size'] as const;

export const appearanceStorageKey = (userId: string | null) =>
  `marrowtide_appearance_v3_${userId ?? 'guest'}`;

const isNameIn = <Name extends string>(table: Record<Name, unknown>, value: unknown): value is Name =>
  typeof value === 'string' && Object.hasOwn(table, value);

const colorModes: Record<ColorModePreference, true> = { light: true, dark: true, system: true };

export function validAppearance(value: unknown): Partial<AppearancePreferences> {
  const fields: Partial<Record<keyof AppearancePreferences, unknown>> = Object(value);
  const { color_theme, appearance_mode, font_style, font_size } = fields;
  return {
    ...(isDesignTheme(color_theme) && { color_theme }),
    ...(isNameIn(colorModes, appearance_mode) && { appearance_mode }),
    ...(isNameIn(fontFamilies, font_style) && { font_style }),
    ...(isNameIn(fontSizes, font_size) && { font_size }),
  };
}

const onlyFields = (
  fields: Partial<AppearancePreferences>,
  isIncluded: (key: keyof AppearancePreferences) => boolean,
) => validAppearance(Object.fromEntries(appearanceKeys.filter(isIncluded).map((key) => [key, fields[key]])));

/** Parses what the device has stored. If the text can't be read, returns the default appearance. */
export function readAppearance(text?: string | null): StoredAppearance {
  let document: { values?: unknown; pending?: unknown } = {};
  try {
    document = Object(JSON.parse(text || '{}'));
  } catch {
    // The defaults apply.
  }
  const pending = validAppearance(document.pending);
  return { values: { ...defaultAppearance, ...validAppearance(document.values), ...pending }, pending };
}

/** Applies the profile's appearance, except for choices that it doesn't contain yet. */
export function reconcileAppearance(
  { values, pending }: StoredAppearance,
  profile: unknown,
): StoredAppearance {
  const fromProfile = validAppearance(profile);
  const unconfirmed = onlyFields(pending, (key) => pending[key] !== fromProfile[key]);
  return { values: { ...values, ...fromProfile, ...unconfirmed }, pending: unconfirmed };
}

export const unsentAppearance = (
  pending: Partial<AppearancePreferences>,
  accepted: Partial<AppearancePreferences>,
) => onlyFields(pending, (key) => pending[key] !== accepted[key]);
