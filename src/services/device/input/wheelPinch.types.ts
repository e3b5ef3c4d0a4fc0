import type { RefObject } from 'react';
import type { View } from 'react-native';

type WheelPinch = {
  /** `factor` is relative to the pinch's start, as a gesture with two fingers reports it. */
  onPinch: (factor: number) => void;
  onEnd: () => void;
};

export type UseWheelPinch = (target: RefObject<View | null>, pinch: WheelPinch) => void;
