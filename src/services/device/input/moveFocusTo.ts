type Field = { focus: () => void } | null;

/** Focuses the field after a press on a button that then disappears. Only browsers need this. */
export const moveFocusTo = (_field: Field) => {};
