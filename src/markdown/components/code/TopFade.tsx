/*
 * Lays a gradient over the top edge of its parent, from the given colour to transparent; it takes
 * no touches.
 */
import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';

/** Shows that there is more code above. */
export function TopFade({ color }: { color: string }) {
  // Each instance needs its own id, or fades on one screen could share a gradient. The colons that
  // `useId` may return are removed for `url(#…)`.
  const id = `fade${useId().replaceAll(':', '')}`;
  return (
    <View style={styles.fade}>
      <Svg width="100%" height="100%">
        <Defs>
          <LinearGradient id={id} x1="0" y1="0" x2="0" y2="1">
            <Stop offset="0" stopColor={color} />
            <Stop offset="1" stopColor={color} stopOpacity={0} />
          </LinearGradient>
        </Defs>
        <Rect width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  fade: { position: 'absolute', top: 0, left: 0, right: 0, height: 32, opacity: 0.7, pointerEvents: 'none' },
});
