/** Calls back before the user searches or selects the whole page. Returns how to stop. Phones have no such command. */
export const beforeWholePage =
  (_prepare: () => void): (() => void) =>
  () => {};
