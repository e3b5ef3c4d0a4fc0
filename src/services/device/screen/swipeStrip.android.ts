/**
 * For a strip at the screen's edge whose swipes are the app's. Android would take them as "back", and leaves the strip
 * to the app while the view with this id is on screen (native/SwipeStrip.java).
 */
export const swipeStrip = { nativeID: 'swipe-strip' };
