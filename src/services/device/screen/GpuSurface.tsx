import { type ExpoWebGLRenderingContext, GLView } from 'expo-gl';
import type { GpuSurfaceProps } from './GpuSurface.types';

export const GpuSurface = ({ size, scale, onContext }: GpuSurfaceProps) => (
  <GLView
    msaaSamples={0}
    onContextCreate={(gl: ExpoWebGLRenderingContext) => onContext({ gl, endFrame: () => gl.endFrameEXP() })}
    style={{ width: size, height: size, transform: [{ scale }] }}
  />
);
