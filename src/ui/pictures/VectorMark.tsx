/*
 * Draws one path in one colour with react-native-svg, where `viewBox` scales it from `box` to the
 * given size; an empty `label` counts as none.
 */
import Svg, { Path } from 'react-native-svg';
import type { VectorMarkProps } from './VectorMark.types';

export function VectorMark({ path, box, width, height, color, label }: VectorMarkProps) {
  return (
    <Svg
      width={width}
      height={height}
      viewBox={`0 0 ${box.width} ${box.height}`}
      accessible={!!label}
      accessibilityRole="image"
      accessibilityLabel={label}
    >
      <Path d={path} fill={color} />
    </Svg>
  );
}
