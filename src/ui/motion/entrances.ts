import { FadeIn, FadeInDown } from 'react-native-reanimated';

/** Short and without movement: a whole conversation enters at once. */
export const messageEntering = (isMotionReduced: boolean) =>
  isMotionReduced ? undefined : FadeIn.duration(160);

export const chipEntering = (delayMs: number, isMotionReduced: boolean) =>
  isMotionReduced ? undefined : FadeInDown.duration(240).delay(delayMs);
