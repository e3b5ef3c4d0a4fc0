/** Returns the style of a font. It has no weight: phones would draw a bold font bold once more, or replace it. */
export const fontOf = (fontFamily: string): { fontFamily: string; fontWeight?: 'bold' | 'normal' } => ({
  fontFamily,
});
