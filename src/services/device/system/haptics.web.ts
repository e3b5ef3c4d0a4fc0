import type { Haptics } from './haptics.types';

/** For so many milliseconds, with pauses in between. Only Android's browsers do it. */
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
