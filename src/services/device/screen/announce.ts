import { AccessibilityInfo } from 'react-native';

/** Has a screen reader say the text, once it has ended what it says now. */
export const announce = (text: string) =>
  AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });

/**
 * Whether a text is said because of its role or `aria-live` alone. iOS knows neither; Android says only what
 * changes in a text that was there before.
 */
export const saysLiveTexts = false;
