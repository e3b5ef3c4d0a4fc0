/** Android corrects words while the user types, and browsers report a correction before the press. */
export const correctsOnLeaving: boolean = false;
