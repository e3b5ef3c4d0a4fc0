/** Phones send no separate click when a finger is lifted. */
export const ignoreNextClick = () => {};
