import { defineMotion } from './MotionView';

/** Fades from one opacity to the other and back, forever. */
export const pulseOpacity = (from: number, to: number, ms: number) =>
  defineMotion({
    frames: { from: { opacity: from }, to: { opacity: to } },
    animationDuration: `${ms}ms`,
    animationTimingFunction: 'ease-in-out',
    animationDirection: 'alternate',
    animationIterationCount: 'infinite',
  });
