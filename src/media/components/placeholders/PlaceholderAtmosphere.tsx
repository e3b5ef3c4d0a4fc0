import { StyleSheet } from 'react-native';
import { MotionView } from '@/ui/motion/MotionView';
import { pulseOpacity } from '@/ui/motion/pulseOpacity';

type PlaceholderAtmosphereProps = { tint: string; reduceMotion: boolean };

const pulse = pulseOpacity(0.28, 0.72, 1600);

/** A layer of colour that slowly fades in and out over its parent. */
export const PlaceholderAtmosphere = ({ tint, reduceMotion }: PlaceholderAtmosphereProps) => (
  <MotionView motion={reduceMotion ? null : pulse} style={[styles.layer, { backgroundColor: tint }]} />
);

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, pointerEvents: 'none', opacity: 0.5 },
});
