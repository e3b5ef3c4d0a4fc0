import { AccessibilityInfo, Platform, type View } from 'react-native';

/** Has a phone's screen reader go on at the view, whose label says what stands there. */
export function moveReaderTo(view: View | null, label = '') {
  // Android's moves to no view that holds others.
  if (Platform.OS === 'android') AccessibilityInfo.announceForAccessibility(label);
  else if (view) AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
}
