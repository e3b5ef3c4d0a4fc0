import { AndroidHaptics, performAndroidHapticsAsync } from 'expo-haptics';
import type { Haptics } from './haptics.types';

/** The only kind that the system's switch for touch vibration turns off. Before Android 11 `Confirm` and `Reject` are silent. */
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
