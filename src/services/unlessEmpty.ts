/** For a list or a text that is left out while it is empty. */
export const unlessEmpty = <Value extends string | readonly unknown[]>(value?: Value) =>
  value?.length ? value : undefined;
