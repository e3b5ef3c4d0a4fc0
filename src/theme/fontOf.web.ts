/**
 * Returns the style of a font. For characters that "DMSans-Bold" lacks, such as Chinese ones, browsers only choose a
 * bold font if the style says "bold". The app's fonts accept all weights (see fonts.css), so they aren't drawn bold
 * twice.
 */
export const fontOf = (fontFamily: string) =>
  ({ fontFamily, fontWeight: fontFamily.endsWith('Bold') ? 'bold' : 'normal' }) as const;
