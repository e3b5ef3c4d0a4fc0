import type { RefObject } from 'react';
import type { View } from 'react-native';

type WheelPinch = {
  /** `factor` is relative to the start of the pinch, as in a two-finger gesture. */
  onPinch: (factor: number) => void;
  onEnd: () => void;
};

export type UseWheelPinch = (target: RefObject<View | null>, pinch: WheelPinch) => void;
