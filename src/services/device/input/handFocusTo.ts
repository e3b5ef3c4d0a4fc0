type Field = { focus: () => void } | null;

/** For a press that removes its own button: a browser's focus would go with it. A phone's keyboard stays as it is. */
export const handFocusTo = (_field: Field) => {};
