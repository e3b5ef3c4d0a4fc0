type Field = { focus: () => void } | null;

/**
 * What is typed or pasted where no control would take it goes to the field, if that can be reached. Returns how to stop.
 * On phones the focus is always in a field.
 */
export const catchLetters =
  (_field: () => Field): (() => void) =>
  () => {};
