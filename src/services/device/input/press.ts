/** Phones ask for no press, but a picker would close together with the window on which it was opened. */
export const needsThePress: boolean = false;
