type Field = { focus: () => void } | null;

/** Focuses the field after a press on a button that then disappears or is disabled, and so loses the focus. */
export const moveFocusTo = (field: Field) => field?.focus();
