/**
 * Sets the flag to true where bundlers pick `.web` files.
 */
export const selectsAnyText = true;
