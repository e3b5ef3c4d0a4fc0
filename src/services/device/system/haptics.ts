/*
 * Starts a vibration for a press or its outcome and returns at once, without waiting for it to
 * finish. The three impacts differ only in style, and the three outcomes only in type. Each
 * promise goes through `ignoreFailure`, so no rejection stays unhandled.
 */
import {
  ImpactFeedbackStyle,
  impactAsync,
  NotificationFeedbackType,
  notificationAsync,
  selectionAsync,
} from 'expo-haptics';
import type { Haptics } from './haptics.types';

// Ignores errors, because a device that can't vibrate refuses.
const ignoreFailure = (feedback: Promise<void>) => {
  feedback.catch(() => {});
};

export const haptics: Haptics = {
  selection: () => ignoreFailure(selectionAsync()),
  lightImpact: () => ignoreFailure(impactAsync(ImpactFeedbackStyle.Light)),
  mediumImpact: () => ignoreFailure(impactAsync(ImpactFeedbackStyle.Medium)),
  heavyImpact: () => ignoreFailure(impactAsync(ImpactFeedbackStyle.Heavy)),
  success: () => ignoreFailure(notificationAsync(NotificationFeedbackType.Success)),
  warning: () => ignoreFailure(notificationAsync(NotificationFeedbackType.Warning)),
  error: () => ignoreFailure(notificationAsync(NotificationFeedbackType.Error)),
};
