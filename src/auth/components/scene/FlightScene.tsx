import { useState } from 'react';
import { StyleSheet, type ViewStyle } from 'react-native';
import { defineMotion, MotionView } from '@/ui/motion/MotionView';
import { SvgPicture } from '@/ui/pictures/SvgPicture';
import { cloud, hills, type Layer, SCENE, sky, trail } from './flightArt';
import { plane } from './planeArt';

const ENTRANCE_MS = 900;

type Pose = { x?: number; y?: number; turn?: number; scale?: number };

/** Lengths are shares of the layer, so that they grow with the scene. */
const pose = ({ width, height }: Layer, { x = 0, y = 0, turn = 0, scale = 1 }: Pose) =>
  `translate(${(x / width) * 100}%, ${(y / height) * 100}%) rotate(${turn}deg) scale(${scale})`;

/** Out to a pose and back again, without end. */
const sway = (layer: Layer, to: Pose, cycleSeconds: number, delayMs = 0) =>
  defineMotion({
    frames: { from: { transform: pose(layer, {}) }, to: { transform: pose(layer, to) } },
    animationDuration: `${cycleSeconds * 500}ms`,
    animationDelay: `${delayMs}ms`,
    animationTimingFunction: 'ease-in-out',
    animationIterationCount: 'infinite',
    animationDirection: 'alternate',
  });

const clouds = [
  { layer: cloud(58, 228, 36, 0), drift: 26, seconds: 38 },
  { layer: cloud(336, 160, 28, 1), drift: -20, seconds: 44 },
  { layer: cloud(196, 326, 48, 2), drift: 18, seconds: 52 },
  { layer: cloud(392, 300, 32, 1), drift: -16, seconds: 47 },
].map(({ layer, drift, seconds }) => ({ layer, motion: sway(layer, { x: drift, y: 3 }, seconds) }));

const planeAtRest = { transform: pose(plane, { turn: -4 }) };
const entrance = defineMotion({
  frames: {
    from: { transform: pose(plane, { x: 70, y: -12, turn: -11, scale: 0.9 }) },
    '17%': { transform: pose(plane, { x: 30, y: 4, turn: -1, scale: 0.94 }) },
    '40%': {
      transform: pose(plane, { x: 8, y: -2, turn: -6, scale: 0.98 }),
      animationTimingFunction: 'ease-out',
    },
    to: planeAtRest,
  },
  animationDuration: `${ENTRANCE_MS}ms`,
  animationTimingFunction: 'linear',
});
const hover = sway(plane, { y: -9, turn: -5 }, 4.2, ENTRANCE_MS);

const appearance = defineMotion({
  frames: { from: { opacity: 0 }, to: { opacity: 1 } },
  animationDuration: '400ms',
});

/** A paper plane in the night, as wide as its parent. */
export function FlightScene({ animated }: { animated: boolean }) {
  // Whoever has seen the plane at rest isn't shown its entrance later.
  const [isEntering, setIsEntering] = useState(animated);
  if (isEntering && !animated) setIsEntering(false);

  return (
    <MotionView aria-hidden motion={isEntering ? appearance : null} style={styles.scene}>
      <SvgPicture svg={sky.svg} />
      {clouds.map(({ layer, motion }) => (
        <MotionView key={layer.x} {...drawnOnce} motion={motion} isPaused={!animated} style={place(layer)}>
          <SvgPicture svg={layer.svg} />
        </MotionView>
      ))}
      <SvgPicture svg={trail.svg} />
      <MotionView {...drawnOnce} motion={hover} isPaused={!animated} style={place(plane)}>
        <MotionView motion={isEntering ? entrance : null} style={[StyleSheet.absoluteFill, planeAtRest]}>
          <SvgPicture svg={plane.svg} />
        </MotionView>
      </MotionView>
      <SvgPicture svg={hills.svg} />
    </MotionView>
  );
}

/** A phone then moves the picture of a layer, not its shapes. */
const drawnOnce = { renderToHardwareTextureAndroid: true, shouldRasterizeIOS: true };

const place = ({ x, y, width, height }: Layer): ViewStyle => ({
  position: 'absolute',
  left: `${(x / SCENE.width) * 100}%`,
  top: `${(y / SCENE.height) * 100}%`,
  width: `${(width / SCENE.width) * 100}%`,
  height: `${(height / SCENE.height) * 100}%`,
});

const styles = StyleSheet.create({
  scene: {
    width: '100%',
    aspectRatio: SCENE.width / SCENE.height,
    overflow: 'hidden',
    pointerEvents: 'none',
  },
});
