/** Only Android has to be told which swipes from the screen's edge are the app's. */
export const swipeStrip = {};
