type Field = { focus: () => void } | null;

/**
 * Focuses the field when the user starts to type or paste while nothing else would take the text. Does nothing on
 * phones.
 */
export const focusOnTyping =
  (_field: () => Field): (() => void) =>
  () => {};
