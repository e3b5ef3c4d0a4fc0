import { FadeIn, FadeInDown } from 'react-native-reanimated';
import './entranceKeyframes';

/** Short and without movement, because all messages of a conversation appear at once. */
export const messageEntering = (isMotionReduced: boolean) =>
  isMotionReduced ? undefined : FadeIn.duration(160);

export const chipEntering = (delayMs: number, isMotionReduced: boolean) =>
  isMotionReduced ? undefined : FadeInDown.duration(240).delay(delayMs);
