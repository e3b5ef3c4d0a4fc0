/** Android and browsers show any number of modals on top of each other. */
export const showsOneWindowAtATime = false;
