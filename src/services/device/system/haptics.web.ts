import type { Haptics } from './haptics.types';

/** Takes the milliseconds of each vibration and of the pauses between them. Only browsers on Android support this. */
const buzz =
  (...pattern: number[]) =>
  () =>
    void navigator.vibrate?.(pattern);

export const haptics: Haptics = {
  selection: buzz(50),
  lightImpact: buzz(40),
  mediumImpact: buzz(50),
  heavyImpact: buzz(60),
  success: buzz(40, 100, 40),
  warning: buzz(50, 100, 50),
  error: buzz(60, 100, 60, 100, 60),
};
