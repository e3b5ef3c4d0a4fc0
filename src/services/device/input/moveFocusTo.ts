type Field = { focus: () => void } | null;

/** Focuses the field after a press on a button that then disappears or is disabled. Only browsers need this. */
export const moveFocusTo = (_field: Field) => {};
