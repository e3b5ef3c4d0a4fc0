type Field = { focus: () => void } | null;

/** Focuses the field after a press on a button that then disappears, because the focus would be lost with it. */
export const moveFocusTo = (field: Field) => field?.focus();
