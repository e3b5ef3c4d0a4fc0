/** Code is set in it. */
export const monoFontFamily = 'monospace';
