/**
 * Focuses the field at once, without checking for a mouse. Null does nothing.
 */
type Field = { focus: () => void } | null;

export const handFocusTo = (field: Field) => field?.focus();
