/** Whether React Native's `Animated` can run an animation outside the app's own thread. */
export const hasNativeDriver = true;
