/*
 * Animates views in browsers through styles: `defineMotion` registers the keyframes and timing as
 * a style, which `MotionView` puts on an ordinary `View`.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native';
import type { Motion, MotionViewProps } from './MotionView.types';

export const defineMotion = ({ frames, ...timing }: Motion): ViewStyle => {
  const motion = { animationKeyframes: frames, ...timing };
  return StyleSheet.create<{ motion: ViewStyle }>({ motion }).motion;
};

/**
 * `styles.paused` comes last, so that it wins over a play state in the other styles.
 */
export const MotionView = ({ motion, isPaused = false, style, ...props }: MotionViewProps) => (
  <View {...props} style={[style, motion, isPaused && styles.paused]} />
);

const paused = { animationPlayState: 'paused' };
const styles = StyleSheet.create<{ paused: ViewStyle }>({ paused });
