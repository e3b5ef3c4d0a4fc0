import { useEffect, useEffectEvent, useRef } from 'react';
import type { View, ViewProps } from 'react-native';
import { moveReaderTo } from './moveReaderTo';

/**
 * Returns props for a screen's view. `name` becomes the title of the browser's tab. When the screen comes to the top,
 * it takes the keyboard focus, at the element that had it before, unless the user is busy elsewhere. Phones do this by
 * themselves.
 */
export const useSurfaceFocus = (_isOnTop: boolean, _name?: string): ViewProps => ({});

/**
 * The same for a layer within a screen. On phones this moves the screen reader there, which doesn't notice
 * the new layer by itself.
 */
export function useLayerFocus(label?: string): ViewProps {
  const ref = useRef<View>(null);
  const moveReader = useEffectEvent(() => moveReaderTo(ref.current, label));
  useEffect(() => moveReader(), []);
  const props = { ref, collapsable: false };
  return props;
}
