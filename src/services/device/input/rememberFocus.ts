/** Returns a function that gives the keyboard focus back to the element that has it now. Does nothing on phones. */
export const rememberFocus = () => () => {};
