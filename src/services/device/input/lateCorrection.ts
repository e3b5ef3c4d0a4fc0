/** Android corrects as one types, and a browser tells of it before the press. */
export const correctsOnLeaving: boolean = false;
