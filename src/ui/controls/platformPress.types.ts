import type { PressableProps, Role } from 'react-native';

/** The least width and height that a finger can be asked to hit. */
export const TOUCH_SIZE = 44;

export type PressState = Pick<PressableProps, 'hitSlop' | 'onLayout'> & {
  role: Role;
  selected: boolean | undefined;
  disabled: boolean;
  busy: boolean;
};

/** What a pressable needs on this platform: its touch area, its keys, and its state as screen readers take it. */
export type UsePlatformPress = (state: PressState) => PressableProps;

export const isCheckable = (role: Role) => role === 'checkbox' || role === 'radio' || role === 'switch';
