/**
 * Props for a strip at the edge of the screen whose swipes belong to the app. native/SwipeStrip.java finds it by this
 * id, and keeps Android from taking swipes in its middle for "back".
 */
export const swipeStrip = { nativeID: 'swipe-strip' };
