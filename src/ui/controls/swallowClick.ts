/** A phone sends no click of its own when a finger is lifted. */
export const swallowClick = () => {};
