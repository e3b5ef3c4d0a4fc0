import type { PressableProps, Role } from 'react-native';

/** In points. A finger can't reliably hit a smaller control. */
export const TOUCH_SIZE = 44;

/** "imagebutton" is a picture that can be pressed. */
export type PressRole = Role | 'imagebutton';

export type PressState = Pick<PressableProps, 'hitSlop' | 'onLayout'> & {
  role: PressRole;
  selected: boolean | undefined;
  disabled: boolean;
  busy: boolean;
};

/** The props that a control needs on this platform, for its touch area, its keys and screen readers. */
export type UsePlatformPress = (state: PressState) => PressableProps;

export const isCheckable = (role: PressRole) => role === 'checkbox' || role === 'radio' || role === 'switch';
