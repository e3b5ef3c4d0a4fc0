/** Phones put the keyboard away with the field. */
export const takeLetters =
  (_onChange: (typed: string) => void): (() => void) =>
  () => {};
