/** A phone draws its scrollbars over the rows. */
export const steadyWidth = undefined;
