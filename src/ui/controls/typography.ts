import type { TextStyle } from 'react-native';
import type { ThemeColors } from '@/theme/colors';
import { monoFontFamily } from '@/theme/monoFontFamily';
import type { FontFamilySet } from '@/theme/typefaces';

/** The name of a theme colour ("mutedForeground"), or any other colour ("#fff"). */
export type Color = keyof ThemeColors | (string & {});

export const resolveColor = (colors: ThemeColors, color: Color) =>
  Object.hasOwn(colors, color) ? colors[color as keyof ThemeColors] : color;

export type Face = keyof FontFamilySet | 'mono';

/** How a text looks. Except for `scaled`, its `style` may contain the same, with the same effect. */
export type Typography = {
  /** In points, before the user's font size is applied. */
  size?: number;
  lineHeight?: number;
  /** Which font of the user's font style, for example "bold". */
  weight?: Face;
  color?: Color;
  /** `false` ignores the user's font size. */
  scaled?: boolean;
};

/** Each weight is a font of its own, so `fontWeight` only chooses the font. */
const faceByWeight: Record<string, Face | undefined> = {
  400: 'regular',
  normal: 'regular',
  500: 'medium',
  600: 'semiBold',
  700: 'bold',
  800: 'bold',
  bold: 'bold',
};

type Look = { colors: ThemeColors; fontFamily: FontFamilySet; fontScale: number };

/** Returns `style` in the user's font and size. A text within another one inherits what isn't set here. */
export function typeset(look: Look, given: Typography, style: TextStyle = {}, isNested = false): TextStyle {
  const { fontWeight, ...set } = style;
  const scale = given.scaled === false ? 1 : look.fontScale;
  const size = given.size ?? style.fontSize ?? (isNested ? undefined : 15);
  const lineHeight = given.lineHeight ?? style.lineHeight;
  const color = given.color ?? (isNested || style.color ? undefined : 'foreground');
  const inferredFace = faceByWeight[fontWeight ?? ''] ?? (isNested ? undefined : 'regular');
  const face = given.weight ?? (style.fontFamily ? undefined : inferredFace);

  if (size !== undefined) set.fontSize = size * scale;
  if (lineHeight !== undefined) set.lineHeight = lineHeight * scale;
  if (color) set.color = resolveColor(look.colors, color);
  if (face) set.fontFamily = face === 'mono' ? monoFontFamily : look.fontFamily[face];
  return set;
}
