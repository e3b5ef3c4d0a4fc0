/*
 * Turns the HSL tokens of each theme into hex palettes and offers small helpers for other colours.
 * Both palettes of every theme are built once, when the module loads, and `getThemeColors` then
 * only looks them up. The theme names come from the keys of `themeTokens`, and the colour type
 * from what `toNativePalette` returns, so types follow the data. The hues for ids, the glow by
 * hour and `withAlpha` don't depend on the theme.
 */
import { type Palette, themeTokens } from './palettes';

export type ThemeName = keyof typeof themeTokens;

export type ThemeColors = ReturnType<typeof toNativePalette>;

export const DEFAULT_THEME = 'ember' satisfies ThemeName;

/**
 * Accepts own keys only, so inherited names such as "toString" are rejected. `validAppearance`
 * relies on this for values from storage and from the profile.
 */
export const isDesignTheme = (value: unknown): value is ThemeName =>
  typeof value === 'string' && Object.hasOwn(themeTokens, value);

/** Converts hue, saturation and lightness, such as "18 58% 48%", to a hex colour. */
export function hslToHex(text: string) {
  // `parseFloat` stops at the percent sign, so "58%" becomes 58. Parts that are absent count as 0.
  const [hue = 0, saturation = 0, lightness = 0] = text.split(/\s+/).map(Number.parseFloat);
  const light = lightness / 100;
  // How far a channel can move from the lightness in either direction. It shrinks towards black
  // and white, which keeps channels between 0 and 1: for "18 58% 48%" it is 0.2784.
  const spread = (saturation * Math.min(light, 1 - light)) / 100;
  // Red, green and blue follow the same curve with different offsets.
  const channel = (offset: number) => {
    const position = (offset + hue / 30) % 12;
    // For hue 18, red has position 0.6, which is limited to -1 and gives 0.48 + 0.2784 = 0.7584,
    // or c1. Green has position 8.6, factor 0.4 and ends as 5e. Blue has position 4.6, factor 1
    // and ends as 33.
    const value = light - spread * Math.max(-1, Math.min(position - 3, 9 - position, 1));
    return Math.round(255 * value)
      .toString(16)
      .padStart(2, '0');
  };
  return `#${channel(0)}${channel(8)}${channel(4)}`;
}

/**
 * Several roles share one token: `accent` repeats `primary`, while `input` and `separator` repeat
 * `border`. Changing such a token therefore changes all of its roles. A key added here also
 * becomes part of `ThemeColors`.
 */
export function toNativePalette(tokens: Palette, isDark: boolean) {
  const color = (token: keyof Palette) => hslToHex(tokens[token]);
  const foreground = color('foreground');
  const primary = color('primary');
  const primaryForeground = color('primaryForeground');
  const muted = color('muted');
  const mutedForeground = color('mutedForeground');
  const border = color('border');

  return {
    background: color('background'),
    foreground,
    card: color('card'),
    cardForeground: foreground,
    popover: color('popover'),
    popoverForeground: foreground,
    primary,
    primaryForeground,
    secondary: color('secondary'),
    secondaryForeground: foreground,
    muted,
    mutedForeground,
    accent: primary,
    accentForeground: primaryForeground,
    accentSoft: color('accentSoft'),
    destructive: color('destructive'),
    destructiveForeground: '#ffffff',
    border,
    input: border,
    ring: color('ring'),
    gradientAccent: color('gradientAccent'),
    inputSurface: color('inputSurface'),
    userBubble: color('userBubble'),
    sidebarBackground: color('sidebarBackground'),
    separator: border,
    placeholderForeground: mutedForeground,
    scrim: 'rgba(0, 0, 0, 0.55)',
    disabled: muted,
    disabledForeground: mutedForeground,
    success: isDark ? '#27b059' : '#178c42',
    successForeground: '#ffffff',
    warning: '#f59f0a',
    warningForeground: '#302003',
    info: isDark ? '#388adc' : '#156bc1',
    infoForeground: '#ffffff',
  };
}

const theme = (name: ThemeName) => ({
  name,
  displayName: name.charAt(0).toUpperCase() + name.slice(1),
  light: toNativePalette(themeTokens[name].light, false),
  dark: toNativePalette(themeTokens[name].dark, true),
});

/**
 * The order of these keys is the order of `themeNames`.
 */
export const themes = {
  graphite: theme('graphite'),
  midnight: theme('midnight'),
  sage: theme('sage'),
  gold: theme('gold'),
  ember: theme('ember'),
};

/** In the order in which the theme picker shows them. */
export const themeNames = Object.keys(themes).filter(isDesignTheme);

/**
 * Any mode except "dark" gives the light palette, even "system", so callers resolve the preference
 * first. The returned object is shared and must not be modified.
 */
export const getThemeColors = (name: ThemeName, mode: string): ThemeColors =>
  themes[name][mode === 'dark' ? 'dark' : 'light'];

/** Colours that tell folders apart. */
export const IDENTITY_HUES = ['#f0a868', '#7fb4d6', '#84cfae', '#bda2d8', '#e08a8a', '#e0b070'] as const;

/**
 * Changing the number or order of the hues gives existing ids other colours.
 */
export function identityHue(id: string) {
  let hash = 0;
  // `Math.imul` keeps the product within 32 bits, and `>>> 0` makes the sum unsigned. A negative
  // hash would give a negative index below.
  for (let at = 0; at < id.length; at++) hash = (Math.imul(hash, 31) + id.charCodeAt(at)) >>> 0;
  return IDENTITY_HUES[hash % IDENTITY_HUES.length] ?? IDENTITY_HUES[0];
}

/** Two hues with their saturation, such as "16 92%". The lightness is added later. */
export type GreetingGlow = { a: string; b: string; opacity: number };

const NIGHT_GLOW: GreetingGlow = { a: '232 66%', b: '260 60%', opacity: 0.38 };
/**
 * Must stay sorted from late to early, because the first entry that has begun wins: hour 16 skips
 * 22, 20 and 17 and takes 12. Hours before 5 match nothing and fall back to the night glow.
 */
const GLOWS: { from: number; glow: GreetingGlow }[] = [
  { from: 22, glow: NIGHT_GLOW },
  { from: 20, glow: { a: '268 72%', b: '322 66%', opacity: 0.46 } },
  { from: 17, glow: { a: '22 94%', b: '320 82%', opacity: 0.54 } },
  { from: 12, glow: { a: '34 88%', b: '202 72%', opacity: 0.42 } },
  { from: 8, glow: { a: '38 94%', b: '22 90%', opacity: 0.46 } },
  { from: 5, glow: { a: '16 92%', b: '332 80%', opacity: 0.5 } },
];

/** The home screen's glow changes with the local hour. */
export const getGreetingGlow = (hour: number) => GLOWS.find(({ from }) => hour >= from)?.glow ?? NIGHT_GLOW;

/** Returns a translucent version of a hex colour, and any other notation unchanged. */
export function withAlpha(color: string | null | undefined, alpha?: number, fallback = '#000000') {
  const solid = color || fallback;
  if (!solid.startsWith('#')) return solid;

  const digits = solid.slice(1);
  // Doubles each short digit, so "abc" becomes "aabbcc". Of eight digits only the first six count,
  // so an alpha in the colour itself is replaced.
  const hex = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits.slice(0, 6);
  if (!/^[\da-f]{6}$/i.test(hex)) return solid;

  const [red, green, blue] = [0, 2, 4].map((at) => Number.parseInt(hex.slice(at, at + 2), 16));
  // A missing, NaN or infinite alpha means opaque. Other numbers are limited to the range from 0
  // to 1.
  const opacity = Number.isFinite(alpha) ? Math.min(1, Math.max(0, Number(alpha))) : 1;
  return `rgba(${red},${green},${blue},${opacity})`;
}
