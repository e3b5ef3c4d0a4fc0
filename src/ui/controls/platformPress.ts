import { useState } from 'react';
import type { TextProps } from 'react-native';
import { isCheckable, TOUCH_SIZE, type UsePlatformPress } from './platformPress.types';

/** Returns how much each side must be enlarged for a touch area of 44 points. */
const shortfall = (length: number) => Math.max(0, Math.ceil((TOUCH_SIZE - length) / 2));

/** On phones, controls need a large enough touch area, and attributes for screen readers. */
export const usePlatformPress: UsePlatformPress = ({ role, selected, disabled, busy, hitSlop, onLayout }) => {
  // Two numbers and not an object, so that a control that is large enough isn't rendered again.
  const [across, setAcross] = useState(0);
  const [down, setDown] = useState(0);

  return {
    ...(role === 'imagebutton' ? { accessibilityRole: role } : { role }),
    disabled: disabled || busy,
    'aria-checked': isCheckable(role) ? (selected ?? false) : undefined,
    'aria-selected': role === 'checkbox' || role === 'switch' ? undefined : selected,
    hitSlop: hitSlop ?? { left: across, right: across, top: down, bottom: down },
    onLayout: (event) => {
      setAcross(shortfall(event.nativeEvent.layout.width));
      setDown(shortfall(event.nativeEvent.layout.height));
      onLayout?.(event);
    },
  };
};

/** Makes a text that can be pressed a link. */
export const textLinkProps: TextProps = { role: 'link' };
