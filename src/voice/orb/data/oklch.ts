import { clamp01 } from './voiceLevels';

/** Lightness from 0 to 1, chroma (colourfulness), and the hue in degrees. In OKLCH, equal steps look equal. */
export type OklchColor = { l: number; c: number; h: number };
/** Red, green and blue. sRGB can only show values from 0 to 1. */
export type Triple = [number, number, number];
/** The hue in degrees; saturation and lightness in percent. */
export type Hsl = { h: number; s: number; l: number };

const RADIANS = Math.PI / 180;

const mapChannels = ([r, g, b]: Triple, change: (value: number) => number): Triple => [
  change(r),
  change(g),
  change(b),
];

const srgbToLinear = (value: number) => (value <= 0.04045 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4);
const linearToSrgb = (value: number) =>
  value <= 0.0031308 ? 12.92 * value : 1.055 * value ** (1 / 2.4) - 0.055;

export const wrapHue = (degrees: number) => ((degrees % 360) + 360) % 360;

/** "#ff3300" gives [1, 0.2, 0]. */
export function hexToRgb(text: string): Triple | null {
  const digits = /^#?([\da-f]{6})$/i.exec(text.trim())?.[1];
  return digits ? mapChannels([0, 2, 4], (at) => Number.parseInt(digits.slice(at, at + 2), 16) / 255) : null;
}

export function hexToHsl(text: string): Hsl | null {
  const rgb = hexToRgb(text);
  if (!rgb) return null;
  const [r, g, b] = rgb;
  const max = Math.max(r, g, b);
  const span = max - Math.min(r, g, b);
  const l = max - span / 2;
  if (span === 0) return { h: 0, s: 0, l: l * 100 };
  const sector = max === r ? (g - b) / span : max === g ? (b - r) / span + 2 : (r - g) / span + 4;
  return { h: wrapHue(sector * 60), s: (span / (1 - Math.abs(2 * l - 1))) * 100, l: l * 100 };
}

export function hslToRgb({ h, s, l }: Hsl): Triple {
  const amplitude = ((s / 100) * Math.min(l, 100 - l)) / 100;
  return mapChannels([0, 8, 4], (offset) => {
    // All three channels follow the same curve around the colour circle, each with another offset.
    const position = (offset + h / 30) % 12;
    return l / 100 - amplitude * Math.max(-1, Math.min(position - 3, 9 - position, 1));
  });
}

export function rgbToOklch(rgb: Triple): OklchColor {
  const [r, g, b] = mapChannels(rgb, srgbToLinear);
  // Long, medium and short wavelengths, by the definition of OKLCH.
  const long = Math.cbrt(0.4122214708 * r + 0.5363325363 * g + 0.0514459929 * b);
  const medium = Math.cbrt(0.2119034982 * r + 0.6806995451 * g + 0.1073969566 * b);
  const short = Math.cbrt(0.0883024619 * r + 0.2817188376 * g + 0.6299787005 * b);
  const x = 1.9779984951 * long - 2.428592205 * medium + 0.4505937099 * short;
  const y = 0.0259040371 * long + 0.7827717662 * medium - 0.808675766 * short;
  const c = Math.hypot(x, y);
  return {
    l: 0.2104542553 * long + 0.793617785 * medium - 0.0040720468 * short,
    c,
    h: c < 1e-6 ? 0 : wrapHue(Math.atan2(y, x) / RADIANS),
  };
}

export function oklchToRgb({ l, c, h }: OklchColor): Triple {
  const x = c * Math.cos(h * RADIANS);
  const y = c * Math.sin(h * RADIANS);
  const long = (l + 0.3963377774 * x + 0.2158037573 * y) ** 3;
  const medium = (l - 0.1055613458 * x - 0.0638541728 * y) ** 3;
  const short = (l - 0.0894841775 * x - 1.291485548 * y) ** 3;
  return [
    linearToSrgb(4.0767416621 * long - 3.3077115913 * medium + 0.2309699292 * short),
    linearToSrgb(-1.2684380046 * long + 2.6097574011 * medium - 0.3413193965 * short),
    linearToSrgb(-0.0041960863 * long - 0.7034186147 * medium + 1.707614701 * short),
  ];
}

const inGamut = (color: OklchColor) =>
  oklchToRgb(color).every((value) => value >= -0.0005 && value <= 1.0005);

/** Reduces the chroma until sRGB can show the colour. */
export function gamutMap(color: OklchColor): OklchColor {
  if (color.c <= 0 || inGamut(color)) return color;
  let [low, high] = [0, color.c];
  for (let halvings = 0; halvings < 16; halvings++) {
    const c = (low + high) / 2;
    if (inGamut({ ...color, c })) low = c;
    else high = c;
  }
  return { ...color, c: low };
}

/** Mixes along a straight line, not around the hue circle, so the chroma is lower in between. */
export function mixOklab(from: OklchColor, to: OklchColor, weight: number): OklchColor {
  const mix = (part: (color: OklchColor) => number) => part(from) + (part(to) - part(from)) * weight;
  const x = mix(({ c, h }) => c * Math.cos(h * RADIANS));
  const y = mix(({ c, h }) => c * Math.sin(h * RADIANS));
  const c = Math.hypot(x, y);
  return { l: mix(({ l }) => l), c, h: c < 1e-4 ? from.h : wrapHue(Math.atan2(y, x) / RADIANS) };
}

export const desaturate = (color: OklchColor, amount: number) => ({
  ...color,
  c: color.c * (1 - clamp01(amount)),
});

const toDisplayableRgb = (color: OklchColor) => mapChannels(oklchToRgb(gamutMap(color)), clamp01);

export function oklchToCss(color: OklchColor, alpha = 1) {
  const channels = mapChannels(toDisplayableRgb(color), (value) => Math.round(value * 255)).join(', ');
  return alpha >= 1 ? `rgb(${channels})` : `rgba(${channels}, ${alpha.toFixed(3)})`;
}

/** In linear light, as the shader mixes colours. */
export const oklchToLinearTriple = (color: OklchColor) => mapChannels(toDisplayableRgb(color), srgbToLinear);
