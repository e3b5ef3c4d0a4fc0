/** iOS has no font named "monospace", and would show code in the system's usual one. */
export const monoFontFamily = 'ui-monospace';
