import { useState } from 'react';
import { type LayoutChangeEvent, useWindowDimensions } from 'react-native';
import { useIsKeyboardOpen } from '../hooks/useIsKeyboardOpen';

/**
 * Keeps a sheet from jumping when its content changes: it may grow, but only shrinks when `key` or the window changes.
 * With `avoidKeyboard`, it may also shrink while the keyboard is open.
 */
export function useHeldHeight(key: boolean | string, { avoidKeyboard = false } = {}) {
  const window = useWindowDimensions();
  const holdKey = `${key} ${window.width}x${window.height}`;
  const [tallest, setTallest] = useState({ holdKey, height: 0 });
  const isKeyboardUp = useIsKeyboardOpen(avoidKeyboard);
  // Not only in `onLayout`: a closed sheet has no layout, and when it opens again, the key is the old one.
  if (tallest.holdKey !== holdKey) setTallest({ holdKey, height: 0 });

  return {
    style: { minHeight: isKeyboardUp ? 0 : tallest.height },
    onLayout({ nativeEvent: { layout } }: LayoutChangeEvent) {
      if (layout.height > tallest.height) setTallest({ holdKey, height: layout.height });
    },
  };
}
