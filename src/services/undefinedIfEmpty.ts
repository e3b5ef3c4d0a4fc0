/** Leaves out the field of an empty list or text. */
export const undefinedIfEmpty = <Value extends string | readonly unknown[]>(value?: Value) =>
  value?.length ? value : undefined;
