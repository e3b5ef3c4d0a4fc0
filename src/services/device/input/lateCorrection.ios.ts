/** iOS corrects the last word only as its field loses the focus, and tells of that change just before the loss. */
export const correctsOnLeaving: boolean = true;
