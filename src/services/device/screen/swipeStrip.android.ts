/**
 * Props for a strip at the edge of the screen whose swipes belong to the app. Android would take them for "back",
 * unless a view with this id is on the screen (native/SwipeStrip.java).
 */
export const swipeStrip = { nativeID: 'swipe-strip' };
