/** iOS has no family named "monospace": code would be set in the system's ordinary face. */
export const monoFontFamily = 'ui-monospace';
