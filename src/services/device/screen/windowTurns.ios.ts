/**
 * iOS refuses a window beside one that is open, coming or leaving. React Native's `Modal` has then marked itself
 * as shown, and never asks again.
 */
export const showsOneWindowAtATime = true;
