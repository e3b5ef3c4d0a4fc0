/** Calls back before the user searches or selects the whole page. Phones have no such command. */
export const beforeWholePage =
  (_prepare: () => void): (() => void) =>
  () => {};
