/*
 * Holds the animated values of the splash screen and the functions that move them. The entrance
 * and the resting state set the logo, glow and dots, while the exit and its undoing touch just the
 * overlay, so an exit can start or be undone while the entrance is still running.
 */
import { Animated, Easing } from 'react-native';
import { EXIT_MS, EXIT_OFFSET } from './splashTiming';

export type SplashMotion = ReturnType<typeof createSplashMotion>;

/**
 * The logo, glow and dots start invisible under full overlay opacity. Each dot needs a different
 * delay, since the component also uses it as the React key.
 */
export function createSplashMotion() {
  const value = (start: number) => new Animated.Value(start);
  return {
    iconScale: value(0.3),
    iconOpacity: value(0),
    breathing: value(1),
    glowScale: value(0.4),
    glowOpacity: value(0),
    wordmarkOpacity: value(0),
    wordmarkOffset: value(18),
    dots: [
      createDot(0, { top: '44%', left: '25%' }, { y: 1 }),
      createDot(200, { top: '48%', right: '20%' }, { x: 1 }),
      createDot(400, { top: '56%', right: '28%' }, { y: 1 }),
      createDot(100, { top: '52%', left: '22%' }, { x: -1 }),
    ],
    overlayOpacity: value(1),
    overlayOffset: value(0),
  };
}

type Position = { top: `${number}%`; left?: `${number}%`; right?: `${number}%` };

/** A dot's offset goes from 0 to -40, which moves it up with `{ y: 1 }`, and to the left with `{ x: 1 }`. */
function createDot(delay: number, position: Position, { x = 0, y = 0 }) {
  const opacity = new Animated.Value(0);
  const offset = new Animated.Value(0);
  // A factor of 0 keeps an axis still, and a negative one reverses it: with `{ x: -1 }`, the
  // offset -40 becomes 40, to the right.
  const transform = [
    { translateX: Animated.multiply(offset, x) },
    { translateY: Animated.multiply(offset, y) },
  ];
  return { delay, opacity, offset, style: { ...position, opacity, transform } };
}

/**
 * Every animation here uses the native driver, because a value that has moved to it can't be
 * animated from JavaScript afterwards.
 */
const ease = (value: Animated.Value, toValue: number, duration: number, easing = Easing.out(Easing.cubic)) =>
  Animated.timing(value, { toValue, duration, easing, useNativeDriver: true });

const { parallel, sequence, stagger, delay } = Animated;

export function playEntrance(motion: SplashMotion) {
  // The glow starts when the icon's spring and fade have both ended, and the wordmark 150 ms after
  // the glow.
  const logo = sequence([
    parallel([
      Animated.spring(motion.iconScale, {
        toValue: 1,
        friction: 6,
        tension: 80,
        useNativeDriver: true,
      }),
      ease(motion.iconOpacity, 1, 400),
    ]),
    stagger(150, [
      parallel([
        ease(motion.glowScale, 1, 800),
        sequence([ease(motion.glowOpacity, 0.35, 400), ease(motion.glowOpacity, 0.12, 400)]),
      ]),
      parallel([
        ease(motion.wordmarkOpacity, 1, 450),
        ease(motion.wordmarkOffset, 0, 450, Easing.bezier(0.175, 0.885, 0.32, 1.275)),
      ]),
    ]),
  ]);
  const breathe = (scale: number) => ease(motion.breathing, scale, 1200, Easing.inOut(Easing.sin));
  // The loop has no end, so the entrance runs until its cleanup stops it.
  const breathing = sequence([delay(600), Animated.loop(sequence([breathe(1.06), breathe(1)]))]);
  // A dot fades in and out in 500 + 800 ms, exactly the 1300 ms of its travel. The last one starts
  // at 400 + 400 = 800 ms and is gone at 2100 ms.
  const dots = sequence([
    delay(400),
    parallel(
      motion.dots.map((dot) =>
        sequence([
          delay(dot.delay),
          parallel([
            sequence([ease(dot.opacity, 0.6, 500), ease(dot.opacity, 0, 800)]),
            ease(dot.offset, -40, 1300),
          ]),
        ]),
      ),
    ),
  ]);

  const entrance = parallel([logo, breathing, dots]);
  entrance.start();
  return () => entrance.stop();
}

/** Shows the logo at rest and without the glow, for users who prefer reduced motion. */
export function showAtRest(motion: SplashMotion) {
  motion.iconScale.setValue(1);
  motion.iconOpacity.setValue(1);
  motion.breathing.setValue(1);
  motion.wordmarkOpacity.setValue(1);
  motion.wordmarkOffset.setValue(0);
  // With no opacity, the glow's scale doesn't matter and is left as it is.
  motion.glowOpacity.setValue(0);
  for (const { opacity } of motion.dots) opacity.setValue(0);
}

/**
 * Returns the exit without starting it, so that the caller can delay it and stop it. With reduced
 * motion, the overlay vanishes at once and in place.
 */
export function createExit(motion: SplashMotion, reduceMotion: boolean) {
  const duration = reduceMotion ? 0 : EXIT_MS;
  const easing = Easing.in(Easing.cubic);
  return parallel([
    ease(motion.overlayOpacity, 0, duration, easing),
    ease(motion.overlayOffset, reduceMotion ? 0 : EXIT_OFFSET, duration, easing),
  ]);
}

export function undoExit(motion: SplashMotion) {
  motion.overlayOpacity.setValue(1);
  motion.overlayOffset.setValue(0);
}
