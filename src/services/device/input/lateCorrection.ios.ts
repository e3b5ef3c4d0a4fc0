/** iOS corrects the last word only when its field loses the focus, and reports the change just before the blur. */
export const correctsOnLeaving: boolean = true;
