/** A list that is left out of a request while it is empty. */
export const unlessEmpty = <Item>(list: readonly Item[] | undefined) => (list?.length ? list : undefined);
