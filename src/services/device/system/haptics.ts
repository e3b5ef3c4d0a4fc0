import {
  ImpactFeedbackStyle,
  impactAsync,
  NotificationFeedbackType,
  notificationAsync,
  selectionAsync,
} from 'expo-haptics';
import type { Haptics } from './haptics.types';

// Ignores errors, because a device that can't vibrate refuses.
const tick = (feedback: Promise<void>) => {
  feedback.catch(() => {});
};

export const haptics: Haptics = {
  selection: () => tick(selectionAsync()),
  lightImpact: () => tick(impactAsync(ImpactFeedbackStyle.Light)),
  mediumImpact: () => tick(impactAsync(ImpactFeedbackStyle.Medium)),
  heavyImpact: () => tick(impactAsync(ImpactFeedbackStyle.Heavy)),
  success: () => tick(notificationAsync(NotificationFeedbackType.Success)),
  warning: () => tick(notificationAsync(NotificationFeedbackType.Warning)),
  error: () => tick(notificationAsync(NotificationFeedbackType.Error)),
};
