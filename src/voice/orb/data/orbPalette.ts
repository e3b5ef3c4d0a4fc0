import {
  desaturate,
  gamutMap,
  type Hsl,
  hexToHsl,
  hexToRgb,
  hslToRgb,
  mixOklab,
  type OklchColor,
  rgbToOklch,
  wrapHue,
} from './oklch';
import { clamp01 } from './voiceLevels';

const FALLBACK_PRIMARY: Hsl = { h: 20, s: 68, l: 60 };
const WARM_HUE = 48;
const COOL_HUE = 260;
const MIN_VISIBLE_CHANGE = 0.001;

export type OrbPalette = ReturnType<typeof deriveOrbPalette>;

/**
 * The theme's colour decides how colourful the orb is, and whether it is warm or cool. An accent colour replaces it,
 * unless it is grey, and also sets the exact hue.
 */
export function deriveOrbPalette(primaryHex: string, accentHex?: string | null) {
  const primary = hexToHsl(primaryHex) ?? FALLBACK_PRIMARY;
  const isWarm = primary.s > 20 && (primary.h < 65 || primary.h > 345);
  const accentRgb = hexToRgb(accentHex ?? '');
  const accent = accentRgb && rgbToOklch(accentRgb);
  const base =
    accent && accent.c > 0.02
      ? accent
      : { ...rgbToOklch(hslToRgb(primary)), h: isWarm ? WARM_HUE : COOL_HUE };
  const chroma = Math.min(0.19, Math.max(0.09, base.c));
  // A colour of the orb's gradient. `l`: its lightness. `share`: its part of the chroma.
  const stop = (l: number, share: number, h = base.h) => gamutMap({ l, c: share * chroma, h });

  return {
    shadow: stop(0.25, 0.72),
    core: stop(0.62, 1),
    // Bright parts are a little nearer to cyan in a blue orb, and to yellow in a warm one.
    light: stop(0.85, 0.82, wrapHue(base.h + (base.h >= 180 && base.h <= 320 ? -18 : 18))),
    hotspot: stop(0.96, 0.16),
    cool: stop(0.62, 1.05, 253),
    rim: stop(0.96, 0.3),
    alert: gamutMap({ l: 0.85, c: 0.16, h: 76 }),
  };
}

/**
 * All from 0 to 1. `drain` makes the orb grey, and `alert` yellow. `colorMix` turns it toward the cool colour while the
 * user speaks. `speechTint` shifts its colours while the model does.
 */
type ColorChanges = { drain: number; colorMix: number; alert: number; speechTint?: number };

export function resolveStops(palette: OrbPalette, { drain, colorMix, alert, speechTint = 0 }: ColorChanges) {
  const cool = desaturate(palette.cool, drain);
  const tint = clamp01(speechTint);

  function adjust(stop: OklchColor, tintDegrees?: number) {
    let color = desaturate(stop, drain);
    if (colorMix > MIN_VISIBLE_CHANGE) color = mixOklab(color, { ...color, h: cool.h }, 0.26 * colorMix);
    if (alert > MIN_VISIBLE_CHANGE) color = mixOklab(color, { ...color, h: palette.alert.h }, 0.4 * alert);
    if (tint <= MIN_VISIBLE_CHANGE || tintDegrees === undefined) return color;
    return { l: color.l, c: color.c * (1 + 0.08 * tint), h: wrapHue(color.h + tintDegrees * tint) };
  }

  return {
    shadow: adjust(palette.shadow, -35),
    core: adjust(palette.core, -27),
    light: adjust(palette.light, 14),
    hotspot: adjust(palette.hotspot, 14),
    rim: adjust(palette.rim),
    cool,
  };
}
