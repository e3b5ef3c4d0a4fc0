/*
 * Draws through expo-gl's native view, where a finished frame only appears once `endFrame` has
 * passed it on with `endFrameEXP`.
 */
import { type ExpoWebGLRenderingContext, GLView } from 'expo-gl';
import type { GpuSurfaceProps } from './GpuSurface.types';

export const GpuSurface = ({ size, scale, onContext }: GpuSurfaceProps) => (
  <GLView
    msaaSamples={0}
    onContextCreate={(gl: WebGLRenderingContext) =>
      onContext({ gl, endFrame: () => (gl as ExpoWebGLRenderingContext).endFrameEXP() })
    }
    style={{ width: size, height: size, transform: [{ scale }] }}
  />
);
