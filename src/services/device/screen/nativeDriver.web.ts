/**
 * In browsers, `Animated` computes each frame in JavaScript on the page's own thread.
 */
export const hasNativeDriver = false;
