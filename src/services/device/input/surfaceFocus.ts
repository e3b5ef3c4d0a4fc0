import { useEffect, useEffectEvent, useRef } from 'react';
import type { View, ViewProps } from 'react-native';
import { moveReaderTo } from './moveReaderTo';

/**
 * Returns props for a screen's view. In browsers, the screen takes the keyboard focus when it comes to the top, unless
 * the user is busy elsewhere. `name` becomes the title of the tab.
 */
export const useSurfaceFocus = (_isOnTop: boolean, _name?: string): ViewProps => ({});

/** The same for a part that appears within a screen, such as a sheet. On phones, this moves the screen reader there. */
export function useLayerFocus(label?: string): ViewProps {
  const ref = useRef<View>(null);
  const moveReader = useEffectEvent(() => moveReaderTo(ref.current, label));
  useEffect(() => moveReader(), []);
  const props = { ref, collapsable: false };
  return props;
}
