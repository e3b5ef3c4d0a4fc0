import { useEffect, useEffectEvent, useRef } from 'react';
import type { View, ViewProps } from 'react-native';
import { moveReaderTo } from './moveReaderTo';

/**
 * Props for a screen's view: it takes the keyboard's focus when it comes to the top, at the place where that was
 * before, unless the user is at work elsewhere. The browser's tab is called after it. The system does this for a
 * phone's screens.
 */
export const useSurfaceFocus = (_isOnTop: boolean, _name?: string): ViewProps => ({});

/** The same for a layer within a screen. To a phone's screen reader it is only more of the screen, until it's told. */
export function useLayerFocus(label?: string): ViewProps {
  const ref = useRef<View>(null);
  const tell = useEffectEvent(() => moveReaderTo(ref.current, label));
  useEffect(() => tell(), []);
  const props = { ref, collapsable: false };
  return props;
}
