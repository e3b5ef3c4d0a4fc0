import { AndroidHaptics, performAndroidHapticsAsync } from 'expo-haptics';
import type { Haptics } from './haptics.types';

/**
 * These are the only vibrations that follow the system's setting for touch feedback. Before Android 11, `Confirm` and
 * `Reject` do nothing.
 */
const feel = (type: AndroidHaptics) => () => void performAndroidHapticsAsync(type).catch(() => {});

export const haptics: Haptics = {
  selection: feel(AndroidHaptics.Context_Click),
  lightImpact: feel(AndroidHaptics.Context_Click),
  mediumImpact: feel(AndroidHaptics.Virtual_Key),
  heavyImpact: feel(AndroidHaptics.Long_Press),
  success: feel(AndroidHaptics.Confirm),
  warning: feel(AndroidHaptics.Reject),
  error: feel(AndroidHaptics.Reject),
};
