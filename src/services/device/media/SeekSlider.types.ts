import type { StyleProp, ViewStyle } from 'react-native';

/** An invisible slider that handles the touches and keys for a bar drawn below it. */
export type SeekSliderProps = {
  value: number;
  max: number;
  /** How far an arrow key and a page key move the value. Defaults to 5 and 30 seconds, in milliseconds. */
  keySteps?: { arrow: number; page: number };
  disabled?: boolean;
  label: string;
  /** The value as screen readers say it. */
  valueText: string;
  onStart?: (value: number) => void;
  onMove: (value: number) => void;
  /** A step by the keyboard calls only this, without `onStart` and `onMove`. */
  onEnd: (value: number) => void;
  /** Called with true when the slider receives keyboard focus, which the bar should show. */
  onFocusChange?: (isFocused: boolean) => void;
  style?: StyleProp<ViewStyle>;
};
