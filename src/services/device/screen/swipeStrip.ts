/** Only Android finds the strip by an id. */
export const swipeStrip = {};
