import type { TextStyle } from 'react-native';
import type { ThemeColors } from '@/theme/colors';
import { fontOf } from '@/theme/fontOf';
import { monoFontFamily } from '@/theme/monoFontFamily';
import type { FontFamilySet } from '@/theme/typefaces';

/** The name of a theme colour ("mutedForeground"), or any other colour ("#fff"). */
export type Color = keyof ThemeColors | (string & {});

export const resolveColor = (colors: ThemeColors, color: Color) =>
  Object.hasOwn(colors, color) ? colors[color as keyof ThemeColors] : color;

export type Face = keyof FontFamilySet | 'mono';

/** How a text looks. A `style` may set the same instead (`fontSize` for `size`), except for `scaled`. */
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

/** Each weight is a font of its own, which replaces the `fontWeight` of a style. */
const faceByWeight: Record<string, Face | undefined> = {
  400: 'regular',
  normal: 'regular',
  500: 'medium',
  600: 'semiBold',
  700: 'bold',
  800: 'bold',
  bold: 'bold',
};

/** Letter spacing would separate the connected letters of Arabic, Devanagari and Bengali. */
export const JOINED_SCRIPT = /[\u0600-\u06ff\u0900-\u09ff]/;

type Look = { colors: ThemeColors; fontFamily: FontFamilySet; fontScale: number };

/** Returns `style` in the user's font and size. A text within another one inherits what isn't set here. */
export function typeset(look: Look, props: Typography, style: TextStyle = {}, isNested = false): TextStyle {
  const { fontWeight, ...result } = style;
  const scale = props.scaled === false ? 1 : look.fontScale;
  const size = props.size ?? style.fontSize ?? (isNested ? undefined : 15);
  const lineHeight = props.lineHeight ?? style.lineHeight;
  const color = props.color ?? (isNested || style.color ? undefined : 'foreground');
  const inferredFace = faceByWeight[fontWeight ?? ''] ?? (isNested ? undefined : 'regular');
  const face = props.weight ?? (style.fontFamily ? undefined : inferredFace);

  if (size !== undefined) result.fontSize = size * scale;
  if (lineHeight !== undefined) result.lineHeight = lineHeight * scale;
  if (color) result.color = resolveColor(look.colors, color);
  if (face) result.fontFamily = face === 'mono' ? monoFontFamily : look.fontFamily[face];
  return result.fontFamily ? { ...result, ...fontOf(result.fontFamily) } : result;
}
