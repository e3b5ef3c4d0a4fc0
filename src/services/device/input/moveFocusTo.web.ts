type Field = { focus: () => void } | null;

/** Focuses the field after a press on a button that then disappears together with the focus. */
export const moveFocusTo = (field: Field) => field?.focus();
