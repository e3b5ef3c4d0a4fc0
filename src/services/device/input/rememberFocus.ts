/** Call the answer to give the keyboard's focus back to who has it now. Phones have none to keep. */
export const rememberFocus = () => () => {};
