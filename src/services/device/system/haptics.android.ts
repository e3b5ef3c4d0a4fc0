import { AndroidHaptics, performAndroidHapticsAsync } from 'expo-haptics';
import type { Haptics } from './haptics.types';

/**
 * Only these vibrations follow the system's setting for touch feedback. Before Android 11, `Confirm` and `Reject` do
 * nothing.
 */
const vibrate = (type: AndroidHaptics) => () => void performAndroidHapticsAsync(type).catch(() => {});

export const haptics: Haptics = {
  selection: vibrate(AndroidHaptics.Context_Click),
  lightImpact: vibrate(AndroidHaptics.Context_Click),
  mediumImpact: vibrate(AndroidHaptics.Virtual_Key),
  heavyImpact: vibrate(AndroidHaptics.Long_Press),
  success: vibrate(AndroidHaptics.Confirm),
  warning: vibrate(AndroidHaptics.Reject),
  error: vibrate(AndroidHaptics.Reject),
};
