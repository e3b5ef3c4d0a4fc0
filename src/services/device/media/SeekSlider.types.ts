import type { StyleProp, ViewStyle } from 'react-native';

/** In milliseconds, for sound. */
export const DEFAULT_STEPS = { arrow: 5000, page: 30_000 };

/** An invisible slider that handles the touches and keys for a bar drawn below it. */
export type SeekSliderProps = {
  value: number;
  max: number;
  /** How far an arrow key, or a step with a screen reader, and a page key move the value. */
  keySteps?: { arrow: number; page: number };
  disabled?: boolean;
  label: string;
  /** The value as screen readers say it. */
  valueText: string;
  onStart?: (value: number) => void;
  onMove: (value: number) => void;
  /** A step by the keyboard or with a screen reader calls only this, without `onStart` and `onMove`. */
  onEnd: (value: number) => void;
  /** Called with true when the slider receives keyboard focus, which the bar should show. */
  onFocusChange?: (isFocused: boolean) => void;
  style?: StyleProp<ViewStyle>;
};
