/*
 * Builds the text styles of a conversation from font families and fixed sizes. Body text uses the
 * reading fonts, while headings, table cells and meta lines keep the interface face, and code uses
 * the monospaced font.
 */
import type { TextStyle } from 'react-native';
import type { FontFamilySet, readingFonts } from '@/theme/typefaces';

const READING_SIZE = 16;
const READING_LEADING = 1.72;
const HEADING_LEADING = 1.32;

type TypeStyle = Required<Pick<TextStyle, 'fontFamily' | 'fontSize' | 'lineHeight'>>;

/**
 * `leading` is a multiple of the font size. The line height is rounded to a whole number: 16 ×
 * 1.72 = 27.52 becomes 28.
 */
const textStyle = (fontFamily: string, fontSize: number, leading: number): TypeStyle => ({
  fontFamily,
  fontSize,
  lineHeight: Math.round(fontSize * leading),
});

export type ThreadType = ReturnType<typeof buildThreadType>;

/** Creates the fonts and text sizes of a conversation. `reading` contains the fonts of running text. */
export function buildThreadType(
  face: FontFamilySet,
  mono: string,
  reading: typeof readingFonts = { regular: face.regular, semiBold: face.semiBold, italic: face.regular },
) {
  const body = (fontFamily: string) => textStyle(fontFamily, READING_SIZE, READING_LEADING);
  // The size is rounded before the leading applies: for `h1`, 16 × 1.32 = 21.12 gives 21, and 21 ×
  // 1.32 = 27.72 gives a line height of 28.
  const heading = (fontFamily: string, scale: number) =>
    textStyle(fontFamily, Math.round(READING_SIZE * scale), HEADING_LEADING);

  return {
    body: body(reading.regular),
    listItem: body(reading.regular),
    bodyStrong: body(reading.semiBold),
    bodyItalic: body(reading.italic),
    h1: heading(face.semiBold, 1.32),
    h2: heading(face.semiBold, 1.14),
    h3: heading(face.semiBold, 1.02),
    h4: heading(face.bold, 0.82),
    tableCell: textStyle(face.regular, 14, 1.45),
    meta: textStyle(face.regular, 11.5, 1.4),
    metaStrong: textStyle(face.semiBold, 11.5, 1.4),
    code: textStyle(mono, 13.5, 1.55),
  };
}
