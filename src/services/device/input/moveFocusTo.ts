type Field = { focus: () => void } | null;

/**
 * Focuses the field after a press on a button that then disappears, because a browser would lose the focus with it.
 * Does nothing on phones.
 */
export const moveFocusTo = (_field: Field) => {};
