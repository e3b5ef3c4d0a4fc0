import type { ViewProps, ViewStyle } from 'react-native';

type Timing = { animationTimingFunction?: 'linear' | 'ease-out' | 'ease-in-out' };

/** A CSS animation. */
export type Motion = Timing & {
  /**
   * The keyframes by their time: "from", "40%", "to". A keyframe's timing function applies from there to the next one.
   */
  frames: Record<string, Timing & { opacity?: number; transform?: string }>;
  animationDuration: `${number}ms`;
  animationDelay?: `${number}ms`;
  animationIterationCount?: 'infinite';
  animationDirection?: 'alternate';
  animationFillMode?: 'backwards';
};

export type MotionViewProps = ViewProps & {
  /** The result of `defineMotion`. With null, the view isn't animated. */
  motion: ViewStyle | null;
  isPaused?: boolean;
};
