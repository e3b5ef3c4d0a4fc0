/** Returns undefined for an empty list or text, so that its field is left out. */
export const undefinedIfEmpty = <Value extends string | readonly unknown[]>(value?: Value) =>
  value?.length ? value : undefined;
