/*
 * Renders the app under an opaque animated overlay, and takes the overlay away once the app is
 * ready and a minimum time has passed. One effect runs the entrance, another the exit, and both
 * act on the same set of animated values, which lives as long as the component. If the app stops
 * being ready before the exit has finished, the overlay returns to full cover. A finished exit
 * hides the overlay and then reports to the parent.
 */
import { type PropsWithChildren, useEffect, useEffectEvent, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';
import { Logo, LogoIcon } from '@/ui/pictures/Logo';
import { shellTexts } from '../shellTexts.copy';
import {
  createExit,
  createSplashMotion,
  playEntrance,
  type SplashMotion,
  showAtRest,
  undoExit,
} from './splashMotion';
import { remainingSplashDelay } from './splashTiming';

type Props = PropsWithChildren<{ isReady: boolean; onReady: () => void }>;

/** Covers its children until the app is ready, and never appears again. */
export function AnimatedSplashScreen({ children, isReady, onReady }: Props) {
  const [isVisible, setVisible] = useState(true);
  // The initializer runs once, so later renders don't move the start of the minimum time.
  const [firstRender] = useState(() => performance.now());
  const [motion] = useState(createSplashMotion);
  const reduceMotion = useReduceMotion();

  // An effect event calls the latest `onReady` without being a dependency. A parent that passes a
  // new function on each render therefore doesn't restart the exit.
  const leave = useEffectEvent(() => {
    setVisible(false);
    onReady();
  });

  useEffect(() => {
    if (!isVisible) return;
    // If the setting changes during the entrance, the cleanup from `playEntrance` stops it first,
    // so it can't overwrite the values set here.
    if (reduceMotion) showAtRest(motion);
    else return playEntrance(motion);
  }, [isVisible, motion, reduceMotion]);

  useEffect(() => {
    if (!isVisible) return;
    // The previous run's cleanup has already stopped the exit, perhaps halfway, so the overlay has
    // to be made opaque and moved back.
    if (!isReady) return undoExit(motion);

    const exit = createExit(motion, reduceMotion);
    // Without reduced motion, the splash screen has a minimum time.
    const wait = remainingSplashDelay(firstRender, performance.now(), reduceMotion ? 0 : undefined);
    // Stopping the exit also calls this callback, with `finished` false. Without the check, an
    // interrupted exit would remove the splash screen while the app isn't ready.
    const timer = setTimeout(() => exit.start(({ finished }) => finished && leave()), wait);
    return () => {
      clearTimeout(timer);
      exit.stop();
    };
  }, [isVisible, isReady, reduceMotion, motion, firstRender]);

  return (
    <View style={styles.fill}>
      <View
        style={[styles.fill, isVisible && styles.untouchable]}
        accessibilityElementsHidden={isVisible}
        importantForAccessibility={isVisible ? 'no-hide-descendants' : 'auto'}
        aria-hidden={isVisible}
      >
        {children}
      </View>
      {isVisible && <Splash motion={motion} />}
    </View>
  );
}

function Splash({ motion }: { motion: SplashMotion }) {
  const t = useIosUiCopy(shellTexts);
  const { overlayOpacity, overlayOffset, wordmarkOpacity, wordmarkOffset, glowOpacity, glowScale } = motion;
  // The entrance's spring and the endless breathing overlap, so each has its own value. With the
  // spring at rest at 1, a breath peaks at 1 × 1.06 = 1.06.
  const iconScale = Animated.multiply(motion.iconScale, motion.breathing);

  return (
    <Animated.View
      style={[styles.overlay, { opacity: overlayOpacity, transform: [{ translateY: overlayOffset }] }]}
    >
      <Animated.View style={[styles.glow, { opacity: glowOpacity, transform: [{ scale: glowScale }] }]} />
      {motion.dots.map((dot) => (
        <Animated.View key={dot.delay} style={[styles.dot, dot.style]} />
      ))}
      <Animated.View
        style={[styles.icon, { opacity: motion.iconOpacity, transform: [{ scale: iconScale }] }]}
      >
        <LogoIcon size={72} color={INK} />
      </Animated.View>
      <Animated.View style={{ opacity: wordmarkOpacity, transform: [{ translateY: wordmarkOffset }] }}>
        <Logo width={180} height={45} color={INK} />
      </Animated.View>
      <Animated.Text style={[styles.tagline, { opacity: wordmarkOpacity }]}>
        {t('All your AI work in one place')}
      </Animated.Text>
    </Animated.View>
  );
}

const INK = '#FAFAFA';
const TIDE = '#319B5D';

/**
 * The overlay lets touches through, so `untouchable` on the layer below is what keeps the covered
 * app from reacting to them.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  untouchable: { pointerEvents: 'none' },
  overlay: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 20,
    backgroundColor: '#0C0A09',
    pointerEvents: 'none',
  },
  glow: {
    position: 'absolute',
    width: 240,
    height: 240,
    borderRadius: 120,
    borderWidth: 1.5,
    borderColor: TIDE,
    boxShadow: '0 0 40px rgba(49, 155, 93, 0.6), inset 0 0 40px rgba(49, 155, 93, 0.6)',
  },
  icon: {
    width: 88,
    height: 88,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(49, 155, 93, 0.08)',
  },
  dot: { position: 'absolute', width: 5, height: 5, borderRadius: 2.5, backgroundColor: TIDE },
  tagline: {
    position: 'absolute',
    bottom: 80,
    paddingHorizontal: 24,
    textAlign: 'center',
    textTransform: 'uppercase',
    fontSize: 14,
    fontWeight: '500',
    letterSpacing: 2,
    color: 'rgba(250, 250, 250, 0.35)',
  },
});
