import type { UseWheelPinch } from './wheelPinch.types';

/** Does nothing on phones, where a pinch is a gesture of two fingers. */
export const useWheelPinch: UseWheelPinch = () => {};
