import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { useVisualPreferences } from '@/theme/useVisualPreferences';
import { defineMotion, MotionView } from '@/ui/motion/MotionView';
import { useScreenMotion } from '@/ui/motion/useScreenMotion';
import { SvgPicture } from '@/ui/pictures/SvgPicture';
import { HOME_GLOW_HALF_CYCLE_MS } from '@/ui/sheet/motion';
import { glowPicture } from '../data/glowPicture';

const DRIFT = defineMotion({
  frames: {
    from: { transform: 'translateX(0px) translateY(0px) scale(1)' },
    to: { transform: 'translateX(5px) translateY(7px) scale(1.018)' },
  },
  animationDuration: `${HOME_GLOW_HALF_CYCLE_MS}ms`,
  animationTimingFunction: 'ease-in-out',
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
});

/**
 * A light in the colours of the time of day. Its animation is paused, not removed, so that it continues from the same
 * position.
 */
export function HomeGlow({ hour, active = true }: { hour: number; active?: boolean }) {
  const { colors, colorMode } = useTheme();
  const { decorationEnabled } = useVisualPreferences();
  const isMoving = useScreenMotion() && active;
  if (!decorationEnabled) return null;

  const { svg, opacity } = glowPicture(hour, colors.primary, colorMode === 'dark');
  return (
    <View aria-hidden style={styles.window}>
      <MotionView
        testID="home-glow"
        motion={DRIFT}
        isPaused={!isMoving}
        renderToHardwareTextureAndroid={isMoving}
        shouldRasterizeIOS={isMoving}
        style={[styles.layer, { opacity }]}
      >
        <SvgPicture svg={svg} />
      </MotionView>
    </View>
  );
}

const styles = StyleSheet.create({
  // Clips the glow. Otherwise, browsers would let the user scroll sideways to it.
  window: { ...StyleSheet.absoluteFill, top: -32, overflow: 'hidden', pointerEvents: 'none' },
  layer: { ...StyleSheet.absoluteFill, left: -35, right: -35 },
});
