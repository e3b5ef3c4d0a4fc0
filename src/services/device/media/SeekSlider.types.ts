import type { StyleProp, ViewStyle } from 'react-native';

/** Takes the touches and keys of a bar that is drawn below it, and shows nothing itself. */
export type SeekSliderProps = {
  value: number;
  max: number;
  /** By how much an arrow key and a page key move. Unless given: 5 and 30 seconds, in milliseconds. */
  keySteps?: { arrow: number; page: number };
  disabled?: boolean;
  label: string;
  /** The value as screen readers say it. */
  valueText: string;
  onStart?: (value: number) => void;
  onMove: (value: number) => void;
  /** Also called, alone, for a step by the keyboard. */
  onEnd: (value: number) => void;
  /** The keyboard is on it: the bar shows that. */
  onFocusChange?: (isFocused: boolean) => void;
  style?: StyleProp<ViewStyle>;
};
