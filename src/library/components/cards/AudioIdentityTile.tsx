/*
 * Draws a square-based SVG picture and, if there are any, initials on top of it. `audioIdentity`
 * supplies the colours, blobs and initials from the asset and the colour mode, and the component
 * only paints them: first the diagonal gradient, then one soft circle for each blob, then the
 * text.
 */
import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, LinearGradient, RadialGradient, Rect, Stop } from 'react-native-svg';
import { audioIdentity } from '@/library/data/audioIdentity';
import type { GalleryAsset } from '@/library/data/galleryAsset';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';

/** Fills its parent with a generated picture, for an audio file that has no cover. */
export function AudioIdentityTile({ asset, compact = false }: { asset: GalleryAsset; compact?: boolean }) {
  // On the web, SVG ids belong to the whole page, so a fixed id could make one tile paint with
  // another tile's gradient.
  const id = useId();
  const { colorMode } = useTheme();
  const { gradient, blobs, monogram, initials } = audioIdentity(
    asset,
    colorMode === 'dark' ? 'dark' : 'light',
  );
  // The name ties a gradient in `Defs` to the circle that is filled with it further down. The
  // index suffix keeps the blobs apart from each other and from the background, which uses the
  // bare `id`.
  const namedBlobs = blobs.map((blob, index) => ({ ...blob, name: `${id}-${index}` }));

  // `slice` fills the parent and crops the rest: in a 200 × 100 parent the scale is 2, so only the
  // middle 50 of the 100 units of height are seen. A blob with opacity 0.8 fades through 0.36 to 0
  // at its edge, so no outline shows. The initials lie outside the SVG, so their size depends on
  // `compact` and not on the parent.
  return (
    <View aria-hidden style={styles.tile}>
      <Svg width="100%" height="100%" viewBox="0 0 100 100" preserveAspectRatio="xMidYMid slice">
        <Defs>
          <LinearGradient id={id} x1="0" y1="0" x2="1" y2="1">
            <Stop offset={0} stopColor={gradient[0]} />
            <Stop offset={1} stopColor={gradient[1]} />
          </LinearGradient>
          {namedBlobs.map(({ name, color, opacity }) => (
            <RadialGradient key={name} id={name}>
              <Stop offset={0} stopColor={color} stopOpacity={opacity} />
              <Stop offset={0.55} stopColor={color} stopOpacity={0.45 * opacity} />
              <Stop offset={1} stopColor={color} stopOpacity={0} />
            </RadialGradient>
          ))}
        </Defs>
        <Rect width={100} height={100} fill={`url(#${id})`} />
        {namedBlobs.map(({ name, cx, cy, r }) => (
          <Circle key={name} cx={cx} cy={cy} r={r} fill={`url(#${name})`} />
        ))}
      </Svg>
      {initials ? (
        <Text
          size={compact ? 12 : 20}
          weight="semiBold"
          color={monogram}
          scaled={false}
          allowFontScaling={false}
          numberOfLines={1}
          style={[styles.initials, compact ? styles.compact : styles.full]}
        >
          {initials}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  initials: { position: 'absolute', letterSpacing: 1 },
  compact: { right: 10, bottom: 8 },
  full: { right: 18, bottom: 14 },
});
