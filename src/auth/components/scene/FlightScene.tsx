import { useState } from 'react';
import { StyleSheet, type ViewStyle } from 'react-native';
import { defineMotion, MotionView } from '@/ui/motion/MotionView';
import { SvgPicture } from '@/ui/pictures/SvgPicture';
import { type Cloud, cloud, cloudFrame, type Frame, hills, SCENE, sky, trail } from './flightArt';
import { FLIGHT_PALETTES } from './flightPalettes';
import { PLANE, plane } from './planeArt';

const ENTRANCE_MS = 900;

/** A layer's position compared to its place at rest. `turn` is in degrees. */
type Pose = { x?: number; y?: number; turn?: number; scale?: number };

/** Distances are percentages of the layer, so that they grow with the scene. */
const pose = ({ width, height }: Frame, { x = 0, y = 0, turn = 0, scale = 1 }: Pose) =>
  `translate(${(x / width) * 100}%, ${(y / height) * 100}%) rotate(${turn}deg) scale(${scale})`;

/** Moves a layer to a pose and back, forever. */
const sway = (layer: Frame, to: Pose, cycleSeconds: number, delayMs = 0) =>
  defineMotion({
    frames: { from: { transform: pose(layer, {}) }, to: { transform: pose(layer, to) } },
    animationDuration: `${cycleSeconds * 500}ms`,
    animationDelay: `${delayMs}ms`,
    animationTimingFunction: 'ease-in-out',
    animationIterationCount: 'infinite',
    animationDirection: 'alternate',
  });

const CLOUDS: (Cloud & { drift: number; seconds: number })[] = [
  { x: 58, y: 228, size: 36, color: 0, drift: 26, seconds: 38 },
  { x: 336, y: 160, size: 28, color: 1, drift: -20, seconds: 44 },
  { x: 196, y: 318, size: 48, color: 2, drift: 18, seconds: 52 },
  { x: 392, y: 300, size: 32, color: 1, drift: -16, seconds: 47 },
];

const clouds = CLOUDS.map((shape) => {
  const frame = cloudFrame(shape);
  return { shape, frame, motion: sway(frame, { x: shape.drift, y: 3 }, shape.seconds) };
});

const planeAtRest = { transform: pose(PLANE, { turn: -4 }) };
const entrance = defineMotion({
  frames: {
    from: { transform: pose(PLANE, { x: 70, y: -12, turn: -11, scale: 0.9 }) },
    '17%': { transform: pose(PLANE, { x: 30, y: 4, turn: -1, scale: 0.94 }) },
    '40%': {
      transform: pose(PLANE, { x: 8, y: -2, turn: -6, scale: 0.98 }),
      animationTimingFunction: 'ease-out',
    },
    to: planeAtRest,
  },
  animationDuration: `${ENTRANCE_MS}ms`,
  animationTimingFunction: 'linear',
});
/** Moves the view around the resting plane, so that their turns add up. */
const hover = sway(PLANE, { y: -9, turn: -5 }, 4.2, ENTRANCE_MS);

const appearance = defineMotion({
  frames: { from: { opacity: 0 }, to: { opacity: 1 } },
  animationDuration: '400ms',
});

type Props = { variant?: keyof typeof FLIGHT_PALETTES; width?: number; animated?: boolean };

export function FlightScene({ variant = 'night', width = 390, animated = true }: Props) {
  const palette = FLIGHT_PALETTES[variant];
  // The plane flies in at the start. After a pause, it is already there.
  const [isEntering, setIsEntering] = useState(animated);
  if (isEntering && !animated) setIsEntering(false);

  return (
    <MotionView aria-hidden motion={isEntering ? appearance : null} style={[styles.scene, { width }]}>
      <SvgPicture svg={sky(palette)} />
      {clouds.map(({ shape, frame, motion }) => (
        <MotionView key={shape.x} {...rasterized} motion={motion} isPaused={!animated} style={place(frame)}>
          <SvgPicture svg={cloud(shape, palette)} />
        </MotionView>
      ))}
      <SvgPicture svg={trail(palette)} />
      <MotionView {...rasterized} motion={hover} isPaused={!animated} style={place(PLANE)}>
        <MotionView motion={isEntering ? entrance : null} style={[StyleSheet.absoluteFill, planeAtRest]}>
          <SvgPicture svg={plane(palette)} />
        </MotionView>
      </MotionView>
      <SvgPicture svg={hills(palette)} />
    </MotionView>
  );
}

/** Phones move each layer as one finished picture, without redrawing its shapes. */
const rasterized = { renderToHardwareTextureAndroid: true, shouldRasterizeIOS: true };

const place = ({ x, y, width, height }: Frame): ViewStyle => ({
  position: 'absolute',
  left: `${(x / SCENE.width) * 100}%`,
  top: `${(y / SCENE.height) * 100}%`,
  width: `${(width / SCENE.width) * 100}%`,
  height: `${(height / SCENE.height) * 100}%`,
});

const styles = StyleSheet.create({
  scene: {
    aspectRatio: SCENE.width / SCENE.height,
    overflow: 'hidden',
    pointerEvents: 'none',
  },
});
