type Field = { focus: () => void } | null;

/** Focuses the field after a press on a button that then disappearsand would take the focus with it. */
export const moveFocusTo = (field: Field) => field?.focus();
