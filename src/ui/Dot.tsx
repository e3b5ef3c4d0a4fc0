/*
 * Draws a filled circle: its radius is half of `size`.
 */
import { View } from 'react-native';

export const Dot = ({ color, size = 6 }: { color: string; size?: number }) => (
  <View testID="dot" style={{ width: size, height: size, borderRadius: size / 2, backgroundColor: color }} />
);
