type Rgb = [red: number, green: number, blue: number];
/** The hue is from 0 to 360, the others from 0 to 1. */
export type Hsv = { h: number; s: number; v: number };
/** A colour that is being chosen. While the text in the field (`hex`) is incomplete, `hsv` keeps the last colour. */
export type ColorDraft = { hsv: Hsv; hex: string };

export function hexToRgb(text: string): Rgb | null {
  const digits = /^#?([\da-f]{3}|[\da-f]{6})$/i.exec(text.trim())?.[1];
  if (!digits) return null;
  const value = Number.parseInt(digits.length === 3 ? digits.replace(/./g, '$&$&') : digits, 16);
  return [value >> 16, (value >> 8) & 255, value & 255];
}

const hexPair = (channel: number) =>
  Math.min(255, Math.max(0, Math.round(channel)))
    .toString(16)
    .padStart(2, '0');

export const rgbToHex = (...rgb: Rgb) => `#${rgb.map(hexPair).join('').toUpperCase()}`;

export function rgbToHsv(...[r, g, b]: Rgb): Hsv {
  const max = Math.max(r, g, b);
  const spread = max - Math.min(r, g, b);
  if (spread === 0) return { h: 0, s: 0, v: max / 255 };
  let sector = (r - g) / spread + 4;
  if (max === r) sector = (g - b) / spread;
  else if (max === g) sector = (b - r) / spread + 2;
  return { h: (sector * 60 + 360) % 360, s: spread / max, v: max / 255 };
}

export function hsvToRgb(h: number, s: number, v: number): Rgb {
  const channel = (offset: number) => {
    const sector = (offset + h / 60) % 6;
    return Math.round(255 * (v - v * s * Math.max(0, Math.min(sector, 4 - sector, 1))));
  };
  // In the standard formula, 5, 3 and 1 stand for red, green and blue.
  return [channel(5), channel(3), channel(1)];
}

export const hsvToHex = ({ h, s, v }: Hsv) => rgbToHex(...hsvToRgb(h, s, v));

const toLinear = (share: number) => (share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4);

const relativeLuminance = (...[r, g, b]: Rgb) =>
  0.2126 * toLinear(r / 255) + 0.7152 * toLinear(g / 255) + 0.0722 * toLinear(b / 255);

/** The contrast of WCAG 2, from 1 to 21. */
export function contrastRatio(a: Rgb, b: Rgb) {
  const luminances = [relativeLuminance(...a), relativeLuminance(...b)];
  return (Math.max(...luminances) + 0.05) / (Math.min(...luminances) + 0.05);
}

export function initialDraft(value = ''): ColorDraft {
  const rgb = hexToRgb(value) ?? [255, 255, 255];
  return { hsv: rgbToHsv(...rgb), hex: rgbToHex(...rgb) };
}
