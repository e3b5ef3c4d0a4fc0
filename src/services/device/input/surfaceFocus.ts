import { useEffect, useEffectEvent, useRef } from 'react';
import { AccessibilityInfo, Platform, type View, type ViewProps } from 'react-native';

/**
 * Props for a screen's view: it takes the keyboard's focus when it comes to the top, at the place where that was
 * before, unless the user is at work elsewhere. The browser's tab is called after it. The system does this for a
 * phone's screens.
 */
export const useSurfaceFocus = (_isOnTop: boolean, _name?: string): ViewProps => ({});

/** The same for a layer within a screen. To a phone's screen reader it is only more of the screen, until it's told. */
export function useLayerFocus(label?: string): ViewProps {
  const ref = useRef<View>(null);
  const tell = useEffectEvent(() => {
    // Android's moves to no view that holds others.
    if (Platform.OS === 'android') AccessibilityInfo.announceForAccessibility(label ?? '');
    else if (ref.current) AccessibilityInfo.sendAccessibilityEvent(ref.current, 'focus');
  });
  useEffect(() => tell(), []);
  const props = { ref, collapsable: false };
  return props;
}
