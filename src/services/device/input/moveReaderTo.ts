import { AccessibilityInfo, Platform, type View } from 'react-native';

/** Moves the phone's screen reader to the view. `label` is the view's own label. */
export function moveReaderTo(view: View | null, label = '') {
  // TalkBack doesn't move to a view that has children, so it only announces the label.
  if (Platform.OS === 'android') AccessibilityInfo.announceForAccessibility(label);
  else if (view) AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
}
