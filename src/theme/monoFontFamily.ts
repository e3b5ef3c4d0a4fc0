/**
 * Names the generic fixed-width font, for platforms other than iOS.
 */
export const monoFontFamily = 'monospace';
