import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';

type PlaceholderAtmosphereProps = { wash: string; reduceMotion: boolean };

/** A colour that breathes over its parent. */
export const PlaceholderAtmosphere = ({ wash, reduceMotion }: PlaceholderAtmosphereProps) => (
  <Animated.View
    style={[styles.layer, { backgroundColor: wash }, reduceMotion ? styles.resting : styles.breathing]}
  />
);

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  resting: { opacity: 0.5 },
  breathing: {
    animationName: { from: { opacity: 0.28 }, to: { opacity: 0.72 } },
    animationDuration: 1600,
    animationTimingFunction: 'ease-in-out',
    animationDirection: 'alternate',
    animationIterationCount: 'infinite',
  },
});
