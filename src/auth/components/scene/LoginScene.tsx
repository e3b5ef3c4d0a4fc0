import { useDeferredValue } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { backgroundGradient } from '@/theme/backgroundGradient';
import { withAlpha } from '@/theme/colors';
import { lazyPart } from '@/ui/lazyPart';
import { useScreenMotion } from '@/ui/motion/useScreenMotion';
import { night } from '../nightColors';

const FlightScene = lazyPart(() => import('./FlightScene'), 'FlightScene');

const MIN_WIDTH = 240;
const MAX_WIDTH = 640;
/** About what the welcome texts take below. */
const TEXTS_HEIGHT = 340;

/** The night sky behind the login screen. `isIdle` lets it move. */
export function LoginScene({ isIdle }: { isIdle: boolean }) {
  const canMove = useScreenMotion();
  // The screen itself comes first.
  const hasTime = useDeferredValue(true, false);
  const { width, height } = useWindowDimensions();
  // The plane stays clear of the texts.
  const sceneWidth = Math.min(width, MAX_WIDTH, (height - TEXTS_HEIGHT) * 1.4);
  if (sceneWidth < MIN_WIDTH) return null;

  return (
    <View aria-hidden style={[styles.scene, { width: sceneWidth }]}>
      {hasTime && <FlightScene animated={canMove && isIdle} />}
      <View style={[StyleSheet.absoluteFill, sceneWidth < width ? fadeAround : fadeBelow]} />
    </View>
  );
}

const clear = withAlpha(night.background, 0);
const toBelow = `linear-gradient(${clear} 62%, ${night.background})`;
const toSides = `linear-gradient(90deg, ${night.background}, ${clear} 14%, ${clear} 86%, ${night.background})`;
const fadeBelow = backgroundGradient(toBelow);
const fadeAround = backgroundGradient(`${toBelow}, ${toSides}`);

const styles = StyleSheet.create({
  scene: { position: 'absolute', top: 0, alignSelf: 'center', pointerEvents: 'none' },
});
