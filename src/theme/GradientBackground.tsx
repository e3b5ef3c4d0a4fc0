import { createElement, memo, useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, Image, Pattern, Rect } from 'react-native-svg';
import { type BackgroundProps, FIBER_OPACITY, type Texture, textureOpacity, textures } from './paperTextures';
import { useTheme } from './ThemeProvider';
import { useVisualPreferences } from './useVisualPreferences';

/** A full-screen background with a faint paper texture. */
export const GradientBackground = memo(function GradientBackground({ surface }: BackgroundProps) {
  const { colors, colorMode } = useTheme();
  const { decorationEnabled } = useVisualPreferences();
  // Patterns are found by their id, and several backgrounds can be on the screen.
  const id = useId();
  const backgroundColor = surface === 'sidebar' ? colors.sidebarBackground : colors.background;

  return (
    <View
      style={[StyleSheet.absoluteFill, { backgroundColor }]}
      pointerEvents="none"
      accessibilityElementsHidden
      importantForAccessibility="no-hide-descendants"
    >
      {decorationEnabled && (
        <Svg width="100%" height="100%" opacity={textureOpacity[colorMode]}>
          {/* Without JSX, because the types of the package's browser version allow no children here. */}
          {createElement(
            Defs,
            null,
            <Tile id={`${id}grain`} {...textures.grain} />,
            <Tile id={`${id}fiber`} {...textures.fiber} />,
          )}
          <Rect width="100%" height="100%" fill={`url(#${id}grain)`} />
          <Rect width="100%" height="100%" fill={`url(#${id}fiber)`} opacity={FIBER_OPACITY} />
        </Svg>
      )}
    </View>
  );
});

function Tile({ id, size, image }: Texture & { id: string }) {
  return (
    <Pattern id={id} patternUnits="userSpaceOnUse" width={size} height={size}>
      <Image href={image} width={size} height={size} />
    </Pattern>
  );
}
