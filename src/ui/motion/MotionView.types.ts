import type { ViewProps, ViewStyle } from 'react-native';

type Timing = { animationTimingFunction?: 'linear' | 'ease-out' | 'ease-in-out' };

/** A CSS animation. */
export type Motion = Timing & {
  /** By their place in time: "from", "40%", "to". A frame's own timing leads on from it. */
  frames: Record<string, Timing & { opacity?: number; transform?: string }>;
  animationDuration: `${number}ms`;
  animationDelay?: `${number}ms`;
  animationIterationCount?: 'infinite';
  animationDirection?: 'alternate';
  animationFillMode?: 'backwards';
};

export type MotionViewProps = ViewProps & {
  /** What `defineMotion` made. Without one the view rests. */
  motion: ViewStyle | null;
  isPaused?: boolean;
};
