import { useState } from 'react';
import type { TextProps } from 'react-native';
import { isCheckable, TOUCH_SIZE, type UsePlatformPress } from './platformPress.types';

/** How much each side lacks for a touch area of 44 points. */
const missingPerSide = (length: number) => Math.max(0, Math.ceil((TOUCH_SIZE - length) / 2));

/** The props of a `Pressable` on phones, where small controls get a larger touch area. */
export const usePlatformPress: UsePlatformPress = ({ role, selected, disabled, busy, hitSlop, onLayout }) => {
  // Two numbers, which stay 0 for a large enough control, so it isn't rendered again.
  const [extraX, setExtraX] = useState(0);
  const [extraY, setExtraY] = useState(0);

  return {
    // React Native's `role` has no "imagebutton".
    ...(role === 'imagebutton' ? { accessibilityRole: role } : { role }),
    disabled: disabled || busy,
    'aria-checked': isCheckable(role) ? (selected ?? false) : undefined,
    'aria-selected': role === 'checkbox' || role === 'switch' ? undefined : selected,
    hitSlop: hitSlop ?? { left: extraX, right: extraX, top: extraY, bottom: extraY },
    onLayout: (event) => {
      setExtraX(missingPerSide(event.nativeEvent.layout.width));
      setExtraY(missingPerSide(event.nativeEvent.layout.height));
      onLayout?.(event);
    },
  };
};

export const textLinkProps: TextProps = { role: 'link' };
