import type { ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import type { Motion, MotionViewProps } from './MotionView.types';

export const defineMotion = ({ frames, ...timing }: Motion): ViewStyle => {
  const motion = { animationName: frames, ...timing };
  return motion;
};

/** A view that is animated independently of the app's own thread, even if that is busy. */
export const MotionView = ({ motion, isPaused = false, style, ...props }: MotionViewProps) => (
  <Animated.View
    {...props}
    style={[style, motion, { animationPlayState: isPaused ? 'paused' : 'running' }]}
  />
);
