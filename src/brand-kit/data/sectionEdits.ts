/*
 * Changes single colours and font faces of a kit without altering the objects passed in. A
 * `ColorTarget` says where a colour is kept: beside the others by name, under `semantic`, or at an
 * index of `chart`. Groups left without a value become undefined, so that JSON omits them.
 */
import {
  type BrandColors,
  type BrandFace,
  type BrandTypography,
  CORE_COLORS,
  type CoreColor,
  SEMANTIC_COLOR_TOKENS,
  type SemanticColor,
  type TypeRole,
} from './brandKitRecord';

export type ColorTarget =
  | { kind: 'brand'; key: CoreColor }
  | { kind: 'semantic'; key: SemanticColor }
  | { kind: 'chart'; index: number };

/**
 * Takes arrays too. Empty strings count as no value, so `{ info: '' }` gives undefined.
 */
const undefinedIfEmpty = <Members extends object>(members: Members) =>
  Object.values(members).some(Boolean) ? members : undefined;

export function colorAt(colors: BrandColors, target: ColorTarget) {
  if (target.kind === 'chart') return colors.chart?.[target.index];
  return target.kind === 'brand' ? colors[target.key] : colors.semantic?.[target.key];
}

/** Sets a colour, or removes it if `color` is missing. */
export function withColor(colors: BrandColors, target: ColorTarget, color?: string): BrandColors {
  if (target.kind === 'brand') return { ...colors, [target.key]: color };
  if (target.kind === 'semantic')
    return { ...colors, semantic: undefinedIfEmpty({ ...colors.semantic, [target.key]: color }) };
  // Copied first, because `splice` changes the array in place.
  const chart = [...(colors.chart ?? [])];
  // Without a colour, later entries move down: removing index 1 of three leaves two. An index
  // equal to the length replaces nothing, so the colour is appended.
  chart.splice(target.index, 1, ...(color ? [color] : []));
  return { ...colors, chart: undefinedIfEmpty(chart) };
}

/** Returns the colour with which this one must contrast, such as the background for text. */
export function contrastPairOf(colors: BrandColors, target: ColorTarget) {
  if (target.kind !== 'brand') return colors.bg ?? colors.surface;
  return target.key === 'bg' || target.key === 'surface' ? colors.text : colors.bg;
}

export const countColors = (colors: BrandColors) =>
  CORE_COLORS.filter((key) => colors[key]).length +
  SEMANTIC_COLOR_TOKENS.filter((key) => colors.semantic?.[key]).length +
  (colors.chart?.length ?? 0);

export function withFace(typography: BrandTypography, role: TypeRole, change: BrandFace): BrandTypography {
  const face = { ...typography[role], ...change };
  // One remaining member keeps the face, so a body with just a scale survives.
  return { ...typography, [role]: face.family || face.weight || face.scale ? face : undefined };
}
