/** Android and browsers show any number of windows, one above the other. */
export const showsOneWindowAtATime = false;
