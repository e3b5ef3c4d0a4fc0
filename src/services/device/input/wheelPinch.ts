import type { UseWheelPinch } from './wheelPinch.types';

/** Phones pinch with two fingers only. */
export const useWheelPinch: UseWheelPinch = () => {};
