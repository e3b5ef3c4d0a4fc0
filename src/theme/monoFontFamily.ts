/** The font for code. */
export const monoFontFamily = 'monospace';
