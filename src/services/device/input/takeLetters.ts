/** Does nothing on phones, where the keyboard closes when its field loses the focus. */
export const takeLetters =
  (_onChange: (typed: string) => void): (() => void) =>
  () => {};
