import { memo } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { type BackgroundProps, FIBER_OPACITY, textureOpacity, textures } from './paperTextures';
import { useTheme } from './ThemeProvider';
import { useVisualPreferences } from './useVisualPreferences';

/** Repeats the images directly: in browsers, that is much faster than the vector patterns of the phones' version. */
export const GradientBackground = memo(function GradientBackground({ surface }: BackgroundProps) {
  const { colors, colorMode } = useTheme();
  const { decorationEnabled } = useVisualPreferences();
  const backgroundColor = surface === 'sidebar' ? colors.sidebarBackground : colors.background;

  return (
    <View style={[StyleSheet.absoluteFill, styles.untouchable, { backgroundColor }]} aria-hidden>
      {decorationEnabled && (
        <View style={[StyleSheet.absoluteFill, { opacity: textureOpacity[colorMode] }]}>
          <Image source={textures.grain.image} resizeMode="repeat" style={styles.tiled} />
          <Image
            source={textures.fiber.image}
            resizeMode="repeat"
            style={[styles.tiled, { opacity: FIBER_OPACITY }]}
          />
        </View>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  untouchable: { pointerEvents: 'none' },
  // By default, an image is as large as its file.
  tiled: { position: 'absolute', width: '100%', height: '100%' },
});
