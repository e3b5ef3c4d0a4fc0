import type { PressableProps, Role } from 'react-native';

/** The least width and height that a finger can be asked to hit. */
export const TOUCH_SIZE = 44;

/** "imagebutton" is a picture that can be pressed. */
export type PressRole = Role | 'imagebutton';

export type PressState = Pick<PressableProps, 'hitSlop' | 'onLayout'> & {
  role: PressRole;
  selected: boolean | undefined;
  disabled: boolean;
  busy: boolean;
};

/** What a pressable needs on this platform: its touch area, its keys, and its state as screen readers take it. */
export type UsePlatformPress = (state: PressState) => PressableProps;

export const isCheckable = (role: PressRole) => role === 'checkbox' || role === 'radio' || role === 'switch';
