/** Only Android must be told which swipes from the edge of the screen belong to the app. */
export const swipeStrip = {};
