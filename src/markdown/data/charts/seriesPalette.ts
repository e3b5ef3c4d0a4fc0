import { hslToHex } from '@/theme/colors';

/** In degrees, from the hue of the first colour. */
const HUE_OFFSETS = [0, 160, 45, 215, 100, 290];

/** Returns colours that are easy to tell apart, and repeats them after six. The first is `base`. */
export function seriesPalette(base: string, count: number): string[] {
  const color = hexToHsl(base);
  return Array.from({ length: count }, (_, index) => {
    if (!color || index === 0) return base;
    const hue = (color.hue + (HUE_OFFSETS[index % HUE_OFFSETS.length] ?? 0)) % 360;
    const saturation = Math.max(color.saturation, 0.45);
    const lightness = Math.min(0.62, Math.max(0.4, color.lightness));
    return hslToHex(`${hue} ${saturation * 100}% ${lightness * 100}%`);
  });
}

/** The hue is in degrees. */
function hexToHsl(text: string) {
  const digits = /^#(?:[\da-f]{3}|[\da-f]{6})$/i.test(text) ? text.slice(1) : null;
  if (!digits) return null;
  const hex = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits;
  const [red = 0, green = 0, blue = 0] = [0, 2, 4].map(
    (at) => Number.parseInt(hex.slice(at, at + 2), 16) / 255,
  );

  const lightest = Math.max(red, green, blue);
  const darkest = Math.min(red, green, blue);
  const spread = lightest - darkest;
  const lightness = (lightest + darkest) / 2;
  if (spread === 0) return { hue: 0, saturation: 0, lightness };

  const saturation = spread / (1 - Math.abs(2 * lightness - 1));
  // The formula depends on the strongest of the three colours.
  const hueInSixths = {
    [blue]: (red - green) / spread + 4,
    [green]: (blue - red) / spread + 2,
    [red]: (green - blue) / spread + 6,
  }[lightest];
  return { hue: ((hueInSixths ?? 0) * 60) % 360, saturation, lightness };
}
