import { AccessibilityInfo } from 'react-native';

/** Makes the screen reader say the text. On iOS, it first finishes what it is saying. */
export const announce = (text: string) =>
  AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });

/**
 * Whether screen readers say a text because of its role or `aria-live`. iOS supports neither, and Android only says
 * what changes in an existing text.
 */
export const announcesLiveTexts = false;
