/** Whether React Native's `Animated` can run an animation away from the app's own thread. */
export const hasNativeDriver = true;
