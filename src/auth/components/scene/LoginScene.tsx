import { useDeferredValue } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { backgroundGradient } from '@/theme/backgroundGradient';
import { withAlpha } from '@/theme/colors';
import { lazyPart } from '@/ui/lazyPart';
import { useScreenMotion } from '@/ui/motion/useScreenMotion';
import { nightColors } from '../nightColors';

const FlightScene = lazyPart(() => import('./FlightScene'), 'FlightScene');

/** The approximate height of the welcome texts below the plane. */
const TEXTS_HEIGHT = 340;
/** The lower ends of the plane and of the scene, in a scene with the width 1. */
const PLANE_END = 290 / 390;
const SCENE_END = 480 / 390;

/** The height of the gradient that makes the texts at the scene's lower end readable. */
const FADE_HEIGHT = 170;

export function LoginScene({ isMoving }: { isMoving: boolean }) {
  const canMove = useScreenMotion();
  // Renders the scene after the rest of the screen.
  const showsScene = useDeferredValue(true, false);
  const { width, height } = useWindowDimensions();
  // In a wide window, the scene moves up, so that the plane doesn't cover the texts.
  const top = Math.min(0, height - TEXTS_HEIGHT - width * PLANE_END);
  // The gradient ends with the scene, but begins no lower than the texts.
  const fadeEnd = Math.min(top + width * SCENE_END, height - TEXTS_HEIGHT + FADE_HEIGHT);

  return (
    <View aria-hidden style={styles.window}>
      <View style={{ top, height: width * SCENE_END }}>
        {showsScene && <FlightScene variant="night" width={width} animated={canMove && isMoving} />}
      </View>
      <View style={[styles.fade, fade, { top: fadeEnd - FADE_HEIGHT }]} />
    </View>
  );
}

const fade = backgroundGradient(
  `linear-gradient(${withAlpha(nightColors.background, 0)}, ${nightColors.background} ${FADE_HEIGHT}px)`,
);

const styles = StyleSheet.create({
  window: { position: 'absolute', inset: 0, overflow: 'hidden', pointerEvents: 'none' },
  fade: { position: 'absolute', left: 0, right: 0, bottom: 0 },
});
