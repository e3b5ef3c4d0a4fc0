/** Does nothing on phones, where the keyboard closes when its field loses the focus. */
export const collectTyping =
  (_onChange: (typed: string) => void): (() => void) =>
  () => {};
