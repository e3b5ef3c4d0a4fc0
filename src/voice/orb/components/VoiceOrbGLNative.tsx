/*
 * Connects a GPU surface to the orb's drawing loop. The surface delivers a context, from which a
 * loop is created and kept in state; effects then run it while the orb is active and in view of
 * the app's state, and release it at the end. A failure of either goes to `onUnsupported`.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { PixelRatio } from 'react-native';
import { GpuSurface } from '@/services/device/screen/GpuSurface';
import { onForegroundChange } from '@/services/device/system/foreground';
import { createOrbLoop, type OrbLoop } from '../data/orbLoop';
import { deriveOrbPalette } from '../data/orbPalette';
import type { VoiceOrbProps } from '../data/orbProps';
import { orbSurfaceLayout } from '../data/orbUniforms';

type Props = VoiceOrbProps & { size: number; box: number; onUnsupported: () => void };

/** Draws the orb with a shader. It pauses while the app is in the background. */
export function VoiceOrbGLNative(props: Props) {
  const { size, box, seed = 0, active = true, primaryHex, accentColor, onUnsupported } = props;
  const [loop, setLoop] = useState<OrbLoop | null>(null);
  const [isInBackground, setInBackground] = useState(false);
  const palette = deriveOrbPalette(primaryHex, accentColor);
  // Lets the running loop read the latest props and palette without restarting when they change.
  const readInputs = useEffectEvent(() => ({ ...props, palette }));
  const { sizeDp, scale } = orbSurfaceLayout(box, PixelRatio.get());

  useEffect(() => onForegroundChange((_, state) => setInBackground(state === 'background')), []);
  useEffect(() => {
    // What `run` returns becomes the effect's cleanup, which React calls when the orb turns
    // inactive or the app goes to the background.
    if (active && !isInBackground) return loop?.run(() => readInputs());
  }, [loop, active, isInBackground]);
  // Returns `release` itself as the cleanup, for a replaced loop as well as on unmount.
  useEffect(() => loop?.release, [loop]);

  return (
    <GpuSurface
      size={sizeDp}
      scale={scale}
      onContext={(context) => setLoop(createOrbLoop(context, { seed, size, box }, onUnsupported))}
      onFailure={onUnsupported}
    />
  );
}
